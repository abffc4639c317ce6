/*
 * Draws dropdowns whose options, split at slashes, open as columns of groups. dropdown() shows the
 * button and opens the popup; drawOptions() rebuilds the tree of options in each frame and follows
 * the way of pressed groups through it. Between frames only the Dropdown entry remembers that way,
 * the pick and what was selected on opening. dropdownFormatted() puts an entry for no choice in
 * front and works with texts instead of numbers.
 */
#include "engine/ui/developer_gui.h"
#include "engine/values/log.h"
#include "engine/values/text.h"

#include <imgui/imgui.h>

#include <algorithm>
#include <string_view>

namespace engine {

namespace {

// Options whose names begin alike lie behind one button.
struct Node {
    std::string name;
    int option = -1; // that ends here
    std::vector<Node> children{};

    Node* find(std::string_view child) {
        auto found = std::ranges::find(children, child, &Node::name);
        return found == children.end() ? nullptr : &*found;
    }
};

// "a/b" and "a/c" become one node "a" with the children "b" and "c", which carry the options 0 and
// 1. Of equal options the last one's number stays.
Node treeOf(const std::vector<std::string>& options) {
    Node root;
    for (std::size_t i = 0; i < options.size(); ++i) {
        Node* node = &root;
        // With <= an empty option still gets a node, and "a/" ends in one with an empty name.
        for (std::size_t from = 0; from <= options[i].size();) {
            std::size_t to = std::min(options[i].find('/', from), options[i].size());
            std::string part = options[i].substr(from, to - from);
            Node* next = node->find(part);
            // Adding a child may move its siblings in memory, but only the pointer to the new one
            // is kept.
            node = next ? next : &node->children.emplace_back(Node{part});
            from = to + 1;
        }
        node->option = static_cast<int>(i);
    }
    return root;
}

} // namespace

int DeveloperGui::dropdown(const std::string& label, int selected,
                           const std::vector<std::string>& options,
                           const std::function<void(int picked)>& onValueChanged) {
    // The state belongs to the label together with all options, so a changed list starts afresh.
    std::string id = label;
    for (const std::string& option : options) {
        id += "//" + option;
    }
    Dropdown& dropdown = dropdowns_[id];
    bool isThere = selected >= 0 && selected < static_cast<int>(options.size());
    ImGui::AlignTextToFramePadding();
    ImGui::TextUnformatted(label.c_str());
    ImGui::SameLine();
    ImGui::PushID(id.c_str());
    if (ImGui::Button(isThere ? options[static_cast<std::size_t>(selected)].c_str()
                              : "--Not Selected--")) {
        dropdown.before = selected;
        dropdown.way.clear();
        ImGui::OpenPopup("options");
    }
    // This notes the place of the item drawn last, so it has to come before the popup draws
    // others.
    remember(label);
    bool isOpen = ImGui::BeginPopup("options");
    bool isPicked = false;
    if (isOpen) {
        isPicked = drawOptions(dropdown, options);
        ImGui::EndPopup();
    }
    ImGui::PopID();
    // Picking what was selected on opening closes the popup without a call.
    if (isPicked && dropdown.pick != dropdown.before && onValueChanged) {
        onValueChanged(*dropdown.pick);
    }
    // While the popup is open without a pick the caller's selection stands; otherwise a pick kept
    // from before goes ahead of it.
    return isOpen && !isPicked ? selected : dropdown.pick.value_or(selected);
}

// In columns: each press on a group opens the next one beside it.
bool DeveloperGui::drawOptions(Dropdown& dropdown, const std::vector<std::string>& options) {
    bool isPicked = false;
    if (button("X")) {
        ImGui::CloseCurrentPopup();
    }
    ImGui::SameLine();
    Node root = treeOf(options);
    Node* column = &root;
    for (std::size_t depth = 0; column; ++depth) {
        ImGui::BeginGroup();
        ImGui::PushID(static_cast<int>(depth)); // the same word may stand in several
        for (const Node& node : column->children) {
            if (!button(node.name)) {
                continue;
            }
            if (node.option >= 0) {
                dropdown.pick = node.option;
                isPicked = true;
                ImGui::CloseCurrentPopup();
            } else {
                // Groups opened further right are dropped: with the way {a, b}, pressing c in the
                // first column leaves {c}.
                dropdown.way.resize(depth);
                dropdown.way.push_back(node.name);
            }
        }
        ImGui::PopID();
        ImGui::EndGroup();
        ImGui::SameLine();
        // The columns end where the way does, or at a group that the options no longer contain.
        column = depth < dropdown.way.size() ? column->find(dropdown.way[depth]) : nullptr;
    }
    followFinger();
    return isPicked;
}

void DeveloperGui::dropdownFormatted(
    const std::string& name, const OptionalText& currentValue,
    const std::vector<std::string>& items,
    const std::function<void(const std::string& picked)>& onValueChanged, bool multilist) {
    std::vector<std::string> options{"==="};
    options.insert(options.end(), items.begin(), items.end());
    // A value that isn't among the items shows the first entry, "===".
    auto current = std::ranges::find(options, currentValue);
    std::vector<std::string> shown = options;
    for (std::string& option : shown) {
        if (multilist) {
            // "a-b" is shown as b within the group a. Only the shown copy changes; both lists keep
            // the same order, so the number picked still finds the original text.
            replaceAll(option, "-", "/");
        }
    }
    int selected = current == options.end() ? 0 : static_cast<int>(current - options.begin());
    dropdown(name, selected, shown, [&](int picked) {
        // The first entry is no item, so picking it reports nothing.
        if (picked > 0) {
            onValueChanged(options[static_cast<std::size_t>(picked)]);
        }
    });
}

} // namespace engine
