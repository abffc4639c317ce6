#include "game/hub/online_troubleshoot.h"

#include "engine/frame/task.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/time/each_second.h"
#include "game/analytics/statistics2.h"
#include "game/hub/api_auth.h"
#include "game/player/api.h"
#include "game/player/api_online.h"

#include <algorithm>
#include <vector>

namespace game {

namespace {

enum class OnlineIssue { InternetConnection, BackendAuthorization };

std::string names(const std::vector<OnlineIssue>& issues) {
    std::string text;
    for (OnlineIssue issue : issues) {
        text += std::string(enumName(issue)) + " ";
    }
    return text;
}

Task<std::vector<OnlineIssue>> identifyIssues() {
    std::vector<OnlineIssue> issues;
    AwaitableCallback<bool> checked;
    ApiOnline::runOnlineCheck(Api::LONG_TIMEOUT, checked);
    if (!co_await checked) {
        issues.push_back(OnlineIssue::InternetConnection);
    }
    if (!Api::Instance().isOnline()) {
        issues.push_back(OnlineIssue::BackendAuthorization);
    }
    co_return std::move(issues);
}

Task<bool> logInAgain() {
    logInfo("Trying to authorize through backend");
    AwaitableCallback<bool> loggedIn;
    Api::Instance().authenticate(ApiAuth::fbData(), loggedIn);
    bool success = co_await loggedIn;
    if (success) {
        ApiOnline::setOnlineMode();
    }
    logInfo(std::string("Reathorize result=") + (success ? "True" : "False"));
    co_return success;
}

Task<> fix(CallbackSuccess callback) {
    Task<std::vector<OnlineIssue>> identifying = identifyIssues();
    std::vector<OnlineIssue> issues = co_await identifying;
    logInfo("[OnlineTroubleshoot] Trying to resolve issues: " + names(issues));

    if (issues == std::vector{OnlineIssue::BackendAuthorization}) {
        if (!Api::Instance().hasAuthorizedAtLeastOnce()) {
            Statistics2::logServiceEvent("OnlineTroubleshoot First Login Skip");
        } else if (Task<bool> loggingIn = logInAgain(); co_await loggingIn) {
            issues.clear();
        }
    }
    logInfo(issues.empty() ? "[OnlineTroubleshoot] All issues resolved"
                           : "[OnlineTroubleshoot] Remaining issues: " + names(issues));
    callback(issues.empty());
}

} // namespace

void OnlineTroubleshoot::tryFixOnlineIssue(CallbackSuccess callback) {
    EachSecond::startCoroutine(fix(std::move(callback)));
}

} // namespace game
