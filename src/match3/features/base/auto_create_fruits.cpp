/*
 * Brings a feature's own kind of piece into the levels that use it. At registration init completes
 * the config with ids and a template; the level reader then stores the kind's settings in the
 * level, and their presence switches the kind on. For such a level getAlgorithmExtensions makes up
 * to two parts: one that supplies new pieces and one that reacts to detonations. Features listed
 * as needs are switched on along with this one.
 */
#include "match3/features/base/auto_create_fruits.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/host/feature_manager.h"
#include "match3/features/base/read_settings.h"

#include <utility>

namespace match3 {

namespace {

// Its presence says that the level uses the kind.
struct AutoCreateFruits_LevelInfo {
    // Not for pieces that only the level itself places. Kinds that others need take part in the
    // draws with probability 0.
    bool spawns = false;
    float probability = 0; // relative to a colour's share
    bool on_start = false; // also in the first fill
};

AutoCreateFruits_LevelInfo* infoOf(LevelInfo& level,
                                   const AutoCreateFruitsFeature::Config& config) {
    return level.getExtensionInfo<AutoCreateFruits_LevelInfo>(config.levelInfoId);
}

// Supplies the new pieces of one kind.
class AutoCreateFruits_AlgorithmExtension : public AlgorithmExtension {
public:
    AutoCreateFruits_AlgorithmExtension(const std::vector<Fruit>& templates,
                                        AutoCreateFruits_LevelInfo info)
        : templates_(templates), info_(info) {}

    void init() override {
        core_ = algorithm->getExtension<ShuffleMatch3Core>();
        Core_FruitSpawn& spawn = core_->fruitSpawn;
        // With five colours and probability 1 this is 1/6, which leaves 5/6 for the five colours.
        // The count is read once, so a later change of it has no effect here.
        _appear_probability =
            info_.probability * (1.0F / static_cast<float>(spawn.getColorsCount() + 1));

        // The creator holds a pointer to this extension, which must therefore live as long as the
        // spawn calls it.
        auto creator = [this](Point) { return createFruit(); };
        if (info_.on_start) {
            spawn.addStartFruitCreator(creator);
        }
        spawn.addFallingFruitCreator(creator);
    }

private:
    Shared<Fruit> createFruit() {
        // Null means no piece of this kind: with a share of 1/6, a draw of 0.4 gives null and one
        // of 0.1 gives a piece. Once the main level is finished, none are made.
        if (core_->gameRunner.mainLevelFinished || globalRandom().value() > _appear_probability) {
            return nullptr;
        }
        const Fruit& like = templates_.size() == 1 ? templates_.front()
                                                   : URandom::getArrayRandomElement(templates_);
        // Colour, type and direction come from the template, but the ID is new, since pieces are
        // told apart by it.
        return make<Fruit>(algorithm->NextID(), like.color, like.type, like.lineDirection);
    }

    // Refers to the list in the feature's config, so the feature must outlive the game and leave
    // the list alone meanwhile. The level's settings are copied.
    const std::vector<Fruit>& templates_;
    const AutoCreateFruits_LevelInfo info_;
    ShuffleMatch3Core* core_ = nullptr;
    float _appear_probability = 0;
};

} // namespace

AutoCreateFruitsFeature::AutoCreateFruitsFeature(Config config) : config(std::move(config)) {}

void AutoCreateFruitsFeature::init() {
    CustomFruit_Config& fruit = config.fruit;
    if (fruit.featureName.empty()) {
        fruit.featureName = config.featureName;
    }
    // Zero stands for "not set": a derived class may have taken the id already, and it is kept.
    if (fruit.fruitType == 0) {
        fruit.fruitType = FruitType::getId();
    }
    if (fruit.extensionId == 0) {
        fruit.extensionId = AlgorithmExtension::assignExtensionID();
    }
    if (!fruit.aim.empty()) {
        fruit.aimInfo = FeatureManager::Instance().requireTaskType(fruit.aim);
    }
    if (config.fruitTemplates.empty()) {
        // Must come after the type is settled, because the template copies it.
        config.fruitTemplates.emplace_back(0, FruitColor::Special, fruit.fruitType,
                                           FruitLineDirection::None);
    }
    config.levelInfoId = LevelInfo::getExtensionID();
}

NameMap AutoCreateFruitsFeature::getFruitTypeMap() const {
    std::string_view name =
        config.fruitTypeName.empty() ? config.featureName : config.fruitTypeName;
    return {{std::string(name), config.fruit.fruitType}};
}

std::vector<LevelReader> AutoCreateFruitsFeature::getLevelReaders() {
    return {member<&AutoCreateFruitsFeature::readLevelInfo>(this)};
}

void AutoCreateFruitsFeature::readLevelInfo(LevelInfo& level, const JSONObject& level_info) {
    // The core has read them before.
    using Core = ShuffleMatch3Core_LevelInfo;
    // A kind that is placed but not listed keeps spawns false, so it gets the detonation part
    // without the supplier.
    if (level.getExtensionInfo<Core>(Core::ID)->placesFruitOfType(config.fruit.fruitType)) {
        switchOn(level); // or else nothing could remove the pieces
    }
    AutoCreateFruits_LevelInfo read{.spawns = true};
    if (readSettings(level, level_info, config.levelInfoField, [&](const JSONObject& settings) {
            read.probability = settings.getFloat("probability");
            read.on_start = settings.getBool("on_start");
        })) {
        // Comes before the settings are stored: once the info exists, switchOn returns early and
        // the needs would stay off.
        switchOn(level);
        *infoOf(level, config) = read;
    }
}

void AutoCreateFruitsFeature::switchOn(LevelInfo& level) {
    if (isOn(level)) {
        return;
    }
    // Called for its effect: it creates the info that isOn looks for. As this precedes the loop,
    // features of this class that need each other do not recurse endlessly.
    infoOf(level, config);
    for (Feature* feature : config.needs) {
        feature->enableFeature(level);
    }
}

void AutoCreateFruitsFeature::enableFeature(LevelInfo& level) {
    switchOn(level);
    // Works before or after the level's own settings are read: earlier ones keep their
    // probability, and later ones replace the info with spawns set as well.
    infoOf(level, config)->spawns = true;
}

bool AutoCreateFruitsFeature::isOn(const LevelInfo& level) const {
    return level.hasExtensionInfo(config.levelInfoId);
}

AlgorithmExtensions AutoCreateFruitsFeature::getAlgorithmExtensions(LevelInfo& level) {
    AlgorithmExtensions own;
    if (!isOn(level)) {
        return own;
    }
    if (const auto* info = infoOf(level, config); info->spawns) {
        own.push_back(
            std::make_unique<AutoCreateFruits_AlgorithmExtension>(config.fruitTemplates, *info));
    }
    // The creator may return null, and then the kind has no part of its own for detonations.
    if (auto detonation = config.algorithmCreator(config.fruit)) {
        own.push_back(std::move(detonation));
    }
    return own;
}

std::unique_ptr<AlgorithmExtension>
AutoCreateFruitsFeature::CreatorDefault(const CustomFruit_Config& config) {
    return std::make_unique<CustomFruit_AlgorithmExtension>(config);
}

} // namespace match3
