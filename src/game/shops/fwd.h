#pragma once

#include "game/fwd.h"

namespace game {

class BonusGift;
struct InAppProduct;
class InnerProduct;
struct PaymentConfirmationInfo;
class Purchase;
struct PurchaseReferer;
class PurchasesFromBackend;

} // namespace game
