#pragma once

#include "engine/values/event.h"

#include <string>
#include <vector>

namespace engine {

struct Locale {
    std::string language = "en"; // as in "pt"
    std::string region;          // as in "BR"; empty when unknown
};

// The machine that the game runs on.
class Device {
public:
    virtual ~Device() = default;

    virtual Locale locale() = 0;
    virtual bool isNetworkReachable() = 0;

    // Lets the system open a web page, a store or an app, and answers whether it could be asked to.
    // Other kinds of addresses are refused: they come from servers, and could start anything.
    bool openAddress(const std::string& address);
    // Whether something here takes such addresses.
    bool canOpen(const std::string& address);

    // The player leaves the game without ending it. The window follows this.
    Event<> movingToBackground;
    void moveToBackground() { movingToBackground.Invoke(); }

    // The address that the game was started with, if any, and those that come while it runs.
    std::string launchAddress;
    Event<std::string> addressArrived;

private:
    virtual bool open(const std::string& address) = 0;
    virtual bool isTaken(const std::string& address) = 0;
};

class DesktopDevice final : public Device {
public:
    Locale locale() override;
    bool isNetworkReachable() override;

private:
    bool open(const std::string& address) override;
    bool isTaken(const std::string& address) override; // web pages, where there is a browser
};

class ScriptedDevice final : public Device {
public:
    Locale deviceLocale;
    bool hasNetwork = true;
    bool hasStore = true;
    std::vector<std::string> opened;

    Locale locale() override { return deviceLocale; }
    bool isNetworkReachable() override { return hasNetwork; }

private:
    bool open(const std::string& address) override {
        opened.push_back(address);
        return true;
    }
    bool isTaken(const std::string& address) override {
        return hasStore || address.starts_with("http");
    }
};

} // namespace engine
