/*
 * Sends POST requests through the platform's web service and hands image downloads to the engine.
 * postRequestAsync builds on postRequest, adding cancellation and turning an unsuccessful outcome
 * into an exception.
 */
#include "framework/device/network_request.h"

#include "engine/drawing/download_image.h"
#include "engine/services/platform.h"

#include <cmath>
#include <stdexcept>
#include <utility>

namespace framework {

Task<WebAnswer> NetworkRequest::postRequest(std::string url, std::string postData, Headers headers,
                                            float timeout) {
    if (!headers.contains("Content-Type")) {
        headers.set("Content-Type", "text/json");
    }
    // A limit of 2.3 seconds becomes 3, and 0.2 becomes 1; cutting it down to 0 would remove the
    // limit.
    return platform().web->send({.method = WebRequest::Method::Post,
                                 .url = std::move(url),
                                 .headers = std::move(headers),
                                 .body = std::move(postData),
                                 .timeout = static_cast<int>(std::ceil(timeout))});
}

Task<WebAnswer> NetworkRequest::postRequestAsync(std::string url, std::string postData,
                                                 Headers headers, Cancellation cancellation) {
    // Checked first, so that a call cancelled beforehand sends nothing.
    cancellation.check();
    Task<WebAnswer> asking = cancellable(
        postRequest(std::move(url), std::move(postData), std::move(headers), 0), cancellation);
    WebAnswer& answer = co_await asking;
    // The exception carries the answer's own error text, or "no answer" if there is none.
    if (answer.outcome != WebAnswer::Outcome::Success) {
        throw std::runtime_error(answer.error.value_or("no answer"));
    }
    co_return std::move(answer);
}

Task<std::shared_ptr<const Image>> NetworkRequest::downloadTexture(std::string url) {
    return downloadImage(std::move(url));
}

} // namespace framework
