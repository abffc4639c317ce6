#pragma once

#include "engine/animation/jointed_figure.h"
#include "framework/ui/prefabs.h"
#include "game/fwd.h"

#include <memory>

namespace game {

using PrefabDictionarySkeletalFile = PrefabDictionary<std::shared_ptr<const JointedFigure>>;

class PrefabDictionaryBuilder_SkeletalFile final
    : public PrefabDictionaryBuilder<std::shared_ptr<const JointedFigure>> {
public:
    static void describe(ComponentClass& c);
};

} // namespace game
