/*
 * Runs key sequences through an EditedText and compares the result with a drawn form such as
 * "a[bc]". Show draws the text, caret and selection after the last key, so a case needs no
 * separate positions. A new EditedText has its caret at the end of the text.
 */
#include "platform/ui/EditedText.h"

#include <gtest/gtest.h>

#include "platform/base/Utf8.h"
#include "platform/input/Input.h"

// Returns the text with the caret or the selection: in "ab|c" the caret is before the c, in "a[b]c" the b is selected.
static std::string Show(const EditedText& text) {
    const std::u32string& whole = text.Text();
    const std::u32string marked = text.SelectedText();
    return ToUtf8(whole.substr(0, text.SelectionBegin()) + (marked.empty() ? U"|" : U"[" + marked + U"]") +
                  whole.substr(text.SelectionEnd()));
}

// Short names for the keys that the tests press.
static constexpr char kBack = '\b';
static constexpr char kLeft = Edit::Left;
static constexpr char kRight = Edit::Right;
static constexpr char kHome = Edit::Home;
static constexpr char kEnd = Edit::End;
static constexpr char kAll = Edit::SelectAll;
static constexpr char kDelete = Edit::Delete;
static constexpr char kMark = Edit::ExtendSelection;  // the next key extends the selection

TEST(EditedText, EditingKeysWorkAsInAnyTextField) {
    struct Case {
        const char* before;
        std::string keys;
        const char* after;
    };

    // A plain arrow key drops a selection and stops at its edge: with all of "abc" selected, Right
    // gives "abc|", and with "ab" selected, Left gives "|abc".
    const Case cases[] = {
        {"", {kLeft, kRight, kBack, kDelete, kMark, kLeft}, "|"},
        {"abc", {kLeft, kLeft}, "a|bc"},
        {"abc", {kHome, kRight}, "a|bc"},
        {"abc", {kLeft, kBack}, "a|c"},
        {"abc", {kLeft, kDelete}, "ab|"},
        {"abc", {kHome, kBack}, "|abc"},
        {"abc", {kMark, kLeft, kMark, kLeft}, "a[bc]"},
        {"abc", {kMark, kLeft, kMark, kLeft, kMark, kRight}, "ab[c]"},
        {"abc", {kMark, kHome, kRight}, "abc|"},
        {"abc", {kLeft, kMark, kHome, kLeft}, "|abc"},
        {"abc", {kLeft, kMark, kHome, kDelete}, "|c"},
        {"abc", {kHome, kMark, kEnd, kBack}, "|"},
        {"abc", {kAll, 'x'}, "x|"},
        {"英雄", {kLeft, kMark, kLeft, 'x', 'y'}, "xy|雄"},
    };
    for (const Case& c : cases) {
        EditedText text(ToCharacters(c.before));
        bool marking = false;
        for (char32_t key : ToCharacters(c.keys)) {
            // True only for the key right after kMark, so each step that extends a selection needs
            // its own kMark.
            const bool marks = std::exchange(marking, key == kMark);
            // Keys that HandleKey does not consume are typed as text, except kMark, which is never
            // inserted.
            if (!text.HandleKey(key, marks) && key != kMark) text.Insert({&key, 1});
        }
        EXPECT_EQ(Show(text), c.after) << c.before;
    }
}
