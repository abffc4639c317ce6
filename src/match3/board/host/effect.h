#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace match3 {

// How the rules are shown without knowing the screen.
//
// An effect is a constant beside the rule whose records it shows. It names the type of what it is
// made with, mostly the feature's configuration:
//
//     inline const Effect<PlateLayers> PlateEffect{"Plate"};
//
// The rule's extension answers with the effects that its game needs:
//
//     Effects getAnimationExtensions() override { return {PlateEffect(PlateFeature)}; }
//
// Whoever draws the board says in one EffectTable what shows each. A game that nobody looks at
// never makes any of them.
class EffectName {
public:
    EffectName(const EffectName&) = delete;
    EffectName& operator=(const EffectName&) = delete;

    const std::string_view name;

    // Of all effects there are, the newest first.
    template <class Visit> static void forEach(Visit visit) {
        for (const EffectName* effect = newest; effect; effect = effect->older) {
            visit(*effect);
        }
    }

protected:
    explicit EffectName(std::string_view name) : name(name), older(std::exchange(newest, this)) {}
    ~EffectName() = default;

private:
    static inline constinit const EffectName* newest = nullptr;
    const EffectName* const older;
};

// An effect that a game needs.
struct NeededEffect {
    const EffectName* effect;
    const void* madeWith; // outlives the game
};
using Effects = std::vector<NeededEffect>;

template <class... Config>
    requires(sizeof...(Config) <= 1)
class Effect : public EffectName {
public:
    explicit Effect(std::string_view name) : EffectName(name) {}

    NeededEffect operator()(const Config&... config) const {
        const void* madeWith = nullptr;
        ((madeWith = &config), ...);
        return {this, madeWith};
    }
};

// What shows each effect. `Shown` is the base of all that does:
//
//     const EffectTable<AnimationExtension> effects{
//         {SwipeEffect, shownBy<SwipeTask>},
//         {PlateEffect, shownBy<Plate_BasicAnimation>},
//     };
template <class Shown> class EffectTable {
public:
    struct Row {
        // `make` is called with the effect's configuration, and answers a shared pointer.
        template <class Make, class... Config>
        Row(const Effect<Config...>& effect, Make make)
            : effect(&effect),
              make([make]([[maybe_unused]] const void* madeWith) -> std::shared_ptr<Shown> {
                  return make(*static_cast<const Config*>(madeWith)...);
              }) {}

        const EffectName* effect;
        std::function<std::shared_ptr<Shown>(const void* madeWith)> make;
    };

    EffectTable(std::initializer_list<Row> rows) : rows(rows) {
        for (const Row& row : rows) {
            if (find(*row.effect) != &this->rows[static_cast<std::size_t>(&row - rows.begin())]) {
                throw std::logic_error("two things show the effect " +
                                       std::string(row.effect->name));
            }
        }
    }

    // In the same order. What nobody shows is left out.
    std::vector<std::shared_ptr<Shown>> make(const Effects& needed) const {
        std::vector<std::shared_ptr<Shown>> made;
        for (const NeededEffect& need : needed) {
            if (const Row* row = find(*need.effect)) {
                made.push_back(row->make(need.madeWith));
            }
        }
        return made;
    }

    // The names of the effects that play on unseen.
    std::vector<std::string> missing() const {
        std::vector<std::string> names;
        EffectName::forEach([&](const EffectName& effect) {
            if (!find(effect)) {
                names.emplace_back(effect.name);
            }
        });
        return names;
    }

private:
    const Row* find(const EffectName& effect) const {
        for (const Row& row : rows) {
            if (row.effect == &effect) {
                return &row;
            }
        }
        return nullptr;
    }

    std::vector<Row> rows;
};

// For the rows of what is made with nothing but the effect's configuration.
template <class T>
inline constexpr auto shownBy =
    [](const auto&... config) { return std::make_shared<T>(config...); };

} // namespace match3
