#pragma once

#include <string>

namespace engine {

// Names each frame in the log that took as many milliseconds or more, and where its time went. 0 is none.
class FrameWatch {
public:
    explicit FrameWatch(int slow) : slow_(slow) {}

    void begin();
    void lap(const char* part);
    void end() const;

private:
    int slow_;
    double start_ = 0;
    double last_ = 0;
    double computed_ = 0;
    std::string parts_;
};

} // namespace engine
