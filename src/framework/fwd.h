#pragma once

#include <memory>

namespace engine {}

// The framework speaks the engine's words without naming it each time.
namespace framework {
using namespace engine;

class JSONArray;
class JSONObject;
class JSONSupport;
class JSONType;
class JsonFields;

class StatisticsParameters;

class LoadingTask;
using LoadingTaskPtr = std::shared_ptr<LoadingTask>;
class ILoadingTaskV2;
using LoadingTaskV2Ptr = std::shared_ptr<ILoadingTaskV2>;

class UTweenAction;
using UTweenActionPtr = std::shared_ptr<UTweenAction>;
class UTweenManager;
class UTweenable;
} // namespace framework
