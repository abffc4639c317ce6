#pragma once

#include <memory>
#include <string>

namespace engine {

class AppSystem;
class AppleSignIn;
class Device;
class EngineAnalytics;
class Files;
class JavaBridge;
class Notifications;
class Preferences;
class Resources;
class ShareSheet;
class SocialSdk;
class Store;
class Web;

// What the game asks of the machine it runs on, each behind its narrow interface. A program fills
// this in once when it starts. Until then everything is scripted and harmless: nothing is written,
// sent or heard. A test replaces the one service that it plays with.
struct Platform {
    Platform();

    std::string version = "1.0"; // of the game
    std::string dataFolder = "data";
    std::string cacheFolder; // for what can be made again; empty when nothing is to be kept

    std::shared_ptr<Files> files;
    std::shared_ptr<Preferences> preferences;
    std::shared_ptr<Resources> resources;
    std::shared_ptr<Web> web;
    std::shared_ptr<Device> device;

    std::shared_ptr<JavaBridge> java;
    std::shared_ptr<AppSystem> appSystem;
    std::shared_ptr<Store> store;
    std::shared_ptr<Notifications> notifications;
    std::shared_ptr<SocialSdk> social;
    std::shared_ptr<AppleSignIn> apple;
    std::shared_ptr<ShareSheet> shareSheet;
    std::shared_ptr<EngineAnalytics> analytics;
};

// The process's platform; resetProcess() makes it scripted again.
Platform& platform();

// Where a program of that name keeps what can be made again. The folder exists.
std::string userCacheFolder(const std::string& name);

// Takes the real services of a desktop computer. What the game keeps lies in a folder of the given
// name among the user's data.
void useDesktop(const std::string& dataName);

// For a game, which would overwrite what a second one of its kind keeps there. One that was just closed
// may still be sending, so this waits a little, and throws when the other stays.
void lockDataFolder();

} // namespace engine
