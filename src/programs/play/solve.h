#pragma once

#include <string>

struct SolveOptions {
    std::string level; // the number of a shipped one, or a file
    int runs = 100;
    int seed = 1;
    bool printsResults = false; // of every run, as JSON
};

// Lets the solver play a level, and tells how hard it is. In a terminal the first game is shown move
// by move. Throws when there is no such level.
void solve(const SolveOptions& options);
