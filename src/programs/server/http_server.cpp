#include "programs/server/http_server.h"

#include <fmt/format.h>
#include <httplib.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <deque>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <utility>

#include <malloc.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

constexpr std::size_t MaxBody = 16 << 20; // months of offline play
constexpr std::size_t MaxHead = 32 << 10;
constexpr std::size_t MostConnections = 500;
constexpr std::chrono::seconds LongestRequest(120); // as long as the game waits for any answer

// Nearly all are short, and as many long ones as there may be connections wouldn't fit into the memory.
constexpr std::size_t ShortRequest = 128 << 10;
constexpr std::size_t MostLongRequests = 8;

class Threads final : public httplib::TaskQueue {
public:
    // A request may still be answered when nobody else needs the server any more.
    explicit Threads(std::shared_ptr<httplib::Server> server) : server_(std::move(server)) {}
    void enqueue(std::function<void()> serve) override {
        std::thread([server = server_, serve = std::move(serve)] { serve(); }).detach();
    }
    void shutdown() override {}

private:
    std::shared_ptr<httplib::Server> server_;
};

// When there are too many, the one that has taken the longest makes room.
class Crowd {
public:
    explicit Crowd(std::size_t most) : most_(most) {}
    void enter(int socket) {
        std::lock_guard lock(counting_);
        sockets_.push_back(socket);
        if (sockets_.size() > most_) {
            shutdown(sockets_.front(), SHUT_RDWR); // its own thread closes it
            sockets_.pop_front();
        }
    }
    void leave(int socket) { // before its number can be another's
        std::lock_guard lock(counting_);
        std::erase(sockets_, socket);
    }

private:
    std::size_t most_;
    std::mutex counting_;
    std::deque<int> sockets_; // in the order in which they came
};

// The library's own connection allows so many seconds for each letter, and as many letters as somebody likes
// to send who doesn't say how many.
class Connection final : public httplib::Stream {
public:
    Connection(int socket, Crowd& longRequests) : socket_(socket), longRequests_(longRequests) {}
    ~Connection() override { longRequests_.leave(socket_); }
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    bool is_readable() const override { return isReady(POLLIN); }
    bool is_writable() const override { return isReady(POLLOUT); }

    ssize_t read(char* to, std::size_t size) override {
        if (taken_ == received_) { // the library asks for single letters, except in a body
            ssize_t count =
                is_readable() ? recv(socket_, buffer_.data(), buffer_.size(), MSG_DONTWAIT) : -1;
            if (count <= 0) {
                return count;
            }
            taken_ = 0;
            received_ = static_cast<std::size_t>(count);
            if (total_ <= ShortRequest && total_ + received_ > ShortRequest) {
                longRequests_.enter(socket_);
            }
            total_ += received_;
        }
        head_ += size == 1 ? 1 : 0;
        if (head_ > MaxHead || total_ > MaxHead + MaxBody) {
            return -1;
        }
        std::size_t count = std::min(size, received_ - taken_);
        std::copy_n(buffer_.data() + taken_, count, to);
        taken_ += count;
        return static_cast<ssize_t>(count);
    }
    ssize_t write(const char* from, std::size_t size) override {
        return is_writable() ? send(socket_, from, size, MSG_DONTWAIT | MSG_NOSIGNAL) : -1;
    }

    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return socket_; }

private:
    bool isReady(short event) const {
        auto left =
            std::chrono::ceil<std::chrono::milliseconds>(end_ - std::chrono::steady_clock::now());
        pollfd waiting{.fd = socket_, .events = event, .revents = 0};
        return left.count() > 0 && poll(&waiting, 1, static_cast<int>(left.count())) > 0;
    }

    int socket_;
    Crowd& longRequests_;
    std::chrono::steady_clock::time_point end_ = std::chrono::steady_clock::now() + LongestRequest;
    std::array<char, 4096> buffer_;
    std::size_t received_ = 0;
    std::size_t taken_ = 0;
    std::size_t total_ = 0;
    std::size_t head_ = 0;
};

} // namespace

class HttpServer::Listener final : public httplib::Server {
public:
    // The library lets five wait, and whoever comes sixth tries again after a second.
    void letMoreWait() { ::listen(svr_sock_, SOMAXCONN); }
    // The library forgets whoever wants it to stop before it has begun.
    void stopAtAnyTime() { ::shutdown(svr_sock_, SHUT_RDWR); }

private:
    bool process_and_close_socket(socket_t socket) override {
        requests_.enter(socket);
        bool isAnswered = false;
        {
            Connection connection(socket, longRequests_);
            bool isClosed = false;
            isAnswered = process_request(connection, true, isClosed, nullptr);
        }
        shutdown(socket, SHUT_RDWR);
        requests_.leave(socket);
        close(socket);
        return isAnswered;
    }

    Crowd requests_{MostConnections};
    Crowd longRequests_{MostLongRequests};
};

HttpServer::HttpServer(int port, Answer answer)
    : listener_(std::make_shared<Listener>()), port_(port) {
    // Else each thread's part of the memory keeps the room that a long request once took.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    listener_->new_task_queue = [server = std::weak_ptr(listener_)] {
        return new Threads(server.lock());
    };
    listener_->set_payload_max_length(MaxBody);
    listener_->set_tcp_nodelay(true);
    // No game packs what it sends, or asks for parts of an answer. Either lets a small request become
    // gigabytes here.
    listener_->set_pre_routing_handler(
        [](const httplib::Request& request, httplib::Response& response) {
            if (!request.has_header("Content-Encoding") && !request.has_header("Range")) {
                return httplib::Server::HandlerResponse::Unhandled;
            }
            response.status = 400;
            return httplib::Server::HandlerResponse::Handled;
        });
    listener_->set_socket_options([](int socket) { // without sharing the port with another server
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    listener_->Post(".*", [answer = std::move(answer)](const httplib::Request& request,
                                                       httplib::Response& response) {
        response.set_content(answer(request.path, request.body), "text/json");
    });
    if (port == 0) {
        port_ = listener_->bind_to_any_port("127.0.0.1");
    }
    if (port_ <= 0 || (port != 0 && !listener_->bind_to_port("127.0.0.1", port))) {
        throw std::runtime_error(fmt::format("Port {} is taken", port));
    }
    listener_->letMoreWait();
}

void HttpServer::run() { listener_->listen_after_bind(); }
void HttpServer::stop() { listener_->stopAtAnyTime(); }
