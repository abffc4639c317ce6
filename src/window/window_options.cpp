#include "window/window_options.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string_view>

namespace engine {

WindowOptions takeWindowOptions(int& argc, char** argv) {
    WindowOptions options;
    auto number = [](std::string_view text) {
        int value = 0;
        const char* end = text.data() + text.size();
        if (std::from_chars(text.data(), end, value).ptr != end || value <= 0) {
            throw std::invalid_argument(std::string(text) + " is no size or number of frames");
        }
        return value;
    };
    int kept = 1;
    for (int i = 1; i < argc; ++i) {
        std::string_view option = argv[i];
        if (option != "--screenshot" && option != "--frames" && option != "--strip" &&
            option != "--size" && option != "--slow-frame") {
            argv[kept++] = argv[i];
            continue;
        }
        if (++i == argc) {
            throw std::invalid_argument(std::string(option) + " needs a value");
        }
        std::string_view value = argv[i];
        if (option == "--screenshot") {
            options.screenshot = value;
        } else if (option == "--frames") {
            options.frames = number(value);
        } else if (option == "--strip") {
            options.strip = number(value);
        } else if (option == "--slow-frame") {
            options.slowFrame = number(value);
        } else {
            std::size_t x = std::min(value.find('x'), value.size());
            options.width = number(value.substr(0, x));
            options.height = number(value.substr(std::min(x + 1, value.size())));
        }
    }
    argc = kept;
    return options;
}

} // namespace engine
