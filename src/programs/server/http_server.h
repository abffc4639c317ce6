#pragma once

#include <functional>
#include <memory>
#include <string>

// Answers what is posted to this machine. Each request has a connection and a thread of its own, so one that
// is slow holds up nobody; and when there are too many, the one that has taken the longest makes room.
class HttpServer {
public:
    using Answer = std::function<std::string(const std::string& path, const std::string& body)>;

    // Port 0 is any that is free. Throws for one that is taken.
    HttpServer(int port, Answer answer);

    int port() const { return port_; }
    // Until somebody calls `stop`, from another thread, which may also have done so before.
    void run();
    void stop();

private:
    class Listener;
    std::shared_ptr<Listener> listener_; // which requests keep until they are answered
    int port_;
};
