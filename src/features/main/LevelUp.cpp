/*
 * Handles the level-up message and the window that announces it. A message that arrives in the
 * campaign is stored in the player's cache; any other opens the window, or refreshes it if it is
 * already open, unless a guide is unfinished. OnInitedData resets the scales and transparency
 * before the values are shown, and flagDidOpen then starts the animation of the reward. Further
 * levels are merged into Params while the window is open, and closing it may lead to the review
 * panel.
 */
#include "features/main/LevelUp.h"

#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/PlayerData.h"
#include "features/guide/FeatureGuides.h"
#include "net/MessageHandler.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"

STATIC_FIELDS(LevelUp, showReview)

ON_MESSAGE(TeamLevelUp) {
    constexpr int kCampaign = 21;  // its window announces the new level after the fight
    const int level = msg["level"];
    const int diamond = msg["diamond"];
    const int opentype = msg["opentype"];
    const int openimg = msg["openimg"];
    const bool inCampaign = msg["action"].As<int>() == kCampaign;
    const bool guided = Player().HasUnfinishedGuide();
    LevelUpCache& cache = Player().mLevelUpCache;
    if (inCampaign) {
        // The right side still reads the old cache.valid. An announcement that was already valid
        // therefore stays valid during an unfinished guide, while one that first arrives during
        // such a guide is stored as invalid.
        cache = {level, diamond, opentype, openimg, cache.valid || !guided};
        return;
    }
    // Outside the campaign a stored announcement is dropped, even if the guide check below then
    // keeps the window closed.
    cache.valid = false;
    if (guided) return;
    const Args levelUp{level, diamond, opentype, openimg};
    // An open window is refreshed instead of shown anew, so that OnRefreshData can add the
    // diamonds up.
    if (UIManager::isUIActive(UIFormConst::LevelUp)) UIManager::RefreshUIForms(UIFormConst::LevelUp, levelUp);
    else UIManager::ShowUIForms(UIFormConst::LevelUp, levelUp);
}

// ---- Opening
void LevelUp::OnAwake() {
    HOTFIX(OnAwake);
    UIType = {UIFormType::PopUp, UIFormShowMode::Auto, UIFormLucenyType::Lucency};
    for (const Ref<Text>& text : {m_titile, m_level}) {
        text->SetEnabled(true);
        Tween::Fade(text, 1, 0.5);
    }
    // The current scale becomes the target, so this has to run before OnInitedData sets the scale
    // to 0. The tween is kept and paused until flagDidOpen restarts it.
    m_sq = Tween::Scale(m_ItemObj, m_ItemObj->LocalScale(), 0.5).Ease(Ease::OutBack).Keep().Paused();
    // The target is based on the scale from before ShowNewFunction sets it to 0.8: a scale of 1
    // gives 1.3. The pulse repeats without end.
    const Vec3 full = m_NewFunctionObj->LocalScale();
    m_newt = Tween::Scale(m_NewFunctionObj, {full.x * 1.3F, full.y * 1.3F, full.z}, 0.8).Ease(Ease::Linear);
    m_newt.Loops(-1, Loop::BackAndForth).Keep().Paused();
}

namespace {
enum Argument : std::size_t { Level, Diamonds, Feature, FeaturePicture };  // the window's arguments
}  // namespace

// A missing argument counts as 0, which for the feature means that nothing is unlocked.
static int NumberAt(const Args& data, Argument index) { return data.Get<int>(index).value_or(0); }

void LevelUp::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_flag->SetActive(true);
    for (const Ref<Text>& text : {m_titile, m_level}) {
        text->node().SetLocalScale({5, 5, 1});
        text->color.a = 0;
    }
    m_ItemObj->SetLocalScale({0, 0, 1});
    ShowValues(data);
}

// Announces another level that the player has reached while the window is open, together with the previous ones.
void LevelUp::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // If the window shows 20 diamonds and the new level brings 30, it shows 50 next. The sum goes
    // back into Params, so a third level adds to it.
    const int diamonds = NumberAt(Params, Diamonds) + NumberAt(data, Diamonds);
    const bool unlocksFeature = NumberAt(data, Feature) >= 1;
    const Args& latest = unlocksFeature ? data : Params;  // the level that has unlocked the latest feature
    // The new Args are complete before they are assigned, so latest may refer to Params itself.
    // The level is taken from the new data, while a feature unlocked earlier stays visible if the
    // new level unlocks none.
    Params = Args{NumberAt(data, Level), diamonds, NumberAt(latest, Feature), NumberAt(latest, FeaturePicture)};
    ShowValues(Params);
}

void LevelUp::ShowValues(const Args& data) {
    HOTFIX(ShowValues, data);
    m_level->text = "LV " + std::to_string(NumberAt(data, Level));
    m_diamond->text = std::to_string(NumberAt(data, Diamonds));
    ShowNewFunction(NumberAt(data, Feature), NumberAt(data, FeaturePicture));
}

void LevelUp::ShowNewFunction(int opentype, int openimg) {
    HOTFIX(ShowNewFunction, opentype, openimg);
    m_NewFunctionObj->SetActive(opentype >= 1);
    if (opentype < 1) return;
    m_NewfunName->text = GetName(opentype);
    // At most one picture is active; an index outside the list hides them all.
    for (std::size_t i = 0; i < m_NewfunIcon.size(); ++i) m_NewfunIcon[i]->SetActive(static_cast<int>(i) == openimg);
    m_NewFunctionObj->SetLocalScale({0.8F, 0.8F, 1});
    m_newt.Restart();
}

std::string LevelUp::GetName(int opentype) {
    HOTFIX(GetName, opentype);
    static const std::map<int, int> names = {{3, 1074}, {13, 1075}, {20, 1072}, {45, 1073}};
    auto found = names.find(opentype);
    return found == names.end() ? "" : Global::GetString(found->second);
}

void LevelUp::flagDidOpen() {
    HOTFIX(flagDidOpen);
    // With a guide id above 0 the window is set to close by itself.
    if (Player().m_guideId > 0) Call(&LevelUp::CloseU, 2);
    m_sq.Restart();
}

// ---- Closing
void LevelUp::CloseU() {
    HOTFIX(CloseU);
    m_flag->SetActive(false);
    CloseUIForm();
}

void LevelUp::OnClose() {
    HOTFIX(OnClose);
    m_flag->SetActive(false);
    OpenPlayerScore();
}

void LevelUp::OpenPlayerScore() {  // only once per device
    HOTFIX(OpenPlayerScore);
    // The exchange comes first, so the request is used up even if the stored preference then
    // prevents the panel.
    if (!std::exchange(showReview, false) || Prefs::Int(PlayerPrefsKeys::review) != 0) return;
    // The mark is saved before the panel opens, so the question is not repeated if the game ends
    // while the panel is showing.
    Prefs::SetInt(PlayerPrefsKeys::review, 1);
    Prefs::Save();
    UIManager::ShowUIForms(UIFormConst::PlayerScorePanel);
}

// ---- Going on to the activities or to a guide, instead of back to the campaign
void LevelUp::CheckShowLevelBoxtips() {
    HOTFIX(CheckShowLevelBoxtips);
    Ask(5207, {this, &LevelUp::Yes}, {this, &LevelUp::No});
}

void LevelUp::Yes() {
    HOTFIX(Yes);
    CancelCampaignReturn();
    UIManager::ShowUIForms(UIFormConst::Activity);
}

void LevelUp::No() {
    HOTFIX(No);
    // Only the question is closed; the campaign window stays untouched.
    UIManager::CloseUIForms(UIFormConst::MsgBox);
}

void LevelUp::CheckLevel() {
    HOTFIX(CheckLevel);
    // The return is cancelled only if no guide is active and at least one feature guide is
    // waiting.
    if (Player().m_guideId <= 0 && !FeatureGuides::GetPending().empty()) CancelCampaignReturn();
}

void LevelUp::CancelCampaignReturn() {
    HOTFIX(CancelCampaignReturn);
    if (!UIManager::IsPending(UIFormConst::Battle)) return;
    Ref<UIBaseForm> campaign = UIManager::GetInstance()->Find(static_cast<int>(UIFormConst::Battle));
    // The node is hidden only if both the window and the node are found; the window is closed in
    // either case.
    if (Ref<Node> stages = campaign ? campaign->node().Search("mWinObj") : Ref<Node>()) stages->SetActive(false);
    UIManager::CloseUIForms(UIFormConst::Battle);
}
