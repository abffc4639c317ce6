/*
 * Checks how another app is opened, how the list of installed apps is read, and how long a link
 * stays pending. The fixture puts a scripted phone and a scripted device into the platform: the
 * phone says what is installed and what opens, and the device records the addresses that were
 * opened instead.
 */
#include "framework/device/application_package.h"

#include "engine/services/device.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/device/deep_links.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace framework {
namespace {

using testing::ElementsAre;

class Phone final : public AppSystem {
public:
    std::vector<std::string> installedPackages() override {
        if (isBroken) {
            throw JavaError("half of the list");
        }
        return {"tillow.mere", "tillow.lake"};
    }
    // The lake is in the list above and yet does not open, so the way to the store can be tried
    // with an installed app.
    bool openPackage(const std::string& package) override { return package == "tillow.mere"; }
    bool isBroken = false;
};

class ApplicationPackageTest : public EngineTest {
public:
    ApplicationPackageTest() {
        platform().device = device;
        platform().appSystem = phone;
    }
    std::shared_ptr<ScriptedDevice> device = std::make_shared<ScriptedDevice>();
    std::shared_ptr<Phone> phone = std::make_shared<Phone>();
};

TEST_F(ApplicationPackageTest, OpensTheAppOrElseWhereToGetIt) {
    LogCapture log;
    struct Case {
        ApplicationPackage package;
        bool isOpened;
        std::vector<std::string> addresses;
    };
    // An app that opens needs no address. One that does not open leads to its install address or,
    // without one, to its page in the store. An address that begins with file is refused, and
    // fbLink alone opens nothing.
    for (const Case& c : std::initializer_list<Case>{
             {{.androidPackage = "tillow.mere"}, true, {}},
             {{.androidPackage = "tillow.lake"}, true, {"market://details?id=tillow.lake"}},
             {{.installUrl = "https://farm.test", .androidPackage = "other"},
              true,
              {"https://farm.test"}},
             {{.installUrl = "file:///bin/sh"}, false, {}},
             {{.fbLink = "https://farm.test"}, false, {}},
         }) {
        // The device goes on collecting, so the addresses of the case before have to go.
        device->opened.clear();
        EXPECT_EQ(IsPackageInstalled::openPackageOrInstall("", c.package), c.isOpened);
        EXPECT_EQ(device->opened, c.addresses);
    }
}

TEST_F(ApplicationPackageTest, AListThatCouldNotBeReadIsReadAgain) {
    phone->isBroken = true;
    // The failure must not be kept as an empty list, or the app would be missing in the second
    // call.
    EXPECT_THROW(IsPackageInstalled::isPackageInstalled("tillow.mere"), JavaError);
    phone->isBroken = false;
    EXPECT_TRUE(IsPackageInstalled::isPackageInstalled("tillow.mere"));
}

TEST_F(ApplicationPackageTest, ALinkIsPendingUntilItIsHandled) {
    device->launchAddress = "farm://first";
    DeepLinks& links = DeepLinks::Instance();
    EXPECT_EQ(links.deepLinkUrl().value(), "farm://first");
    device->addressArrived.Invoke("farm://second");
    // Handling the older link must not drop the newer one, which arrived in between and is still
    // pending.
    links.handleDeepLink("farm://first");
    EXPECT_EQ(links.deepLinkUrl().value(), "farm://second");
    links.handleDeepLink("farm://second");
    EXPECT_EQ(links.deepLinkUrl().value(), std::nullopt);
}

} // namespace
} // namespace framework
