#include "engine/frame/thread_pool.h"
#include "engine/services/web.h"

#include <algorithm>
#include <atomic>
#include <map>
#include <mutex>
#include <thread>

#include <curl/curl.h>
#include <fmt/format.h>

namespace engine {

namespace {

constexpr int maxConnectSeconds = 30;
constexpr int maxSilentSeconds = 60;
constexpr int maxRedirects = 5;

bool isThisMachine(std::string_view url) {
    std::string_view host = url.substr(std::min(url.find("//"), url.size()));
    return host.starts_with("//127.0.0.1:") || host.starts_with("//localhost:");
}

bool hasControlCharacter(std::string_view text) {
    return std::any_of(text.begin(), text.end(),
                       [](unsigned char unit) { return unit < ' ' || unit == 0x7f; });
}

// One request while it is under way, on the thread of the web.
class Exchange {
public:
    Exchange(int id, WebRequest request) : id_(id), request_(std::move(request)) {}

    int id() const { return id_; }
    CURL* handle() const { return handle_.get(); }

    // False when it can't be sent; the answer then says why.
    bool prepare() {
        bool isClean = !hasControlCharacter(request_.url);
        for (const auto& [name, value] : request_.headers) {
            isClean &= !hasControlCharacter(name) && !hasControlCharacter(value);
            // For the library, a header without a value is one to leave out.
            addHeader(value.empty() ? name + ";" : name + ": " + value);
        }
        if (!isClean) {
            fail(WebAnswer::Outcome::ConnectionError,
                 "The address or a header has a control character");
            return false;
        }
        // The library would take the first word of the path for the machine's name.
        if (request_.url.find(":///") != std::string::npos) {
            fail(WebAnswer::Outcome::ConnectionError, "The address names no machine");
            return false;
        }
        addHeader("Expect:"); // or large bodies wait for a permission that few servers give

        set(CURLOPT_URL, request_.url.c_str());
        if (isThisMachine(request_.url)) {
            set(CURLOPT_NOPROXY, "*"); // a proxy would look for it on its own machine
        }
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_SSL_VERIFYPEER, 1L);
        set(CURLOPT_SSL_VERIFYHOST, 2L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_ACCEPT_ENCODING, "gzip"); // the best of all takes a server ten times as long
        set(CURLOPT_HTTPHEADER, headers_.get());
        set(CURLOPT_ERRORBUFFER, errorText_);
        set(CURLOPT_WRITEFUNCTION, &Exchange::receive);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_CONNECTTIMEOUT, long(maxConnectSeconds));
        if (request_.timeout > 0) {
            set(CURLOPT_TIMEOUT, long(request_.timeout));
        } else {
            set(CURLOPT_LOW_SPEED_LIMIT, 1L);
            set(CURLOPT_LOW_SPEED_TIME, long(maxSilentSeconds));
        }
        if (request_.method == WebRequest::Method::Post) {
            set(CURLOPT_POST, 1L);
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request_.body.size()));
            set(CURLOPT_POSTFIELDS, request_.body.data());
        } else {
            set(CURLOPT_FOLLOWLOCATION, 1L);
            set(CURLOPT_MAXREDIRS, long(maxRedirects));
        }
        return true;
    }

    WebAnswer finish(CURLcode result) {
        if (answer_.error) {
            return std::move(answer_);
        }
        long status = 0;
        curl_easy_getinfo(handle(), CURLINFO_RESPONSE_CODE, &status);
        answer_.status = static_cast<int>(status);
        if (isTooLarge_) {
            fail(WebAnswer::Outcome::DataError,
                 fmt::format("The answer has more than {} bytes", request_.maxAnswerSize));
        } else if (result != CURLE_OK) {
            fail(WebAnswer::Outcome::ConnectionError,
                 *errorText_ ? errorText_ : curl_easy_strerror(result));
        } else if (status < 200 || status >= 300) {
            fail(WebAnswer::Outcome::ProtocolError, fmt::format("HTTP status {}", status));
        }
        return std::move(answer_);
    }

private:
    struct Free {
        void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
        void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    };

    template <class Value> void set(CURLoption option, Value value) {
        curl_easy_setopt(handle(), option, value);
    }
    void addHeader(const std::string& header) {
        headers_.reset(curl_slist_append(headers_.release(), header.c_str()));
    }
    void fail(WebAnswer::Outcome outcome, std::string error) {
        answer_.outcome = outcome;
        answer_.error = std::move(error);
    }

    static std::size_t receive(const char* data, std::size_t, std::size_t size, Exchange* self) {
        std::string& body = self->answer_.body;
        self->isTooLarge_ = size > self->request_.maxAnswerSize - body.size();
        if (self->isTooLarge_) {
            body.clear();
            return 0;
        }
        body.append(data, size);
        return size;
    }

    int id_;
    WebRequest request_;
    WebAnswer answer_;
    bool isTooLarge_ = false;
    char errorText_[CURL_ERROR_SIZE] = "";
    std::unique_ptr<curl_slist, Free> headers_;
    std::unique_ptr<CURL, Free> handle_{curl_easy_init()};
};

// All requests share one thread, which sleeps until something arrives. Who waits for them stays on
// the main thread.
class CurlWeb final : public Web {
public:
    CurlWeb() : connections_(curl_multi_init()), thread_([this] { work(); }) {}
    ~CurlWeb() override {
        isEnding_ = true;
        curl_multi_wakeup(connections_);
        thread_.join();
        curl_multi_cleanup(connections_);
    }

    Task<WebAnswer> send(WebRequest request) override {
        int id = ++lastId_;
        Task<WebAnswer> task = (*open_)[id].task();
        {
            std::lock_guard lock(mutex_);
            sent_.push_back(std::make_unique<Exchange>(id, std::move(request)));
        }
        curl_multi_wakeup(connections_);
        return task;
    }
    bool isBusy() const override { return !open_->empty(); }

private:
    using Open = std::map<int, TaskSource<WebAnswer>>;

    void work() {
        std::map<CURL*, std::unique_ptr<Exchange>> exchanges;
        while (!isEnding_) {
            for (std::unique_ptr<Exchange>& exchange : takeSent()) {
                if (exchange->prepare() &&
                    curl_multi_add_handle(connections_, exchange->handle()) == CURLM_OK) {
                    exchanges[exchange->handle()] = std::move(exchange);
                } else {
                    deliver(*exchange, CURLE_FAILED_INIT);
                }
            }
            int running = 0;
            curl_multi_perform(connections_, &running);
            int left = 0;
            while (CURLMsg* message = curl_multi_info_read(connections_, &left)) {
                CURLcode result = message->data.result;
                auto ended = exchanges.extract(message->easy_handle);
                curl_multi_remove_handle(connections_, ended.key());
                deliver(*ended.mapped(), result);
            }
            curl_multi_poll(connections_, nullptr, 0, 1000, nullptr);
        }
        for (const auto& [handle, exchange] : exchanges) {
            curl_multi_remove_handle(connections_, handle);
        }
    }

    std::vector<std::unique_ptr<Exchange>> takeSent() {
        std::lock_guard lock(mutex_);
        return std::exchange(sent_, {});
    }

    void deliver(Exchange& exchange, CURLcode result) {
        callOnMainThread(
            [open = std::weak_ptr(open_), id = exchange.id(), answer = exchange.finish(result)] {
                if (std::shared_ptr<Open> live = open.lock()) {
                    live->extract(id).mapped().complete(answer);
                }
            });
    }

    std::shared_ptr<Open> open_ = std::make_shared<Open>();
    int lastId_ = 0;

    std::mutex mutex_;
    std::vector<std::unique_ptr<Exchange>> sent_;
    std::atomic<bool> isEnding_ = false;
    CURLM* connections_;
    std::thread thread_;
};

} // namespace

std::shared_ptr<Web> connectToWeb() {
    [[maybe_unused]] static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    return std::make_shared<CurlWeb>();
}

} // namespace engine
