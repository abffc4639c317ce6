#pragma once

#include "backend/database.h"

#include <string>

namespace backend {

// Opens the players' file. One that is missing, empty or damaged is replaced by its copy, and what was
// there stays beside it under names ending in ".damaged". A file that only can't be read is an error.
Database openKeptFile(const std::string& path);

// Makes the copy, as the file is now, once it proves to be whole. May run on another thread, with the
// file in use.
void copyKeptFile(const std::string& path);

} // namespace backend
