#pragma once

#include "match3/board/level/level_info.h"

#include <memory>
#include <string>

// A number is a level of the shipped collections, anything else a file. Throws when there is none.
std::shared_ptr<const match3::ILevelInfoExtra> findLevel(const std::string& name);
