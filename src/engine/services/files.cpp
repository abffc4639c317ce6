#include "engine/services/files.h"

#include <algorithm>
#include <cerrno>
#include <system_error>
#include <utility>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace {

[[noreturn]] void fail(int code, const std::string& path) {
    throw std::system_error(code, std::generic_category(), path);
}

void check(bool succeeded, const std::string& path) {
    if (!succeeded) {
        fail(errno, path);
    }
}

std::string parentOf(const std::string& path) {
    std::size_t slash = path.find_last_of('/');
    return slash == std::string::npos ? "." : path.substr(0, slash + 1);
}

class OpenFile {
public:
    OpenFile(const std::string& path, int flags)
        : path_(path), descriptor_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~OpenFile() {
        if (descriptor_ >= 0) {
            ::close(descriptor_);
        }
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    bool isOpen() const { return descriptor_ >= 0; }
    int operator*() const { return descriptor_; }
    void sync() { check(fsync(descriptor_) == 0, path_); }
    void close() { check(::close(std::exchange(descriptor_, -1)) == 0, path_); }

private:
    std::string path_;
    int descriptor_;
};

} // namespace

void replaceFile(Files& files, const std::string& path, std::string_view content) {
    std::string written = path + ".new";
    files.write(written, content);
    files.rename(written, path);
    files.syncFolder(path);
}

OptionalText DiskFiles::read(const std::string& path) {
    OpenFile file(path, O_RDONLY);
    if (!file.isOpen() && errno == ENOENT) {
        return std::nullopt;
    }
    check(file.isOpen(), path);
    std::string content;
    struct stat about {};
    if (fstat(*file, &about) == 0) {
        content.reserve(static_cast<std::size_t>(about.st_size)); // it may still be growing
    }
    char part[16384];
    while (ssize_t count = ::read(*file, part, sizeof part)) {
        if (count > 0) {
            content.append(part, static_cast<std::size_t>(count));
        } else {
            check(errno == EINTR, path);
        }
    }
    return content;
}

void DiskFiles::write(const std::string& path, std::string_view content) {
    writeTo(path, O_TRUNC, content);
}

void DiskFiles::append(const std::string& path, std::string_view content) {
    bool isNew = !exists(path);
    writeTo(path, O_APPEND, content);
    if (isNew) {
        syncFolder(path);
    }
}

void DiskFiles::writeTo(const std::string& path, int way, std::string_view content) const {
    OpenFile file(path, O_WRONLY | O_CREAT | way);
    check(file.isOpen(), path);
    check(fchmod(*file, 0600) == 0,
          path); // it may have been there, open to others
    while (!content.empty()) {
        ssize_t count = ::write(*file, content.data(), content.size());
        check(count > 0 || errno == EINTR, path);
        content.remove_prefix(static_cast<std::size_t>(std::max<ssize_t>(count, 0)));
    }
    if (waits_ == Waits::ForDisk) {
        file.sync();
    }
    file.close();
}

void DiskFiles::rename(const std::string& from, const std::string& to) {
    check(::rename(from.c_str(), to.c_str()) == 0, from);
}

void DiskFiles::syncFolder(const std::string& path) {
    OpenFile folder(parentOf(path), O_RDONLY | O_DIRECTORY);
    check(folder.isOpen(), path);
    folder.sync();
}

void DiskFiles::remove(const std::string& path) {
    check(::unlink(path.c_str()) == 0 || errno == ENOENT, path);
}

bool DiskFiles::exists(const std::string& path) {
    struct stat found;
    return stat(path.c_str(), &found) == 0;
}

bool DiskFiles::isFolder(const std::string& path) {
    struct stat found;
    return stat(path.c_str(), &found) == 0 && S_ISDIR(found.st_mode);
}

void DiskFiles::createFolder(const std::string& path) {
    check(mkdir(path.c_str(), 0700) == 0, path);
}

MemoryFiles& MemoryFiles::operator=(const MemoryFiles& other) {
    if (this != &other) {
        std::scoped_lock lock(mutex_, other.mutex_);
        entries_ = other.entries_;
        changesLeft_ = other.changesLeft_;
    }
    return *this;
}

bool MemoryFiles::nextChangeFails() {
    return changesLeft_ == 0 || (changesLeft_ > 0 && changesLeft_-- == 0);
}

void MemoryFiles::change(const std::string& path) {
    if (nextChangeFails()) {
        fail(EIO, path);
    }
}

OptionalText MemoryFiles::read(const std::string& path) {
    std::lock_guard lock(mutex_);
    auto found = entries_.find(path);
    return found == entries_.end() ? std::nullopt : found->second;
}

void MemoryFiles::write(const std::string& path, std::string_view content) {
    std::lock_guard lock(mutex_);
    if (nextChangeFails()) {
        entries_[path] = std::string(content.substr(0, content.size() / 2));
        fail(EIO, path);
    }
    entries_[path] = std::string(content);
}

void MemoryFiles::append(const std::string& path, std::string_view content) {
    std::lock_guard lock(mutex_);
    OptionalText& file = entries_[path];
    if (!file) {
        file.emplace();
    }
    if (nextChangeFails()) {
        file->append(content.substr(0, content.size() / 2));
        fail(EIO, path);
    }
    file->append(content);
}

void MemoryFiles::rename(const std::string& from, const std::string& to) {
    std::lock_guard lock(mutex_);
    change(from);
    auto found = entries_.find(from);
    if (found == entries_.end()) {
        fail(ENOENT, from);
    }
    OptionalText content = std::move(found->second);
    entries_.erase(found);
    entries_[to] = std::move(content);
}

void MemoryFiles::syncFolder(const std::string& path) {
    std::lock_guard lock(mutex_);
    change(path);
}

void MemoryFiles::remove(const std::string& path) {
    std::lock_guard lock(mutex_);
    change(path);
    entries_.erase(path);
}

bool MemoryFiles::exists(const std::string& path) {
    std::lock_guard lock(mutex_);
    return entries_.contains(path);
}

bool MemoryFiles::isFolder(const std::string& path) {
    std::lock_guard lock(mutex_);
    auto found = entries_.find(path);
    return found != entries_.end() && !found->second;
}

void MemoryFiles::createFolder(const std::string& path) {
    std::lock_guard lock(mutex_);
    change(path);
    if (!entries_.emplace(path, std::nullopt).second) {
        fail(EEXIST, path);
    }
}

} // namespace engine
