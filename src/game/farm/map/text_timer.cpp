#include "game/farm/map/text_timer.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/time_format.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"

#include <algorithm>

namespace game {

void TextTimer::describe(ComponentClass& c) {
    c.required("targetLabel", &TextTimer::targetLabel);
    c.optional("autoFinish", &TextTimer::autoFinish);
}

void TextTimer::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &TextTimer::refresh));
    refresh();
}

void TextTimer::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &TextTimer::refresh));
}

void TextTimer::setTimeEnd(std::int64_t end) {
    end_ = end;
    refresh();
}

void TextTimer::refresh() {
    targetLabel->setMaxLines(1);
    if (end_ == 0) {
        targetLabel->setText("");
        return;
    }
    std::int64_t left = std::max<std::int64_t>(end_ - TimeUtilsMS::Now(), 0);
    targetLabel->setText(TimeFormatMS::formatTime(left));
    if (left == 0 && autoFinish) {
        end_ = 0;
        signalTimeIsUp.Invoke();
    }
}

} // namespace game
