/*
 * Defines these members where AlgorithmExtension is complete, as destroying its unique_ptrs
 * requires.
 */
#include "match3/board/host/feature.h"

#include "match3/board/host/algorithm_extension.h"

namespace match3 {

Feature::~Feature() = default;

AlgorithmExtensions Feature::getAlgorithmExtensions(LevelInfo&) { return {}; }

} // namespace match3
