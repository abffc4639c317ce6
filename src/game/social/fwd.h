#pragma once

#include "game/fwd.h"

namespace game {

class FriendsList;
struct MergeProfileDiff;
struct MergeProfileResult;
class RequestInfo;
class SocialAuthData;
class SocialFriend;

} // namespace game
