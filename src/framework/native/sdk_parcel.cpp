/*
 * Turns a parcel into JSON and back, and sends it to a Java method as a single text. Fields that
 * are not set are left out of the JSON altogether.
 */
#include "framework/native/sdk_parcel.h"

#include "engine/values/log.h"
#include "framework/native/java_method.h"
#include "framework/native/statistics_parameters.h"

#include <utility>

namespace framework {

SdkParcel SdkParcel::forAnalytics(std::string method, std::optional<JSONObject> arguments,
                                  const StatisticsParameters* parameters) {
    SdkParcel parcel;
    parcel.methodName = std::move(method);
    parcel.arguments = std::move(arguments);
    // Without parameters data stays unset and toJSON() omits it; parameters that hold no values
    // still give data with an empty list.
    if (parameters) {
        parcel.data.emplace().set("list", parameters->toJsonArray());
    }
    return parcel;
}

JSONObject SdkParcel::toJSON() const {
    JSONObject json;
    if (methodName) {
        json.set("method", *methodName);
    }
    if (arguments) {
        json.set("arguments", *arguments);
    }
    if (data) {
        json.set("data", *data);
    }
    return json;
}

void SdkParcel::fromJSON(const JSONObject& json) {
    methodName = json.getString("method");
    arguments = json.getObject("arguments");
    data = json.getObject("data");
}

bool SdkParcel::send(const std::string& className, const std::string& method) const {
    return JavaMethod::tryCall(className, method, toJSON().ToString());
}

} // namespace framework
