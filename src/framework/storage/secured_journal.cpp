/*
 * Keeps encrypted texts in a file that is only appended to. Adding puts the text in a queue in
 * memory, and a pool job encrypts whatever is queued and appends it in one go; reading splits the
 * file into lines and decrypts each by itself. The state is shared with the pool jobs under two
 * locks, and where both are needed `writing` is taken before `adding`.
 */
#include "framework/storage/secured_journal.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/storage/crypto.h"

#include <algorithm>
#include <mutex>
#include <string_view>

namespace framework {

// Each text is a line of its own, and begins with the line's end: so half a line that a sudden end left
// spoils none but itself.
struct SecuredJournal::File {
    std::shared_ptr<Files> files;
    std::string path;
    std::string password;

    std::mutex writing; // the file
    std::mutex adding;  // to `waiting`, which never takes longer than that
    std::vector<std::string> waiting;

    void write() {
        // Held from taking the texts to appending them, so that two pool jobs can't put them into
        // the file in the wrong order.
        std::lock_guard lock(writing);
        std::vector<std::string> taken;
        {
            std::lock_guard lockWaiting(adding);
            // One job may take the texts of several calls of `add`; the jobs after it then find
            // nothing and return.
            taken.swap(waiting);
        }
        if (taken.empty()) {
            return;
        }
        try {
            std::string lines;
            for (const std::string& text : taken) {
                lines += "\n" + Crypto::encode(text, password);
            }
            files->append(path, lines);
        } catch (const std::exception& failure) {
            logError(std::string("A journal can't be written: ") + failure.what());
            std::lock_guard lockWaiting(adding);
            // Back to the front, before what was added meanwhile: if a and b failed while c came
            // in, the queue is a, b, c.
            waiting.insert(waiting.begin(), taken.begin(), taken.end());
        }
    }
};

SecuredJournal::SecuredJournal(std::string path, std::string password)
    : file_(std::make_shared<File>()) {
    file_->files = platform().files;
    file_->path = std::move(path);
    file_->password = std::move(password);
}

std::vector<std::string> SecuredJournal::read() const {
    std::vector<std::string> texts;
    try {
        std::string content = file_->files->read(file_->path).value_or("");
        bool isDamaged = false;
        for (std::string_view rest = content; !rest.empty();) {
            std::string_view line = rest.substr(0, rest.find('\n'));
            // The last line has no line end after it, so its size plus one would go past the end:
            // for "ab" that is 3 with only 2 left.
            rest.remove_prefix(std::min(line.size() + 1, rest.size()));
            if (line.empty()) {
                continue;
            }
            if (OptionalText text = Crypto::decode(line, file_->password)) {
                texts.push_back(std::move(*text));
            } else {
                isDamaged = true;
            }
        }
        if (isDamaged) {
            logError("Part of a journal can't be read: " + file_->path);
            file_->files->write(file_->path + ".unread", content);
        }
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    return texts;
}

void SecuredJournal::add(std::string text) {
    {
        std::lock_guard lock(file_->adding);
        file_->waiting.push_back(std::move(text));
    }
    // The job holds the shared state and not `this`, so the journal object may be gone before it
    // runs.
    runOnPool([file = file_] { file->write(); });
}

void SecuredJournal::clear() {
    // Waits for an append under way, which could otherwise bring the file back after its removal.
    std::lock_guard lock(file_->writing);
    try {
        std::lock_guard lockWaiting(file_->adding);
        file_->waiting.clear();
        file_->files->remove(file_->path);
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
}

} // namespace framework
