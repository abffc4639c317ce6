#pragma once

#include "engine/frame/task.h"
#include "engine/values/ordered_map.h"
#include "engine/values/text.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

struct WebRequest {
    enum class Method { Get, Post };

    Method method = Method::Get;
    std::string url;
    OrderedMap<std::string, std::string> headers;
    std::string body;
    // Whole seconds for everything. Without a limit it may take as long as something still arrives.
    int timeout = 0;
    std::size_t maxAnswerSize = 32 << 20;
};

// How a request ended. Every request ends, also one that could not even be sent.
struct WebAnswer {
    enum class Outcome {
        Success,
        ConnectionError, // no answer, or no whole one
        ProtocolError,   // the server answered with an error status
        DataError        // an answer that can't be taken
    };

    Outcome outcome = Outcome::Success;
    OptionalText error; // why, when it is no success
    int status = 0;
    std::string body;
};

class Web {
public:
    virtual ~Web() = default;

    // The answer comes in a later frame. Without anybody to wait for it the request is sent all the
    // same.
    virtual Task<WebAnswer> send(WebRequest request) = 0;
    // Whether a request is still open.
    virtual bool isBusy() const = 0;
};

// The real one. Only http and https, also when a server sends the request elsewhere; it may do that
// five times with a GET and never with a POST.
std::shared_ptr<Web> connectToWeb();

// The servers as a test plays them.
class ScriptedWeb final : public Web {
public:
    // Called with each request as soon as it is sent. Until a test sets it there is no network.
    std::function<WebAnswer(const WebRequest&)> answer;
    // Every request so far.
    std::vector<WebRequest> requests;

    // Lets all answers wait until they are released.
    void hold() { isHeld_ = true; }
    void release();

    Task<WebAnswer> send(WebRequest request) override;
    bool isBusy() const override { return !held_.empty(); }

private:
    struct Held {
        TaskSource<WebAnswer> source;
        WebAnswer answer;
    };

    std::vector<Held> held_;
    bool isHeld_ = false;
};

} // namespace engine
