#pragma once

#include "engine/objects/component.h"
#include "engine/objects/fields.h"
#include "game/fwd.h"
#include "match3/board/host/booster.h"

#include <memory>
#include <optional>
#include <vector>

namespace game {

class BoosterButton;

// The boosters that can be used in a level.
class BoosterPanel final : public Component {
public:
    static void describe(ComponentClass& c);

    struct Pair {
        static void describe(FieldList& f);
        Ref<BoosterButton> button;
        Booster id = Booster::Bomb;
    };

    void init(std::shared_ptr<const ILevelInfoExtra> level) { level_ = std::move(level); }
    const std::vector<Pair>& getBoosters() const { return boosters_; }
    BoosterButton* getBoosterButton(Booster booster) const;

    // Calls are counted: the buttons come back when each one has been taken back.
    void disableBoosters();
    void enableBoosters();
    // A tutorial lets the player use this one for nothing.
    void makeBoosterUnlimited(Booster booster);
    // As if it could be pressed, while it is off with all others.
    void showBright(Booster booster);

private:
    void onStart() override;
    void onBoosterClick(Booster booster);
    void setEnabledAll(bool enabled);
    void setPale(BoosterButton& button, bool isPale);

    std::vector<Pair> boosters_;
    std::shared_ptr<const ILevelInfoExtra> level_;
    int boosterDisables_ = 0;
    std::optional<Booster> unlimited_;
};

} // namespace game
