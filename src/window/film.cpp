#include "window/film.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/image_file.h"
#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "engine/ui/picture.h"
#include "window/canvas.h"
#include "window/window_options.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <vector>

namespace engine {

namespace {

constexpr Uint64 patience = 5000; // milliseconds for what comes from the web

Image picture(Canvas& canvas) {
    DrawList seen;
    do { // pictures in a new size come only after they were asked for
        waitForPool();
        deliverFromOtherThreads();
        drawPicture(seen);
    } while (isPoolBusy());
    canvas.draw(seen);
    return canvas.read();
}

Image sideBySide(const std::vector<Image>& pictures) {
    constexpr int columns = 6;
    int width = pictures.front().width;
    int height = pictures.front().height;
    int count = static_cast<int>(pictures.size());
    Image all(width * std::min(count, columns), height * ((count + columns - 1) / columns));
    for (int i = 0; i < count; ++i) {
        for (int y = 0; y < height; ++y) {
            const std::uint8_t* row = pictures[static_cast<std::size_t>(i)].at(0, y);
            std::copy(row, row + width * 4, all.at(i % columns * width, i / columns * height + y));
        }
    }
    return all;
}

} // namespace

void takePicture(const WindowOptions& options, Canvas& canvas, ScriptedClock& clock) {
    constexpr float frame = 1.0f / 60;
    Uint64 end = SDL_GetTicks64() + patience;
    std::vector<Image> film;
    int filmed = 0;
    for (int i = 0; i < options.frames; ++i) {
        while (platform().web->isBusy() && !isPoolBusy() && SDL_GetTicks64() < end) {
            SDL_Delay(1);
        }
        waitForLoads();
        clock.pass(frame);
        runFrame(frame);
        if (options.strip > 0 && options.isFilming()) {
            if (filmed++ % options.strip == 0) {
                film.push_back(picture(canvas));
            }
        } else if (filmed > 0) {
            break;
        }
    }
    writePng(film.empty() ? picture(canvas) : sideBySide(film), options.screenshot);
}

} // namespace engine
