/*
 * Supplies the texts that explain iOS permissions, in English and in Chinese, and expands a
 * numbered template into a list of schemas.
 */
#include "framework/devtools/game_build_settings.h"

#include "engine/values/text.h"

namespace framework {

const GameBuildSettings::Texts GameBuildSettings::iosUsageDescriptionsDefault{
    {"NSCalendarsUsageDescription", "Some ad content may access calendar"},
    {"NSPhotoLibraryUsageDescription", "Some ad content may access photo library"},
    {"NSBluetoothPeripheralUsageDescription", "Some ad content may access bluetooth"},
    {"NSLocationAlwaysUsageDescription", "The game never uses location of the devices"},
    {"NSLocationWhenInUseUsageDescription", "The game never uses location of the devices"},
    {"NSUserTrackingUsageDescription",
     "This only uses device info for less annoying, more relevant ads."},
};

// Holds the same six keys as the default texts, so a key added to one table needs its counterpart
// in the other.
const GameBuildSettings::Texts GameBuildSettings::iosUsageDescriptionsChinese{
    {"NSCalendarsUsageDescription", "部分广告内容可能会访问日历"},
    {"NSPhotoLibraryUsageDescription", "部分广告内容可能会访问图片库"},
    {"NSBluetoothPeripheralUsageDescription", "部分广告内容可能会访问蓝牙"},
    {"NSLocationAlwaysUsageDescription", "游戏从不使用设备的位置"},
    {"NSLocationWhenInUseUsageDescription", "游戏从不使用设备的位置"},
    {"NSUserTrackingUsageDescription", "这只会将设备信息用于不那么烦人、更相关的广告。"},
};

// Both bounds are included: "game{index}" from 1 to 3 gives game1, game2 and game3. If min is
// above max, the list is empty.
std::vector<std::string> GameBuildSettings::generateSchemaList(std::string_view schema, int min,
                                                               int max) {
    std::vector<std::string> schemas;
    for (int i = min; i <= max; ++i) {
        // emplace_back returns the copy just added, and the number is filled in there, leaving the
        // template as it was.
        replaceAll(schemas.emplace_back(schema), "{index}", std::to_string(i));
    }
    return schemas;
}

} // namespace framework
