/*
 * Tests the web client against servers on this machine: how answers, errors, redirects, size
 * limits and timeouts turn into outcomes. An HTTP server runs on a thread of its own, while the
 * test thread sends requests and steps the engine until their tasks end. Certificates and silent
 * servers need a peer of their own, made inside those tests. The last test puts the client into
 * the platform, where the download of images finds it.
 */
#include "engine/services/web.h"

#include "engine/drawing/download_image.h"
#include "engine/drawing/image_file.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include <gmock/gmock.h>
#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace engine;
using Outcome = WebAnswer::Outcome;

namespace {

// Requests through the real client to a real server on this machine.
class WebTest : public EngineTest {
public:
    WebTest() {
        // This machine is asked directly, whatever is on the way to others.
        unsetenv("no_proxy");
        // A request sent through this proxy would fail, as the tests count on nothing listening at
        // port 1. The answers below therefore show that the proxy was passed by.
        setenv("http_proxy", "http://127.0.0.1:1", 1);
        server.Get("/", [](const httplib::Request&, httplib::Response& answer) {
            answer.set_content("grüße", "text/plain");
        });
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& answer) {
            answer.set_content(request.get_header_value("Content-Type") + "|" +
                                   request.get_header_value("X-Empty", 0) + "|" + request.body,
                               "text/plain");
        });
        server.Get("/broken", [](const httplib::Request&, httplib::Response& answer) {
            answer.status = 500;
            answer.set_content("why", "text/plain");
        });
        // "/jump/3" sends to "/jump/2" and so on; "/jump/0" is the end.
        server.Get(R"(/jump/(\d+))",
                   [](const httplib::Request& request, httplib::Response& answer) {
                       int left = std::stoi(request.matches[1]);
                       if (left > 0) {
                           answer.set_redirect("/jump/" + std::to_string(left - 1));
                       }
                   });
        server.Get("/file", [](const httplib::Request&, httplib::Response& answer) {
            answer.set_redirect("file:///etc/passwd");
        });
        server.Post("/moved", [](const httplib::Request&, httplib::Response& answer) {
            answer.set_redirect("/echo");
        });
        server.set_keep_alive_max_count(1); // or it waits for the client when it stops
        // The port is known as soon as it is bound, before the thread starts, so address() can use
        // it without waiting for the server.
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        // Neither a request nor the stop() of the destructor may come before the server runs.
        while (!server.is_running()) {
            std::this_thread::yield();
        }
    }
    ~WebTest() override {
        // The thread stays in its listening loop until the server is stopped, so join() would wait
        // for ever if it came first.
        server.stop();
        thread.join();
    }

    std::string address(const std::string& path) {
        return "http://127.0.0.1:" + std::to_string(port) + path;
    }
    // The network needs real time and the task needs frames, so each round gives a little of both.
    // Without step() an answer that has arrived would never reach the task.
    template <class T> T wait(Task<T> task) {
        while (task.isRunning()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            step();
        }
        return task.result();
    }
    WebAnswer get(const std::string& path) { return wait(web->send({.url = address(path)})); }

    httplib::Server server;
    std::thread thread;
    int port = 0;
    std::shared_ptr<Web> web = connectToWeb();
};

TEST_F(WebTest, TheAnswerComesInALaterFrame) {
    Task<WebAnswer> request = web->send({.url = address("/")});
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    // By now a local server has had ample time to answer, but no frame has passed, so the task
    // must still be open.
    EXPECT_FALSE(request.isDone());
    EXPECT_TRUE(web->isBusy());
    WebAnswer answer = wait(request);
    EXPECT_FALSE(web->isBusy());
    EXPECT_EQ(answer.outcome, Outcome::Success);
    EXPECT_EQ(answer.error, std::nullopt);
    EXPECT_EQ(answer.body, "grüße");
}

TEST_F(WebTest, PostSendsBodyAndHeadersAsTheyAre) {
    // The length is given because the text holds a zero byte, at which a plain literal would end:
    // two bytes for ü, the zero and the line break make 4.
    std::string body("ü\0\n", 4);
    WebAnswer answer = wait(web->send({.method = WebRequest::Method::Post,
                                       .url = address("/echo"),
                                       .headers = {{"Content-Type", "text/json"}, {"X-Empty", ""}},
                                       .body = body}));
    EXPECT_EQ(answer.body, "text/json||" + body);
}

TEST_F(WebTest, AnErrorStatusKeepsTheBody) {
    WebAnswer answer = get("/broken");
    EXPECT_EQ(answer.outcome, Outcome::ProtocolError);
    EXPECT_EQ(answer.status, 500);
    EXPECT_TRUE(answer.error);
    EXPECT_EQ(answer.body, "why");
    // No handler is set for this path, so the server itself answers with 404.
    EXPECT_EQ(get("/nowhere").status, 404);
}

TEST_F(WebTest, RedirectsAreFollowedFiveTimesAndOnlyWithinTheWeb) {
    // /jump/5 reaches /jump/0 after five redirects. /jump/6 would need a sixth and ends as a
    // connection error.
    EXPECT_EQ(get("/jump/5").outcome, Outcome::Success);
    EXPECT_EQ(get("/jump/6").outcome, Outcome::ConnectionError);
    WebAnswer file = get("/file");
    EXPECT_EQ(file.outcome, Outcome::ConnectionError);
    EXPECT_EQ(file.body, "");
    // /echo would have answered a repeated post with success, so the ProtocolError shows that the
    // post was not sent on.
    WebAnswer post = wait(
        web->send({.method = WebRequest::Method::Post, .url = address("/moved"), .body = "x"}));
    EXPECT_EQ(post.outcome, Outcome::ProtocolError);
}

TEST_F(WebTest, AnAnswerThatIsTooLargeIsGivenUp) {
    // "grüße" has five letters but seven bytes, since ü and ß take two each. A limit of 6 is
    // therefore too small, and 7 just fits, so the limit itself is still allowed.
    WebAnswer answer = wait(web->send({.url = address("/"), .maxAnswerSize = 6}));
    EXPECT_EQ(answer.outcome, Outcome::DataError);
    EXPECT_EQ(answer.body, "");
    EXPECT_EQ(wait(web->send({.url = address("/"), .maxAnswerSize = 7})).outcome, Outcome::Success);
}

TEST_F(WebTest, WhatCannotBeSentStillEnds) {
    for (const WebRequest& request :
         {WebRequest{.url = ""}, WebRequest{.url = "http://"},
          WebRequest{.url = "file:///etc/passwd"},
          WebRequest{.url = "http:///" + address("/").substr(7)},
          WebRequest{.url = "http://127.0.0.1:1/"}, WebRequest{.url = address("/\r\nX: y")},
          WebRequest{.url = address("/"), .headers = {{"X", "a\r\nY: b"}}}}) {
        WebAnswer answer = wait(web->send(request));
        EXPECT_EQ(answer.outcome, Outcome::ConnectionError) << request.url;
        EXPECT_TRUE(answer.error) << request.url;
        EXPECT_EQ(answer.body, "") << request.url;
    }
}

// The openssl tool answers here with a certificate that nobody vouches for.
TEST_F(WebTest, AServerWithoutATrustedCertificateIsRefused) {
    std::string folder = testing::TempDir();
    // The shell prints its process number and exec then turns that same process into the server,
    // so the number is the right one for kill(). Port 0 lets the system choose, and the tool's
    // ACCEPT line tells which port it became.
    std::string command =
        "cd '" + folder +
        "' && openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -keyout key.pem "
        "-out certificate.pem 2>/dev/null && echo $$ && "
        "exec openssl s_server -accept 127.0.0.1:0 -www -key key.pem -cert certificate.pem 2>&1";
    FILE* tool = popen(command.c_str(), "r");
    ASSERT_TRUE(tool);
    int process = 0;
    int tlsPort = 0;
    char line[200];
    // Reading stops at the port, because the server keeps running and a further fgets could block.
    // If the tool ends early, the loop ends too and the port stays 0.
    while (tlsPort == 0 && fgets(line, sizeof line, tool)) {
        if (process == 0) {
            process = std::atoi(line);
        }
        std::sscanf(line, "ACCEPT 127.0.0.1:%d", &tlsPort);
    }
    ASSERT_GT(tlsPort, 0);

    // The host is the name in the certificate, so what remains to be refused is that it is signed
    // by itself.
    WebAnswer answer =
        wait(web->send({.url = "https://localhost:" + std::to_string(tlsPort) + "/"}));
    EXPECT_EQ(answer.outcome, Outcome::ConnectionError);
    EXPECT_THAT(answer.error.value_or(""), testing::HasSubstr("certificate"));
    EXPECT_EQ(answer.body, "");
    // pclose() waits for the process to end, so the server has to be told to stop first.
    kill(process, SIGTERM);
    pclose(tool);
}

TEST_F(WebTest, ASilentServerEndsWithTheTimeLimit) {
    int silent = socket(AF_INET, SOCK_STREAM, 0);
    // The port stays zero, so bind() picks a free one and getsockname() below reads it back.
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    ASSERT_EQ(bind(silent, reinterpret_cast<sockaddr*>(&place), size), 0);
    // Nobody calls accept(), yet the system completes the connection for a listening socket. The
    // client thus gets connected and then hears nothing, which only its time limit can end.
    ASSERT_EQ(listen(silent, 1), 0);
    getsockname(silent, reinterpret_cast<sockaddr*>(&place), &size);
    std::string url = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));

    WebAnswer answer = wait(web->send({.url = url, .timeout = 1}));
    EXPECT_EQ(answer.outcome, Outcome::ConnectionError);

    // A client that goes leaves nobody waiting for ever.
    Task<WebAnswer> open = web->send({.url = url});
    // The second request has no short limit; it is the end of the client that must end the task,
    // without another step.
    web = nullptr;
    EXPECT_FALSE(open.isRunning());
    close(silent);
}

TEST_F(WebTest, PicturesAreDownloadedAndDecoded) {
    std::string path = testing::TempDir() + "web_test.png";
    writePng(Image(3, 2), path);
    // The handler keeps the bytes themselves, so the file can be removed before the picture is
    // asked for.
    server.Get("/picture", [file = DiskFiles().read(path).value()](const httplib::Request&,
                                                                   httplib::Response& answer) {
        answer.set_content(file, "image/png");
    });
    std::filesystem::remove(path);
    platform().web = web;

    std::shared_ptr<const Image> picture = wait(downloadImage(address("/picture")));
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->width, 3);

    LogCapture log;
    // This request succeeds but brings text instead of a picture, while the next one fails with
    // 404. Both give null.
    EXPECT_FALSE(wait(downloadImage(address("/"))));
    EXPECT_FALSE(wait(downloadImage(address("/nowhere"))));
    EXPECT_TRUE(log.has("404"));

    auto scripted = std::make_shared<ScriptedWeb>();
    platform().web = scripted;
    downloadImage("https://farm.test/");
    // The scripted client keeps its requests, which shows that a download sets a time limit of its
    // own.
    EXPECT_GT(scripted->requests.back().timeout, 0);
}

} // namespace
