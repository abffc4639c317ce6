#pragma once

#include "bootstrap/fwd.h"
#include "engine/objects/component.h"

#include <string>

namespace example {

// A tool in the shed. It can be bought again and again, each time better and dearer.
class Offer final : public engine::Component {
public:
    static void describe(engine::ComponentClass& c);

private:
    void onEnable() override { refresh(); }
    void refresh();
    void buy();
    int price() const;

    std::string tool_;   // its name in the basket and in the server's settings
    int firstPrice_ = 0; // unless the server has another
    engine::Ref<engine::Label> priceLabel_;
    engine::Ref<engine::Label> levelLabel_;
};

} // namespace example
