#pragma once
#include "ui/tips/RisingTip.h"

struct Image;
struct JsonData;
struct Text;

// Shows a short text in one line, such as a server's error: error codes are language ids.
//
//     TopTips::ShowTopTips(code);
class TopTips : public RisingTip {
    FIELDS(TopTips, RisingTip, m_TextLabel)
public:
    static void ShowTopTips(std::string str);
    static void ShowTopTips(int err);  // the text with this language id; if it is missing, the id
    static void ShowTopTipsWithParam(int err, Args paramArr);  // replaces "{0}", "{1}" … in the text
    static void ShowTopTips(int mainLanguageId, int paramLanguageId);
    static void ShowTopTips(int mainLanguageId, std::string paramLanguageTxt);

    void StartAnimation(std::string str);
    void AnimationCompleted() override;
    void Awake() override;

private:
    Ref<Text> m_TextLabel;
};

// Returns true if a response contains an error code, and shows the error to the player.
//
//     if (ShowError(msg)) return;  // an error changes nothing
bool ShowError(const JsonData& msg);
// The same for errors with a parameter: "codeParam" is the id of a text that is inserted into the error's text.
bool ShowErrorWithParam(const JsonData& msg);

// Shows a text with an up or down mark, for changes of a hero's power.
class TopTowerTips : public RisingTip {
    FIELDS(TopTowerTips, RisingTip, m_TextLabel, Tower1, Tower2)
public:
    static void ShowTopTips(std::string str, bool up);

    void StartAnimation(std::string str, bool up);
    void AnimationCompleted() override;
    void Awake() override;

private:
    Ref<Text> m_TextLabel;
    Ref<Image> Tower1, Tower2;
};
