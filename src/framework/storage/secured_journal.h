#pragma once

#include "framework/fwd.h"

#include <memory>
#include <string>
#include <vector>

namespace framework {

// Texts that come one after another and are kept together in an encrypted file, which only grows at its
// end: one more costs the same however many there are. SecuredKeyValue::journal makes one.
class SecuredJournal {
public:
    SecuredJournal(std::string path, std::string password);

    // All texts in their order. What is damaged is left out, and the file kept aside.
    std::vector<std::string> read() const;
    // Another thread encrypts and writes it. What the disk doesn't take is tried again with the next one.
    void add(std::string text);
    void clear();

private:
    struct File;
    std::shared_ptr<File> file_; // shared with the threads that write it
};

} // namespace framework
