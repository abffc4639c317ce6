#pragma once

namespace engine {}

// The framework speaks the engine's words without naming it each time.
namespace framework {
using namespace engine;

class JSONArray;
class JSONObject;
class JSONSupport;
class JSONType;
} // namespace framework
