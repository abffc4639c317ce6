#pragma once

#include "match3/board/level/level_info.h"

#include <memory>
#include <utility>

namespace game {

// A numbered level of the main map.
class MainLevelInfoExtra : public match3::ILevelInfoExtra {
public:
    MainLevelInfoExtra(std::shared_ptr<match3::LevelInfo> level,
                       match3::LevelAssistanceType assistance)
        : levelInfo_(std::move(level)), assistanceType_(assistance) {}

    std::shared_ptr<match3::LevelInfo> levelInfo() const override { return levelInfo_; }
    match3::LevelAssistanceType assistanceType() const override { return assistanceType_; }

private:
    std::shared_ptr<match3::LevelInfo> levelInfo_;
    match3::LevelAssistanceType assistanceType_;
};

} // namespace game
