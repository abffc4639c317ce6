/*
 * Tries out the platform's data folder by really writing to it, and keeps the outcome for the two
 * public answers. The constructor of Found runs the whole trial, first the folder and then a name
 * with "=", and the public methods only read the fields it left.
 */
#include "framework/storage/persistant_path.h"

#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "engine/values/random.h"

namespace framework {

namespace {

bool IsDirectoryWritable(const std::string& path) {
    logInfo("[Persistant Path] check directory: " + path);
    Files& files = *platform().files;
    if (!files.isFolder(path)) {
        return false;
    }
    std::string text = "test" + std::to_string(SeededRandom().value());
    files.write(path + "/Vantor.u", text);
    // Reading back what was just written catches a folder that takes a write without keeping it.
    if (files.read(path + "/Vantor.u") != text) {
        return false;
    }
    logInfo("[Persistant Path] directory writable: " + path);
    return true;
}

// The file stays there, so a later run finds it and needn't write again.
bool checkEqualSign(const std::string& path) {
    Files& files = *platform().files;
    if (!files.exists(path + "/Vantor=")) {
        files.write(path + "/Vantor=", "1");
    }
    return files.exists(path + "/Vantor=");
}

struct Found {
    OptionalText folder;
    bool allowsEqualSign = false;

    Found() {
        const std::string& standard = platform().dataFolder;
        try {
            if (IsDirectoryWritable(standard)) {
                // Set before the next trial: if that one throws, the folder still counts and
                // allowsEqualSign stays false.
                folder = standard;
                allowsEqualSign = checkEqualSign(standard);
            }
        } catch (const std::exception& failure) {
            logWarning(std::string("Persistent check failed: ") + failure.what());
        }
        logInfo("Persistant folder=" + folder.value_or("") + " Default folder=" + standard);
    }
};
ProcessValue<Found> found;

} // namespace

const OptionalText& PersistantPath::persistantFolder() { return found->folder; }
bool PersistantPath::isAllowedEqualSign() { return found->allowsEqualSign; }

} // namespace framework
