#pragma once

#include "engine/frame/task.h"
#include "engine/services/web.h"
#include "engine/values/ordered_map.h"
#include "framework/fwd.h"

#include <memory>
#include <string>

namespace engine {
struct Image;
}

namespace framework {

struct NetworkRequest {
    using Headers = OrderedMap<std::string, std::string>;

    // Posts JSON text, unless a header says that it is something else. Whatever goes wrong, the
    // answer comes and says so; nothing is tried a second time. The limit in seconds is rounded up
    // to whole ones, and 0 is none.
    static Task<WebAnswer> postRequest(std::string url, std::string postData, Headers headers,
                                       float timeout);
    // The same without a limit, for whoever wants nothing but a good answer: any other one is the
    // task's failure, and so is a cancellation, though the server may have had the request.
    static Task<WebAnswer> postRequestAsync(std::string url, std::string postData, Headers headers,
                                            Cancellation cancellation = {});

    // Nothing, and a line in the log, when there is no picture to be had.
    static Task<std::shared_ptr<const Image>> downloadTexture(std::string url);
};

} // namespace framework
