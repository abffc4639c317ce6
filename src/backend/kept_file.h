#pragma once

#include "backend/database.h"

#include <cstdint>
#include <string>

namespace backend {

// A gigabyte. Whatever strangers send, the disk keeps room for others. Beyond that nothing is taken, as on a
// full disk, and the devices keep what they have until the file is opened again, which makes room.
constexpr std::int64_t MostPages = 262'144;

// Opens the players' file. One that is missing, empty or damaged is replaced by its copy, and what was
// there stays beside it under names ending in ".damaged". A file that only can't be read is an error.
Database openKeptFile(const std::string& path, std::int64_t mostPages = MostPages);

// For whoever comes while a server may have it open: nothing of it is replaced or forgotten. One that is damaged
// is an error, and waits for the server's next start.
Database joinKeptFile(const std::string& path);

// Makes the copy, as the file is now, once it proves to be whole. May run on another thread, with the
// file in use.
void copyKeptFile(const std::string& path);

} // namespace backend
