/*
 * Runs Dear ImGui on the engine's own input and drawing. The first draw() of a frame calls
 * begin(), which closes the frame before, renews the library if the text size has changed, passes
 * on the input and opens a new frame; further calls add to that one. addTo() then renders it and
 * copies its triangles into the engine's draw list. Widgets also note where they were drawn, so
 * that placeOf() can find them by their text. Places handed to ImGui count from the top, those
 * noted from the bottom.
 */
#include "engine/ui/developer_gui.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/image.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/frame/clock.h"
#include "engine/input/input.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "engine/values/text.h"

#include <fmt/format.h>
#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>
#include <imgui/imgui_stdlib.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <memory>

namespace engine {

namespace {

constexpr const char* fontFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
constexpr float textSize = 0.02f; // of the screen's height

ProcessValue<DeveloperGui> gui;

// What the library keeps between frames.
struct Library {
    explicit Library(float size) : size(size), context(ImGui::CreateContext()) {
        ImGuiIO& io = ImGui::GetIO();
        io.IniFilename = nullptr; // it would write files
        io.LogFilename = nullptr;
        for (EditKey key : {EditKey::Backspace, EditKey::Delete, EditKey::Left, EditKey::Right,
                            EditKey::Home, EditKey::End, EditKey::Enter}) {
            // KeyMap says which place in KeysDown belongs to a key. Mapping each to its own number
            // lets takeInput() use codeOf() for that place.
            io.KeyMap[codeOf(key)] = codeOf(key);
        }
        // Without the file no font is added, and ImGui falls back on its built-in one when the
        // texture is asked for.
        if (std::filesystem::exists(fontFile)) {
            io.Fonts->AddFontFromFileTTF(fontFile, size);
        }
        ImGui::GetStyle().FramePadding = {size / 2, size / 2}; // for fingers
        unsigned char* pixels = nullptr;
        Image image;
        io.Fonts->GetTexDataAsRGBA32(&pixels, &image.width, &image.height);
        // Four bytes for each pixel. The pixels belong to ImGui's atlas, so they are copied rather
        // than freed.
        image.pixels.assign(pixels, pixels + image.width * image.height * 4);
        letters = std::make_unique<Texture>(image.width, image.height);
        letters->put(image, 0, 0);
    }
    ~Library() { ImGui::DestroyContext(context); }

    static int codeOf(EditKey key) {
        switch (key) {
        case EditKey::Backspace:
            return ImGuiKey_Backspace;
        case EditKey::Delete:
            return ImGuiKey_Delete;
        case EditKey::Left:
            return ImGuiKey_LeftArrow;
        case EditKey::Right:
            return ImGuiKey_RightArrow;
        case EditKey::Home:
            return ImGuiKey_Home;
        case EditKey::End:
            return ImGuiKey_End;
        case EditKey::Enter:
            return ImGuiKey_Enter;
        }
        return ImGuiKey_Escape;
    }

    float size; // of its texts
    ImGuiContext* context;
    std::unique_ptr<Texture> letters;
};
ProcessValue<std::unique_ptr<Library>> library;

void takeInput() {
    ImGuiIO& io = ImGui::GetIO();
    const Input& from = input();
    Vec2 finger = from.mousePosition();
    bool isDown = from.mouseButton().held;
    // The first touch goes before the mouse. A touch that has ended still gives its place but
    // counts as up, so the release happens where the finger left.
    if (!from.touches().empty()) {
        const Touch& touch = from.touches().front();
        finger = touch.position;
        isDown = touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled;
    }
    io.DisplaySize = {screen().size.x, screen().size.y};
    io.DeltaTime = std::max(gameClock().frameTime(), 0.001f); // it refuses frames without time
    // Input counts from the bottom and ImGui from the top: at a height of 1080, 1000 becomes 80.
    io.MousePos = {finger.x, screen().size.y - finger.y};
    io.MouseDown[0] = isDown;
    io.MouseWheel = from.wheel();
    io.AddInputCharactersUTF8(from.typedText().c_str());
    // Keys not listed in this frame have to count as released.
    std::ranges::fill(io.KeysDown, false);
    for (EditKey key : from.editKeys()) {
        io.KeysDown[Library::codeOf(key)] = true;
    }
}

// A part of the list's corners, which the indices count from the first of them.
void addCall(DrawList& to, const ImDrawList& list, const ImDrawCmd& call) {
    const ImDrawIdx* indices = list.IdxBuffer.Data + call.IdxOffset;
    auto [least, most] = std::minmax_element(indices, indices + call.ElemCount);
    // For an empty range both iterators point to its end, so this has to come before they are
    // read.
    if (call.ElemCount == 0) {
        return;
    }
    // The batch gets only the corners between the least and the greatest index: with indices from
    // 10 to 13, first is 10, count is 4, and they become 0 to 3.
    int first = *least;
    int count = *most - first + 1;
    DrawList::Batch batch = to.begin(*(*library)->letters, count, static_cast<int>(call.ElemCount));
    for (int i = 0; i < count; ++i) {
        // The indices of a call count from its VtxOffset, not from the start of the list's
        // corners.
        const ImDrawVert& corner = list.VtxBuffer[first + i + static_cast<int>(call.VtxOffset)];
        DrawVertex& made = batch.vertices[i];
        made.position = {corner.pos.x, corner.pos.y};
        made.texture = {corner.uv.x, corner.uv.y};
        // The packed colour is copied byte for byte, so both sides must have the same size and
        // order of channels.
        std::memcpy(&made.colour, &corner.col, sizeof(made.colour));
    }
    std::transform(indices, indices + call.ElemCount, batch.indices,
                   [first](ImDrawIdx index) { return index - first; });
    const ImVec4& seen = call.ClipRect;
    // ImGui's rectangle holds two corners, not a corner and a size.
    Clip clip({seen.x, seen.y, seen.z, seen.w}, {}, false, nullptr);
    to.finish(&clip);
}

} // namespace

DeveloperGui& developerGui() { return *gui; }

// The last frame counts too, so that the answer is also right before this frame's first draw().
bool DeveloperGui::isShown() const { return drawnIn_ >= gameClock().frameNumber() - 1; }

void DeveloperGui::draw(const std::function<void()>& content) {
    if (drawnIn_ != gameClock().frameNumber()) {
        begin();
    }
    attempt(content);
}

void DeveloperGui::begin() {
    drawnIn_ = gameClock().frameNumber();
    float size = std::round(screen().size.y * textSize);
    if (*library) {
        // If Render() has already ended the frame, this returns at once; otherwise NewFrame()
        // would meet one still open.
        ImGui::EndFrame(); // unless it was drawn
    }
    // The letters are drawn into the texture at one size, so another screen height needs a new
    // library. This also loses ImGui's own state, such as scroll positions.
    if (!*library || (*library)->size != size) {
        library->reset(); // there is one at a time
        *library = std::make_unique<Library>(size);
    }
    // Reset before drawDialog(), which asks for all touches again as long as a dialog is open.
    takesAll_ = false;
    places_.clear();
    takeInput();
    ImGui::NewFrame();
    drawDialog();
}

bool DeveloperGui::takesTouches() const {
    return isShown() && (takesAll_ || ImGui::GetIO().WantCaptureMouse);
}

void DeveloperGui::addTo(DrawList& picture) const {
    if (!isShown()) {
        return;
    }
    // This closes the frame, so nothing more can be drawn in it afterwards.
    ImGui::Render();
    const ImDrawData& data = *ImGui::GetDrawData();
    for (int i = 0; i < data.CmdListsCount; ++i) {
        for (const ImDrawCmd& call : data.CmdLists[i]->CmdBuffer) {
            addCall(picture, *data.CmdLists[i], call);
        }
    }
}

// Works on the item drawn last, so it must directly follow it. What comes after "##", which ImGui
// doesn't show, is cut off: "Save##2" is found as "Save". If a text is drawn twice, the later
// place stays.
void DeveloperGui::remember(const std::string& text) {
    ImVec2 from = ImGui::GetItemRectMin();
    ImVec2 to = ImGui::GetItemRectMax();
    places_[text.substr(0, text.find("##"))] = {(from.x + to.x) / 2,
                                                screen().size.y - (from.y + to.y) / 2};
}

std::optional<Vec2> DeveloperGui::placeOf(const std::string& text) const {
    auto found = places_.find(text);
    return found == places_.end() ? std::nullopt : std::optional(found->second);
}

void DeveloperGui::window(const std::string& title, Vec2 place, Vec2 size,
                          const std::function<void()>& content) {
    // Place and size apply to the next Begin() only, so they have to come before it.
    ImGui::SetNextWindowPos({place.x, place.y});
    ImGui::SetNextWindowSize({size.x, size.y});
    ImGui::Begin(title.c_str(), nullptr,
                 ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse);
    attempt(content);
    ImGui::End();
}

bool DeveloperGui::floatingButton(const std::string& label, Vec2 place, Vec2 size) {
    ImGui::SetNextWindowPos({place.x, place.y});
    // Begin() reads the padding, so it is pushed before. Without it the window is just as large as
    // its button.
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, {0, 0});
    // The suffix keeps this window apart from an ordinary one with the same title.
    ImGui::Begin((label + "##floating").c_str(), nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove |
                     ImGuiWindowFlags_AlwaysAutoResize);
    bool isPressed = ImGui::Button(label.c_str(), {size.x, size.y});
    remember(label);
    ImGui::End();
    ImGui::PopStyleVar();
    return isPressed;
}

bool DeveloperGui::button(const std::string& label, Vec2 size) {
    bool isPressed = ImGui::Button(label.c_str(), {size.x, size.y});
    remember(label);
    return isPressed;
}

void DeveloperGui::scrollView(const std::function<void()>& content) {
    ImGui::BeginChild("scroll");
    attempt(content);
    // It scrolls the current window, so it has to run before EndChild().
    followFinger();
    ImGui::EndChild();
}

// As on a phone. What the finger had come down on isn't meant then, unless it marks a text.
void DeveloperGui::followFinger() {
    const ImGuiIO& io = ImGui::GetIO();
    // The finger must have moved by the height of a letter, so trembling doesn't scroll, and must
    // have come down within this window.
    if (!io.WantTextInput && ImGui::IsMouseDragging(ImGuiMouseButton_Left, ImGui::GetFontSize()) &&
        ImGui::IsWindowHovered(ImGuiHoveredFlags_AllowWhenBlockedByActiveItem) &&
        ImGui::GetCurrentWindow()->InnerRect.Contains(io.MouseClickedPos[0])) {
        // A finger that moves up by 20 gives a delta of -20 and so scrolls 20 further down.
        ImGui::SetScrollY(ImGui::GetScrollY() - io.MouseDelta.y);
        ImGui::ClearActiveID();
    }
}

void DeveloperGui::floatingText(const std::string& text, Vec2 place, float size, Colour colour) {
    ImGui::GetForegroundDrawList()->AddText(
        ImGui::GetFont(), size, {place.x, place.y},
        ImGui::ColorConvertFloat4ToU32({colour.r, colour.g, colour.b, colour.a}), text.c_str());
    // Unlike in remember(), this is the text's upper left corner and not its middle.
    places_[text] = {place.x, screen().size.y - place.y};
}

void DeveloperGui::label(const std::string& text) {
    // Passed as an argument, so that a percent sign in the text isn't read as a format.
    ImGui::TextWrapped("%s", text.c_str());
    remember(text);
}

void DeveloperGui::largeLabel(const std::string& text) {
    ImGui::SetWindowFontScale(2);
    label(text);
    // The scale belongs to the window and would otherwise enlarge all that follows in it.
    ImGui::SetWindowFontScale(1);
}

void DeveloperGui::header(const std::string& text) {
    ImGui::Separator();
    label(text);
}

void DeveloperGui::warning(const std::string& text) {
    ImGui::PushStyleColor(ImGuiCol_Text, {1, 0.8f, 0.3f, 1});
    label(text);
    ImGui::PopStyleColor();
}

bool DeveloperGui::toggle(const std::string& label, bool value) {
    std::string state = value ? " (Activated)" : " (Deactivated)";
    // Checkbox() flips the local copy, so a press is already in what is returned.
    ImGui::Checkbox((label + state + "##" + label).c_str(), &value);
    remember(label);
    return value;
}

void DeveloperGui::displayDialog(const std::string& title, const std::string& msg,
                                 const std::string& ok) {
    // A dialog that is still open is replaced. The new one appears when the next frame begins.
    dialog_ = Dialog{title, msg, ok};
}

void DeveloperGui::drawDialog() {
    if (!dialog_) {
        return;
    }
    const Dialog dialog = *dialog_;
    Vec2 size = screen().size;
    takeAllTouches();
    ImGui::SetNextWindowFocus(); // above whatever else opens
    // The last argument puts the window's middle, not its corner, at the middle of the screen.
    ImGui::SetNextWindowPos({size.x / 2, size.y / 2}, ImGuiCond_Always, {0.5f, 0.5f});
    // A height of 0 fits the content. On 1920 by 1080 the dialog is 864 wide.
    ImGui::SetNextWindowSize({std::min(size.x, size.y) * 0.8f, 0});
    ImGui::Begin((dialog.title + "##dialog").c_str(), nullptr,
                 ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse);
    label(dialog.msg);
    if (button(dialog.ok)) {
        dialog_.reset();
    }
    ImGui::End();
}

std::string DeveloperGui::textField(const std::string& name, std::string oldValue) {
    if (!name.empty()) {
        ImGui::TextUnformatted((name + ":").c_str());
    }
    // The name makes up the field's identity, so fields in one window need different names.
    ImGui::InputText(("##" + name).c_str(), &oldValue);
    remember(name);
    return oldValue;
}

std::string DeveloperGui::textArea(std::string oldValue) {
    ImGui::InputTextMultiline("##area", &oldValue);
    return oldValue;
}

// Text that can't be read as a number, such as an emptied field, gives the old value back.
int DeveloperGui::intField(const std::string& name, int oldValue) {
    return parseNumber<int>(textField(name, std::to_string(oldValue))).value_or(oldValue);
}

float DeveloperGui::floatField(const std::string& name, float oldValue) {
    // This writes the shortest text that reads back as the same float, "0.1" rather than
    // "0.100000".
    return parseNumber<float>(textField(name, fmt::format("{}", oldValue))).value_or(oldValue);
}

} // namespace engine
