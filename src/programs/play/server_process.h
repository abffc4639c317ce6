#pragma once

#include "engine/frame/task.h"
#include "engine/values/text.h"

#include <string>
#include <vector>

// The game's own server, as a child of this process. It ends with it, also when the game is killed: its
// standard input closes then.
class ServerProcess {
public:
    // Starts the program `server` beside this one, which goes on meanwhile.
    explicit ServerProcess(const std::string& dataFolder);
    ~ServerProcess();
    ServerProcess(const ServerProcess&) = delete;
    ServerProcess& operator=(const ServerProcess&) = delete;

    // Waits until it listens, for as long as it takes to start on a busy computer. Nothing when it doesn't.
    engine::OptionalText address();

private:
    int input_ = -1; // ours; the child ends when it closes
    int output_ = -1;
    int process_ = -1;
};

// One of the commands of that program. Whether it has done it.
engine::Task<bool> runServer(std::vector<std::string> words);
