// Formats times and texts for display.
#include "core/Global.h"
#include "core/HexColor.h"
#include "core/Utility.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Format.h"
#include "platform/base/Utf8.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Text.h"

static constexpr std::int64_t kMinute = 60;  // in seconds
static constexpr std::int64_t kHour = 60 * kMinute;
static constexpr std::int64_t kDay = 24 * kHour;

// ---- Times
// Returns a text such as 05:03:09. Servers may send negative times for finished countdowns, which count as 0.
static std::string ClockText(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    auto twoDigits = [](std::int64_t n) { return (n <= 9 ? "0" : "") + std::to_string(n); };
    // 18189 seconds are 5 hours, 3 minutes and 9 seconds: 05:03:09. Hours are not split into days
    // and may take more than two digits, so 363909 gives 101:05:09.
    return twoDigits(seconds / kHour) + ":" + twoDigits(seconds % kHour / kMinute) + ":" + twoDigits(seconds % kMinute);
}

void Utility::ShowTimeBySecond(std::int64_t secondTime, const Ref<Text>& timeText) {
    HOTFIX_STATIC(Utility, ShowTimeBySecond, secondTime, timeText);
    if (timeText) timeText->text = ClockText(secondTime);
}

void Utility::ShowTimeBySecond(std::int64_t secondTime, const Ref<Text>& timeText, std::string& timeStr) {
    HOTFIX_STATIC(Utility, ShowTimeBySecond, secondTime, timeText, timeStr);
    // The caller gets the string even if there is no text object to show it in.
    timeStr = ClockText(secondTime);
    if (timeText) timeText->text = timeStr;
}

void Utility::ShowTimeBySecond(std::int64_t secondTime, std::string otherDesc, const Ref<Text>& timeText) {
    HOTFIX_STATIC(Utility, ShowTimeBySecond, secondTime, otherDesc, timeText);
    if (timeText) timeText->text = Format(otherDesc, ClockText(secondTime));
}

std::string Utility::GetTimeBySecond(std::int64_t secondTime) {
    HOTFIX_STATIC(Utility, GetTimeBySecond, secondTime);

    static constexpr struct {
        std::int64_t seconds;
        int name;  // id of the text
    } kUnits[] = {{kDay, 1100038}, {kHour, 1100039}, {kMinute, 1100040}, {1, 1100041}};

    std::string text;
    // Once a unit has been written, all smaller ones follow, even if they are 0: 3605 gives 1
    // hour, 0 minutes and 5 seconds. Negative times are below every unit and give an empty text,
    // like 0.
    for (const auto& [seconds, name] : kUnits) {  // skips leading units that are 0
        if (text.empty() && secondTime < seconds) continue;
        text += std::to_string(secondTime / seconds) + Global::GetString(name);
        secondTime %= seconds;
    }
    return text;
}

std::string Utility::CaculateTimeDelay(std::int64_t PreTime) {
    HOTFIX_STATIC(Utility, CaculateTimeDelay, PreTime);

    // Months have 30 days and years 12 such months, thus 360 days. So the months never reach 12:
    // 359 days are 11 months, and 360 days are 1 year.
    constexpr std::int64_t kMonth = 30 * kDay;
    constexpr std::int64_t kYear = 12 * kMonth;
    static constexpr struct {
        std::int64_t seconds;
        int text;  // id of a text such as "{0} d ago"
    } kUnits[] = {{kYear, 5181}, {kMonth, 5182}, {kDay, 5183}, {kHour, 5184}, {kMinute, 5185}};

    // The units run from long to short, so the first that fits is the largest. Only that one is
    // shown, rounded down: 100000 seconds count as 1 day. Anything under a minute, negative ages
    // included, falls through to the last text.
    for (const auto& [seconds, text] : kUnits)
        if (PreTime >= seconds) return Format(Global::GetString(text), PreTime / seconds);
    return Global::GetString(5186);  // "Just now"
}

// ---- Texts
Color Utility::GetColorFromHex(std::string hex) {
    HOTFIX_STATIC(Utility, GetColorFromHex, hex);
    return ::GetColorFromHex(hex);
}

int Utility::GetStrLength(std::string inputString) {
    HOTFIX_STATIC(Utility, GetStrLength, inputString);
    int width = 0;
    // Counts decoded characters, not bytes: "Hi?é" has the width 1 + 1 + 2 + 2 = 6.
    for (char32_t c : ToCharacters(inputString)) width += c > 0x7F || c == U'?' ? 2 : 1;  // the servers count "?" as two as well
    return width;
}

std::string Utility::WithLineBreaks(std::string text) {
    HOTFIX_STATIC(Utility, WithLineBreaks, text);
    // Searches for a backslash followed by the letter n. Two characters become one, so ++at
    // continues right behind the new line break.
    for (std::size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    return text;
}

void Utility::SetContent(std::string _info, const Ref<Text>& _content) {
    HOTFIX_STATIC(Utility, SetContent, _info, _content);
    if (!_content) return;
    _content->text = WithLineBreaks(_info);
    // Must come after the text is set, as the height depends on it.
    _content->FitHeight();
}

// Moves the object from startPosY to endPosY in 0.75 seconds while its group fades to full opacity
// in the first 0.25, then runs the callback. Unlike the functions above, it needs an existing
// object.
void Utility::DoGameObjFlowTips(const Ref<Node>& object, float startPosY, float endPosY, Slot<> callback) {
    HOTFIX_STATIC(Utility, DoGameObjFlowTips, object, startPosY, endPosY, callback);
    Ref<GroupAlpha> group = object->GetOrAdd<GroupAlpha>();
    object->SetActive(true);
    object->SetLocalY(startPosY);
    Sequence(object).Then(Tween::LocalY(object, endPosY, 0.75)).With(Tween::Fade(group, 1, 0.25)).Call([callback] {
        callback.Call();
    });
}
