#pragma once

#include <memory>

namespace engine {

class Files;
class Preferences;
class Resources;

// What the game asks of the machine it runs on, each behind its narrow interface. A program fills
// this in once when it starts. Until then everything is scripted and harmless: nothing is written,
// sent or heard. A test replaces the one service that it plays with.
struct Platform {
    Platform();

    std::shared_ptr<Files> files;
    std::shared_ptr<Preferences> preferences;
    std::shared_ptr<Resources> resources;
};

// The process's platform; resetProcess() makes it scripted again.
Platform& platform();

} // namespace engine
