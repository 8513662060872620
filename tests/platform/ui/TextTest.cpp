/*
 * Tests text from layout to drawing: wrapping, colour and size tags, characters without width,
 * shrinking and alignment. Show turns a finished layout into a short string, which lets a table of
 * cases compare lines, colours and sizes at once. The tests further down work on Text components
 * with a box and look at the measured layout or at the vertices they draw.
 */
#include "platform/ui/Text.h"

#include <gtest/gtest.h>

#include "platform/base/Utf8.h"
#include "platform/render/Fonts.h"
#include "platform/ui/Layout.h"
#include "platform/ui/OneLine.h"
#include "support/Test.h"

// Returns the runs of each line with their colours and sizes: "ab{#FF0000FF 40}cd|next line".
static std::string Show(const TextLayout& lines) {
    // A bar stands for each line break. Runs at size 20 without a colour are written without
    // braces, since that is the style all cases start with.
    std::string all;
    int line = 0;
    for (const TextRun& run : lines.runs) {
        // Empty lines have no runs, so the line number can rise by more than one between two runs,
        // and each step needs its own bar.
        for (; line < run.line; ++line) all += '|';
        if (run.color || run.size != 20)
            all += "{" + (run.color ? run.color->Text() : "") + " " + std::to_string(static_cast<int>(run.size)) + "}";
        all += ToUtf8(run.text);
    }
    // Adds the bars for empty lines after the last run: "\n" gives two lines and no run, so 2 - 0
    // - 1 = 1 bar. The layout must have at least one line, even for an empty text, or the unsigned
    // subtraction would wrap round.
    return all + std::string(lines.lines.size() - static_cast<std::size_t>(line) - 1, '|');
}

TEST(TextLayout, WrapsAndReadsTags) {
    struct Case {
        const char *text, *widest, *lines;  // the text wraps at the width of `widest`, or not at all if that is empty
    };

    // Spaces at a wrap disappear, "\r\n" counts as one break, and a word that is too long is
    // split. Chinese text may break between any two characters, but a comma must not start a line:
    // in "日月，盈昃" the 月 moves down together with it. Closing an inner tag restores the outer style,
    // a colour continues after a wrap, and tags of another form, such as <b> or a colour name,
    // stay as plain text.
    const Case cases[] = {
        {"one two three", "one two", "one two|three"},
        {"one two three", "", "one two three"},
        {"one  two", "two", "one|two"},
        {"a\r\nb\rc\n\nd\te", "", "a|b|c||d e"},
        {"", "", ""},
        {"\n", "", "|"},
        {"abcdefgh", "abc", "abc|def|gh"},
        {"英雄列表", "英雄", "英雄|列表"},
        {"go英雄", "go英", "go英|雄"},
        {"日月，盈昃", "日月", "日|月，|盈昃"},
        {"a<color=#FF0000>b<size=40>c</size></color>d", "", "a{#FF0000FF 20}b{#FF0000FF 40}cd"},
        {"<color=#FF000080>x<color=#00FF00>y</color>z</color>", "", "{#FF000080 20}x{#00FF00FF 20}y{#FF000080 20}z"},
        {"<b>1 < 2</b> <color=red></color>", "", "<b>1 < 2</b> <color=red></color>"},
        {"a <color=#FF0000>b c</color>", "a b", "a {#FF0000FF 20}b|{#FF0000FF 20}c"},
    };
    for (const Case& c : cases) {
        // The width is measured from a sample in the same font, so the cases do not depend on the
        // widths of single glyphs.
        TextStyle style{.size = 20, .width = MeasureText(ToCharacters(c.widest), 20)};
        EXPECT_EQ(Show(LayOutText(c.text, style)), c.lines) << c.text;
    }
}

TEST(TextLayout, TagsAreRemovedFromPlayersTexts) {
    EXPECT_EQ(Text::Plain("<color=#FF0000>hi</color> <size=99>you</size> <b>"), "hi you <b>");
    // Removing the inner tag joins the remains into a new one, so a single pass would leave a
    // working colour tag behind.
    EXPECT_EQ(Text::Plain("<col<size=9>or=#FF0000>hi"), "hi");
    // Each line break becomes a space, so a player's name cannot begin a line of its own that
    // looks like a message. PlainLines keeps the breaks for texts that may have several lines.
    EXPECT_EQ(Text::Plain("<size=9>Ada\n\rSystem: hi"), "Ada  System: hi");
    EXPECT_EQ(Text::PlainLines("<size=9>Be kind.\nAda"), "Be kind.\nAda");
}

TEST(TextLayout, InvisibleCharactersTakeNoSpace) {
    // Control characters, zero-width characters, separators, direction marks and a variation
    // selector. Both the advance and the drawn glyph must be 0 wide, so that measuring and drawing
    // agree.
    for (char32_t mark : std::u32string_view(U"\1\x1b\x7f\u200B\u200D\u2028\u202E\u2066\uFE0F")) {
        // The cast prints the code as a number, as standard streams do not accept char32_t.
        EXPECT_EQ(Fonts::Advance(mark), 0) << std::uint32_t{mark};
        EXPECT_EQ(DrawGlyph(mark, 40).width, 0) << std::uint32_t{mark};
    }
    // Makes sure that the check above does not pass merely because every glyph is empty.
    EXPECT_GT(DrawGlyph(U'A', 40).width, 0);
}

TEST_F(PlayerTest, PreferredTextHeightCountsLinesAndGaps) {
    Ref<Text> text = Node::Make("text")->Add<Text>();
    text->node().Add<Layout>()->size = {200, 30};
    text->text = "one two three four five six seven eight";
    EXPECT_GT(text->PreferredWidth(), 200);
    // No size is set here, so 24 is the size a Text starts with. Dividing by the height of one
    // line gives the number of lines.
    float lines = std::round(text->PreferredHeight() / (24 * Fonts::LineHeight()));
    EXPECT_GE(lines, 2);
    // FitHeight both changes the height of the layout and returns it.
    float fitted = text->FitHeight();
    EXPECT_EQ(text->layout().Height(), fitted);
    text->layout().SetWidth(1000);
    EXPECT_NEAR(text->PreferredHeight(), 24 * Fonts::LineHeight(), 0.01);
    text->text += "\nnine";
    text->lineGap = 10;
    // Two lines have one gap between them: the gap is added between lines, not after each.
    EXPECT_NEAR(text->PreferredHeight(), 2 * 24 * Fonts::LineHeight() + 10, 0.01);
}

TEST_F(PlayerTest, TextShrinksToFitItsBox) {
    Ref<Text> text = Node::Make("text")->Add<Text>();
    text->node().Add<Layout>()->size = {200, 30};
    for (const char* name :
         {"Anna", "Anna of the Long and Winding Road", "安娜安娜安娜安娜安娜安娜安娜安娜安娜", "a\n<size=40>b</size>\nc"}) {
        text->text = name;
        EXPECT_LE(text->Lines()->width, 200.1F) << name;
        EXPECT_LE(text->Lines()->height, 32) << name;
        // PreferredHeight is measured at full size, Lines after shrinking. Only "Anna" fits as it
        // is, so only there the two heights are equal.
        EXPECT_EQ(text->Lines()->height < text->PreferredHeight(), text->text != "Anna") << name;
    }
}

TEST_F(PlayerTest, AlignedTextStaysInItsArea) {
    Ref<AdvancedText> text = Node::Make("text")->Add<AdvancedText>();
    text->node().Add<Layout>()->size = {400, 100};
    text->text = "Mail";
    text->effectType = AdvancedText::Shadow;
    text->align = Align::LowerRight;
    Vertices drawn;
    text->Draw(drawn);
    // Four vertices for the shadow and four for the text, so the text's own corners start at index
    // 4.
    ASSERT_EQ(drawn.all.size(), 8U);  // the shadow is drawn first
    EXPECT_EQ(drawn.all[0].color, text->effectColor);
    // The box of 400 by 100 lies around its pivot, so its lower edge is at -50 and its right edge
    // at 200. The shadow must not push the text away from them.
    EXPECT_NEAR(drawn.all[4].at.y, -50, 0.01);
    EXPECT_NEAR(drawn.all[6].at.x, 200, 0.01);
}

TEST_F(PlayerTest, LongTitleWithAShadowStaysOnOneLine) {
    Ref<AdvancedText> title = Node::Make("title")->Add<AdvancedText>();
    title->node().GetOrAdd<Layout>()->size = {100, 30};
    title->node().Add<OneLine>();
    title->effectType = AdvancedText::Shadow;
    title->text = "Anna of the Long Road";
    Vertices drawn;
    title->Draw(drawn);
    // Without OneLine this title would wrap in a width of 100.
    EXPECT_EQ(drawn.text->lines.size(), 1U);
    EXPECT_EQ(drawn.all.at(0).color, title->effectColor);
}

TEST_F(PlayerTest, LongNameShrinksToFitOneLine) {
    Ref<Text> name = Node::Make("name")->Add<Text>();
    name->node().GetOrAdd<Layout>()->size = {100, 30};
    name->node().Add<OneLine>();
    // Draws into fresh vertices and returns the layout that was really used, so the checks cover
    // drawing and not just measuring.
    auto drawn = [&](const char* text) {
        name->text = text;
        Vertices vertices;
        name->Draw(vertices);
        return vertices.text;
    };
    EXPECT_GT(name->size, drawn("Anna of the Long Road")->lines.at(0).size);
    EXPECT_EQ(drawn("Anna of the Long Road")->lines.size(), 1U);
    EXPECT_LE(drawn("Anna of the Long Road")->width, 100.5F);
    // A short name must get its full size back after a long one was shrunk.
    EXPECT_EQ(drawn("Ann")->lines.at(0).size, name->size);
}
