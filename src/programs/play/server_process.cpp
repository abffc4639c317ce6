#include "programs/play/server_process.h"

#include "engine/values/log.h"

#include <chrono>
#include <cstring>
#include <filesystem>

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

// A busy computer takes its time, and whoever doesn't wait plays without a server. One that can't start ends at
// once.
constexpr std::chrono::seconds Patience(10);

// Starts the program `server` beside this one. Answers the number of its process, or -1.
int startServer(std::vector<std::string> words, const posix_spawn_file_actions_t* actions) {
    std::error_code failure;
    std::string program =
        std::filesystem::read_symlink("/proc/self/exe", failure).replace_filename("server");
    std::vector<char*> pointers{program.data()};
    for (std::string& word : words) {
        pointers.push_back(word.data());
    }
    pointers.push_back(nullptr);
    // In a group of its own: whoever ends the game from its terminal would end the server at once, before
    // it has heard the last.
    posix_spawnattr_t ownGroup;
    posix_spawnattr_init(&ownGroup);
    posix_spawnattr_setflags(&ownGroup, POSIX_SPAWN_SETPGROUP);
    int process = -1;
    int result =
        posix_spawn(&process, program.c_str(), actions, &ownGroup, pointers.data(), environ);
    posix_spawnattr_destroy(&ownGroup);
    if (result != 0) {
        engine::logError("No server: " + program + ": " + std::strerror(result));
        return -1;
    }
    return process;
}

} // namespace

ServerProcess::ServerProcess(const std::string& dataFolder) {
    // Nobody else may inherit these, or the server would outlive the game.
    int input[2];
    int output[2];
    if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0) {
        engine::logError(std::string("No server: ") + std::strerror(errno));
        return;
    }
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, input[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&actions, output[1], STDOUT_FILENO);

    process_ = startServer({"--one-player", "--data", dataFolder}, &actions);
    posix_spawn_file_actions_destroy(&actions);
    close(input[0]);
    close(output[1]);
    input_ = input[1];
    output_ = output[0];
}

ServerProcess::~ServerProcess() {
    close(input_);
    close(output_);
    if (process_ > 0) {
        waitpid(process_, nullptr, 0);
    }
}

engine::OptionalText ServerProcess::address() {
    auto end = std::chrono::steady_clock::now() + Patience;
    std::string line;
    while (process_ > 0) {
        auto left = std::chrono::duration_cast<std::chrono::milliseconds>(
            end - std::chrono::steady_clock::now());
        pollfd waiting{.fd = output_, .events = POLLIN, .revents = 0};
        char letter = 0;
        if (left.count() <= 0 || poll(&waiting, 1, static_cast<int>(left.count())) <= 0 ||
            read(output_, &letter, 1) != 1) {
            break;
        }
        if (letter == '\n') {
            return line;
        }
        line += letter;
    }
    engine::logError("The game's server doesn't answer");
    return std::nullopt;
}

engine::Task<bool> runServer(std::vector<std::string> words) {
    int process = startServer(std::move(words), nullptr);
    int status = -1;
    while (process > 0 && waitpid(process, &status, WNOHANG) == 0) {
        co_await engine::nextFrame();
    }
    co_return status == 0;
}
