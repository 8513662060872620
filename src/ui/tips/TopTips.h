#pragma once
#include "ui/tips/RisingTip.h"

struct Image;
struct JsonData;
struct Text;

// One line that tells the player anything short, such as why a server refused: its error codes are ids of texts.
//
//     TopTips::ShowTopTips(code);
class TopTips : public RisingTip {
    FIELDS(TopTips, RisingTip, m_TextLabel)
public:
    static void ShowTopTips(std::string str);
    static void ShowTopTips(int err);  // the text of that id; a missing one shows as its number
    static void ShowTopTipsWithParam(int err, Args paramArr);  // for its "{0}", "{1}" …
    static void ShowTopTips(int mainLanguageId, int paramLanguageId);
    static void ShowTopTips(int mainLanguageId, std::string paramLanguageTxt);

    void StartAnimation(std::string str);
    void AnimationCompleted() override;
    void Awake() override;

private:
    Ref<Text> m_TextLabel;
};

// Whether an answer refuses what was asked for; the player is told why.
//
//     if (ShowError(msg)) return;  // changes nothing
bool ShowError(const JsonData& msg);
// The same for a refusal that may name something: its "codeParam" is the id of another text.
bool ShowNamedError(const JsonData& msg);

// The same with a mark for up or down: how a hero's power has changed.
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
