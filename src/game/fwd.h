#pragma once

#include "engine/fwd.h"
#include "framework/fwd.h"
#include "match3/fwd.h"

// The names of the game around the board, for headers that only mention them.
namespace game {
using namespace match3;

// scenes
class CandyButton;
class CandyLabel;
class GGButton;
class GameScene;
class ISceneLayer;
class LoadingOverlay;
class LoadingScene;
class PopUp;
class StateLayout;
class ToastViewer;
class Tutorial;

// assets
struct FeatureSprite;
class GlobalIconStorage;
class IconStorage;
class ResourceHolder;
struct TableObject;
class TableSprite;

// player
class Api;
class PendingAction;
class PendingActionKinds;
class PendingPayment;
class Player;
class PlayerShort;

// economy
class BonusGift;
struct InAppProduct;
class InnerProduct;
struct PaymentConfirmationInfo;
class Purchase;
struct PurchaseReferer;
class PurchasesFromBackend;

// farm
struct CompletedTask;
class PlayerBuilder;
struct ProductQuantity;
class SerGroup;
class SerObject;
class SerTask;
class WorldRenderer;

// online
class FriendsList;
struct MergeProfileDiff;
struct MergeProfileResult;
struct PushNotification;
class RequestInfo;
class SocialAuthData;
class SocialFriend;
class StatisticsParameters;

// board_view
class AimPanelProtocol;
class AnimationExtension;
class BasicAnimation;
struct FruitSprites;
struct LayerTexture;
struct ScoreColor;
class StateRouter;
class TableRenderer;
class TasksQueue;

// hub
struct MiniRouteParams;
} // namespace game
