/*
 * Checks how text is laid out and printed: shrinking to fit, growing the label, colour tags, line
 * breaks and typing into a field. Tests of size and typing work on widgets below the fixture's
 * root, while those of tags and breaks call TextLayout directly and read back its letters. An
 * input field is put together from a Widget, a BoxCollider, a Label and a TextInput, and it has to
 * be clicked before it takes typed text.
 */
#include "engine/ui/label.h"
#include "engine/ui/text_input.h"
#include "engine/ui/ui_test.h"

using namespace engine;

namespace {

class LabelTest : public UiTest {
public:
    // The font size is an upper bound: text that has no room at this size is printed smaller.
    Label& addLabel(const char* text, int width, int height, int fontSize) {
        Label& label = add<Label>(root, {}, width, height);
        label.setFontSize(fontSize);
        label.setText(text);
        return label;
    }
};

TEST_F(LabelTest, ATextShrinksUntilAllOfItFits) {
    Label& label = addLabel("Restore the old barn", 300, 40, 40);
    label.setMaxLines(1);
    EXPECT_LT(label.printedFontSize(), 40);
    EXPECT_GT(label.printedFontSize(), 20);
    EXPECT_LE(label.printedSize().x, 300);

    // A limit of 0 lines means no limit. Two lines of 40 fill the height of 80 exactly, so the
    // full size comes back.
    label.setHeight(80);
    label.setMaxLines(0);
    EXPECT_EQ(label.printedFontSize(), 40) << "two lines have room";
    EXPECT_EQ(label.printedSize().y, 80);

    label.setText("Unbreakableword");
    EXPECT_LE(label.printedSize().x, 300) << "a word is made smaller, not cut";
    // A height of just one font size shows that the word stayed on one line.
    EXPECT_EQ(label.printedSize().y, static_cast<float>(label.printedFontSize()));
}

TEST_F(LabelTest, AFrozenSizeStaysWhileATextIsTyped) {
    Label& label =
        addLabel("A long phrase that has to become smaller to fit into its bubble", 300, 80, 40);
    int size = label.printedFontSize();
    ASSERT_LT(size, 40);
    label.freezeFontSize(true);
    label.setOverflow(Overflow::Clamp);
    // This short text would fit at 40, as the end of the test shows, so only the freeze can keep
    // the smaller size.
    label.setText("A long");
    EXPECT_EQ(label.printedFontSize(), size);
    label.freezeFontSize(false);
    EXPECT_EQ(label.printedFontSize(), 40);
}

TEST_F(LabelTest, ALabelCanGrowWithItsText) {
    Label& label = addLabel("one", 300, 10, 30);
    label.setOverflow(Overflow::ResizeFreely);
    int width = label.width();
    // The label was created 10 high, but one line of size 30 needs 30. Two lines need 60 below.
    EXPECT_EQ(label.height(), 30);
    label.setText("one and two\nthree");
    EXPECT_GT(label.width(), width);
    EXPECT_EQ(label.height(), 60);

    label.setOverflow(Overflow::ResizeHeight);
    label.setWidth(100);
    // The width is now held at 100, so the text has to wrap. More than 60 means at least three
    // lines of 30.
    label.setText("one and two and three and four");
    EXPECT_EQ(label.width(), 100);
    EXPECT_GT(label.height(), 60);
}

TEST_F(LabelTest, TagsColourTheTextAndTakeNoRoom) {
    TextLayout layout;
    layout.arrange("[ff0000]a[-]b[00ff0080]c[x] [u]d[/u]", {});
    std::u32string letters;
    for (const TextLayout::Letter& letter : layout.letters()) {
        letters += letter.character;
    }
    // [x] is no tag, so its three characters are kept as letters. The known tags leave none
    // behind.
    EXPECT_EQ(letters, U"abc[x] d");
    EXPECT_EQ(layout.letters()[0].colour, Colour::fromBytes(255, 0, 0));
    // After [-] a letter has no colour of its own. A tag of eight digits carries alpha as well:
    // hex 80 is 128.
    EXPECT_EQ(layout.letters()[1].colour, std::nullopt);
    EXPECT_EQ(layout.letters()[2].colour, Colour::fromBytes(0, 255, 0, 128));
    EXPECT_TRUE(layout.letters().back().underlined);
}

std::vector<std::u32string> linesOf(const char* text, TextAlign align, float width) {
    TextLayout layout;
    layout.arrange(text, {.size = 34, .align = align}, width);
    std::vector<std::u32string> lines(static_cast<std::size_t>(layout.lineCount()));
    for (const TextLayout::Letter& letter : layout.letters()) {
        // Newlines are among the letters of a layout too, but the expected lines are written
        // without them.
        if (letter.character != '\n') {
            // Pens go down by the font size from line to line, so a pen at -34 belongs to index 1
            // and one at -68 to index 2.
            lines[static_cast<std::size_t>(-letter.pen.y / 34)] += letter.character;
        }
    }
    return lines;
}

TEST_F(LabelTest, LinesBreakBetweenWordsAndBetweenIdeographs) {
    struct Case {
        const char* text;
        float width;
        std::vector<std::u32string> lines;
    };
    // A space at a break stays at the end of the upper line, hence "ab cd ". Width 0 sets no
    // limit, so only the newlines break there, and two in a row leave an empty line.
    const Case cases[] = {
        {"ab cd ef", 90, {U"ab cd ", U"ef"}},
        {"ab cd !", 80, {U"ab ", U"cd !"}}, // nor does a mark, whatever stands before it
        {"ab\n\ncd", 0, {U"ab", U"", U"cd"}},
        {"天気天気。天", 100, {U"天気天", U"気。天"}}, // a full stop begins no line
        {"天気天「天」", 140, {U"天気天", U"「天」"}}, // and what opens a quotation ends none
        {"ab « cd", 75, {U"ab ", U"« cd"}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.text);
        EXPECT_EQ(linesOf(one.text, TextAlign::Left, one.width), one.lines);
    }
}

TEST_F(LabelTest, CentredLinesAreAboutAsLongAsEachOther) {
    struct Case {
        const char* text;
        float width;
        std::vector<std::u32string> lines;
    };
    // Equal length is not the only measure: the second case breaks after the sentence, and the
    // fifteen letters of the fourth are split ten to five, after a particle. In the last one the
    // newline holds, and the text behind it is divided just as in the first case.
    const Case cases[] = {
        {"one two three four five", 300, {U"one two three ", U"four five"}},
        {"Somebody lives in there. Tap the nest!",
         420,
         {U"Somebody lives in there. ", U"Tap the nest!"}},
        {"次のゲームが待っています！", 300, {U"次のゲームが", U"待っています！"}},
        {"動物みんなにごはんをあげよう！", 330, {U"動物みんなにごはんを", U"あげよう！"}},
        {"six\none two three four five", 300, {U"six", U"one two three ", U"four five"}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.text);
        EXPECT_EQ(linesOf(one.text, TextAlign::Center, one.width), one.lines);
    }
}

TEST_F(LabelTest, ASelectedFieldTakesWhatIsTyped) {
    Widget& field = add(root, {}, 400, 60);
    field.object().add<BoxCollider>();
    Label& label = add<Label>(field.object(), {}, 380, 50);
    TextInput& text = field.object().add<TextInput>();
    text.label = &label;
    text.maxLength = 6;
    step();
    input().type("lost");
    step();
    EXPECT_EQ(text.value(), "");

    click(field.object());
    input().type("Größe");
    // Backspace leaves "Größ", Home and Right put the cursor behind the G, and then x and y fill
    // the field to six letters, so z is dropped. Letters are counted, not bytes: "Gxyröß" has
    // eight bytes in UTF-8.
    input().edit(EditKey::Backspace);
    input().edit(EditKey::Home);
    input().edit(EditKey::Right);
    input().type("xyz");
    step();
    step();
    EXPECT_EQ(label.text(), "Gxyröß");

    // The field reaches only 200 to the right of the middle, so this click lands beside it and
    // ends the selection.
    click(pixelOf(root) + Vec2{500, 0});
    input().type("lost");
    step();
    EXPECT_EQ(text.value(), "Gxyröß");
}

TEST_F(LabelTest, AFieldThatIsHiddenWhileInUseLetsGo) {
    Widget& field = add(root, {}, 400, 60);
    field.object().add<BoxCollider>();
    TextInput& text = field.object().add<TextInput>();
    text.label = &add<Label>(field.object(), {}, 380, 50);
    step();
    click(field.object());
    ASSERT_TRUE(text.isSelected());
    // Both switches happen without a frame between them, so the selection has to end at the hiding
    // itself and must not return with the field.
    field.object().setActive(false);
    field.object().setActive(true);
    input().type("lost");
    step();
    EXPECT_FALSE(text.isSelected());
    EXPECT_EQ(text.value(), "");
}

} // namespace
