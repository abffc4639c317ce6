#include "engine/drawing/camera.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/sprite.h"
#include "engine/engine_loop.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/picture.h"
#include "engine/ui/sprite_widget.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// 1,500 sprites and 400 labels in 100 panels.
struct Crowd {
    std::vector<Object*> all;
    std::vector<Label*> labels;

    Crowd() {
        resetProcess();
        Object& root = Object::create("root");
        root.add<UiRoot>();
        Object::create("camera", &root).add<Camera>().orthographicSize = 540;
        std::vector<std::shared_ptr<const Sprite>> pictures;
        for (int i = 0; i < 50; ++i) {
            pictures.push_back(
                std::make_shared<Sprite>("picture", 64, 64, [](float) { return Image(64, 64); }));
        }
        for (int i = 0; i < 100; ++i) {
            Panel& panel = add(root).add<Panel>();
            panel.setDepth(i % 10);
            panel.setClipping(i % 4 ? Clipping::None : Clipping::Inside);
            panel.setClipRegion({}, {400, 400});
            for (int j = 0; j < 15; ++j) {
                SpriteWidget& sprite = add(panel.object()).add<SpriteWidget>();
                sprite.setSprite(pictures[static_cast<std::size_t>(i + j) % pictures.size()]);
                sprite.setDepth(j);
            }
            for (int j = 0; j < 4; ++j) {
                Label& label = add(panel.object()).add<Label>();
                label.setSize(200, 40);
                label.setText("Coins: " + std::to_string(i * j));
                label.setDepth(j * 4);
                labels.push_back(&label);
            }
        }
    }
    ~Crowd() { resetProcess(); }

    Object& add(Object& parent) {
        all.push_back(&Object::create("object", &parent));
        return *all.back();
    }
    void change(int frame) {
        float shift = static_cast<float>(frame % 100);
        for (std::size_t i = 0; i < all.size(); ++i) {
            all[i]->setLocalPosition(
                {static_cast<float>(i % 30) * 10 + shift, static_cast<float>(i % 17) * 10});
        }
        for (int i = 0; i < 40; ++i) {
            labels[static_cast<std::size_t>(i) * 10]->setText("Coins: " +
                                                              std::to_string(frame + i));
        }
    }
};

void movingInterface(benchmark::State& state) {
    Crowd crowd;
    DrawList picture;
    int frame = 0;
    for (auto _ : state) {
        crowd.change(++frame);
        runFrame(1.0f / 60);
        drawPicture(picture);
    }
    state.counters["draw calls"] = static_cast<double>(picture.calls().size());
    state.counters["triangles"] = static_cast<double>(picture.indices().size()) / 3;
}
BENCHMARK(movingInterface)->Unit(benchmark::kMillisecond);

void restingInterface(benchmark::State& state) {
    Crowd crowd;
    DrawList picture;
    for (auto _ : state) {
        runFrame(1.0f / 60);
        drawPicture(picture);
    }
}
BENCHMARK(restingInterface)->Unit(benchmark::kMillisecond);

} // namespace
