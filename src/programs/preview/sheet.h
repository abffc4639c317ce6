#pragma once

#include <string>
#include <vector>

enum class LayoutKind {
    PopUp,
    Scene,
    Part, // of others
};

struct LayoutContent {
    LayoutKind kind = LayoutKind::Part;
    std::vector<std::string> states; // of its looks
};
LayoutContent examine(const std::string& layout);

// Writes a picture of every layout into the folder. Scenes and pop-ups come in all their looks, as
// wide and narrow screens show them, and in the language with the longest texts. `sheet.png` has all
// of them. Each is made by this program in a process of its own: like a fresh start, and one that
// fails doesn't spoil the others.
void makeSheet(const std::string& program, const std::string& folder);
