#pragma once

#include "framework/json/json_object.h"
#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/fwd.h"

#include <cstdint>
#include <vector>

namespace game {

// From which remaining time on a speed-up costs how many crystals.
struct CrystalsPriceTime final : IJsonSupportRead {
    int price = 0;
    std::int64_t time = 0; // milliseconds up to which the price holds

    void fromJSON(const JSONObject& json) override;
};

struct CrystalsPricelist final : IJsonSupportRead {
    std::vector<CrystalsPriceTime> prices; // rising by time
    int additionalHour = 0;                // for each whole hour beyond the last price

    void fromJSON(const JSONObject& json) override;
};

// How the farm produces and trades, from the resource "rules".
struct Rules final : IJsonSupportRead {
    CrystalsPricelist crystalsPrices;

    void fromJSON(const JSONObject& json) override;
};

class RulesManager : public Singleton<RulesManager> {
public:
    static LoadingTaskPtr getLoadingTask();

    Rules rules;
};

} // namespace game
