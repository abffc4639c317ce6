#pragma once

#include "framework/fwd.h"
#include "framework/json/json_object.h"

#include <optional>
#include <string>
#include <string_view>

namespace framework {

// What the game and its native plug-in tell each other. The plug-in is a closed library that only
// the phone's build has; elsewhere every parcel is lost, which the log tells once.
class SdkParcel : public JSONSupport {
public:
    OptionalText methodName;
    std::optional<JSONObject> arguments;
    std::optional<JSONObject> data;

    // A command of an analytics wrapper.
    static SdkParcel forAnalytics(std::string method, std::optional<JSONObject> arguments,
                                  const StatisticsParameters* parameters);

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;

    // Hands it to a static Java method. Answers whether that took it; a failure is logged.
    bool send(const std::string& className, const std::string& method = "processParcel") const;
};

} // namespace framework
