#pragma once

#include "backend/database.h"

namespace backend {

// Makes the tables, or brings those of an older server up to date. Throws for a file that a newer one
// has written.
void bringUpToDate(Database& database);

} // namespace backend
