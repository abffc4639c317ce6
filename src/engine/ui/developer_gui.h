#pragma once

#include "engine/values/colour.h"
#include "engine/values/text.h"
#include "engine/values/vector.h"

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class DrawList;

// Buttons, fields and lists for testers, over whatever the game shows. They aren't kept anywhere: whoever
// wants them says them anew in each frame, and hears at once what was done to them:
//
//     developerGui().draw([&] {
//         developerGui().window("Tools", {10, 10}, {400, 600}, [&] {
//             if (developerGui().button("Add a day")) {
//                 ...
//             }
//         });
//     });
//
// Places count in pixels from the screen's upper left corner. What lies under a window isn't touched by
// the press that hits it. Texts behind "##" tell controls of one name apart, and aren't shown.
class DeveloperGui {
public:
    // In each frame, perhaps by several. Everything else belongs into `content`.
    void draw(const std::function<void()>& content);
    void window(const std::string& title, Vec2 place, Vec2 size,
                const std::function<void()>& content);
    // With nothing around it.
    bool floatingButton(const std::string& label, Vec2 place, Vec2 size);
    void floatingText(const std::string& text, Vec2 place, float size, Colour colour);
    // Fills what is left of the window, and follows the finger.
    void scrollView(const std::function<void()>& content);

    bool button(const std::string& label, Vec2 size = {}); // as large as its text by itself
    void label(const std::string& text);
    void largeLabel(const std::string& text);
    void header(const std::string& text);
    void warning(const std::string& text);
    bool toggle(const std::string& label, bool value);
    // A text that is no number leaves the old one.
    int intField(const std::string& name, int oldValue);
    float floatField(const std::string& name, float oldValue);
    std::string textField(const std::string& name, std::string oldValue);
    std::string textArea(std::string oldValue);
    // Options like "fruit/apple" are found by way of "fruit". Answers the last pick once there was one,
    // whatever index it is given; until then that index, which may lie outside. `onValueChanged` hears of
    // picks that change something.
    int dropdown(const std::string& label, int selected, const std::vector<std::string>& options,
                 const std::function<void(int picked)>& onValueChanged = {});
    // For names that are put together like "fruit-apple-red": a `multilist` finds them word by word. "==="
    // stands for none of them, and picking it changes nothing.
    void dropdownFormatted(const std::string& name, const OptionalText& currentValue,
                           const std::vector<std::string>& items,
                           const std::function<void(const std::string& picked)>& onValueChanged,
                           bool multilist = true);
    // Stays until somebody has pressed `ok`. Only the last one is shown.
    void displayDialog(const std::string& title, const std::string& msg, const std::string& ok);

    // Nothing below is touched as long as this is said in each frame.
    void takeAllTouches() { takesAll_ = true; }
    bool takesTouches() const;

    // Where a control with that text was drawn last, for tests: pixels from the lower left corner.
    std::optional<Vec2> placeOf(const std::string& text) const;

    // Adds what was said in this frame to the picture.
    void addTo(DrawList& picture) const;

private:
    struct Dropdown {
        std::optional<int> pick;
        int before = -1;              // as it was opened
        std::vector<std::string> way; // what was opened, column by column
    };
    struct Dialog {
        std::string title;
        std::string msg;
        std::string ok;
    };

    bool isShown() const;
    void begin();
    static void followFinger();
    void remember(const std::string& text);
    bool drawOptions(Dropdown& dropdown, const std::vector<std::string>& options);
    void drawDialog();

    std::int64_t drawnIn_ = -2;
    bool takesAll_ = false;
    std::map<std::string, Vec2> places_;
    std::map<std::string, Dropdown> dropdowns_;
    std::optional<Dialog> dialog_;
};

DeveloperGui& developerGui();

} // namespace engine
