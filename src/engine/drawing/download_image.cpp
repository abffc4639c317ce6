#include "engine/drawing/download_image.h"

#include "engine/drawing/image_file.h"
#include "engine/frame/thread_pool.h"
#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "engine/values/log.h"

#include <optional>
#include <utility>

namespace engine {

Task<std::shared_ptr<const Image>> downloadImage(std::string url) {
    constexpr int maxSeconds = 60; // or a server could hold it for ever, byte by byte
    Task<WebAnswer> request = platform().web->send({.url = url, .timeout = maxSeconds});
    WebAnswer& answer = co_await request;
    if (answer.error) {
        logInfo(*answer.error);
        co_return nullptr;
    }
    auto decoding = runOnPool([file = std::move(answer.body)] { return decodeImage(file); });
    std::optional<Image>& image = co_await decoding;
    if (!image) {
        logInfo("There is no picture at " + url);
        co_return nullptr;
    }
    co_return std::make_shared<const Image>(std::move(*image));
}

} // namespace engine
