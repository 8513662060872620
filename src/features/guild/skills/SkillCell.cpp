// One skill of the chain in UI_GuildSkillPanel.
#include "data/tables/GuildTables.h"
#include "features/guild/skills/SkillsWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_GuildSkillItem::Awake() {
    HOTFIX(Awake);
    // The lambda reads mIndex at the time of the click, and the panel then calls SetSlectedState
    // on its cells to move the selection frame.
    mBtn->onClick.Subscribe(this, [this] { mPanel->SetSelectedInfo(mIndex); });
}

void UI_GuildSkillItem::SetSkillItem() {
    HOTFIX(SetSkillItem);
    auto skill = mPanel->SkillAt(mIndex);
    if (!skill) return;
    ShowLevel(*skill);
    SetImageSprite(mSkillIcon, skill->Icon, false);
    SetLight(IsUnlocked(mIndex));
}

void UI_GuildSkillItem::ShowLevel(const GuildSkillData& skill) {
    HOTFIX(ShowLevel, skill);
    mSkillLevelDesc->text = std::to_string(mPanel->LevelAt(mIndex)) + "/" + std::to_string(skill.LvMax);
}

void UI_GuildSkillItem::UpLevel() {
    HOTFIX(UpLevel);
    if (auto skill = mPanel->SkillAt(mIndex)) ShowLevel(*skill);
    // A line that is full or already filling has a fill above 0, so a further level-up does not
    // restart it. The last skill has no line and skips this.
    if (mLight && mLight->Fill() <= 0 && IsUnlocked(mIndex + 1)) UpdateConnector(true);
}

bool UI_GuildSkillItem::IsUnlocked(int index) const {
    HOTFIX(IsUnlocked, index);
    auto skill = mPanel->SkillAt(index);
    // DemandLv belongs to this skill but is compared with the level of the one before: with
    // DemandLv 5, skill 3 opens once skill 2 reaches level 5. Past the end of the chain there is
    // no skill, so the result is false.
    return skill && (index == 0 || mPanel->LevelAt(index - 1) >= skill->DemandLv);
}

void UI_GuildSkillItem::SetLight(bool unlocked) {
    HOTFIX(SetLight, unlocked);
    if (mTrigle) mTrigle->SetActive(unlocked);
    SetGrey(mSkillIcon, !unlocked);
}

void UI_GuildSkillItem::SetSlectedState(int index) {
    HOTFIX(SetSlectedState, index);
    mSelected->SetActive(index == mIndex);
}

void UI_GuildSkillItem::UpdateConnector(bool animated) {
    HOTFIX(UpdateConnector, animated);
    // A fill still running from the previous career would otherwise go on and light the next skill
    // of the career now shown.
    StopRoutines();
    if (!mLight) return;
    if (animated) StartRoutine(SetLightState());
    else mLight->SetFill(IsUnlocked(mIndex + 1) ? 1 : 0);
}

Routine UI_GuildSkillItem::SetLightState() {  // fills the line, then unlocks the next skill
    HOTFIX_ROUTINE(SetLightState);
    constexpr double kInterval = 0.01;  // seconds
    constexpr float kGrowth = 0.04F;  // in each interval, as a part of the line
    // From an empty line this takes about 25 steps of 0.04, so roughly a quarter of a second.
    while (mLight->Fill() < 1) {
        co_await Seconds(kInterval);
        mLight->SetFill(mLight->Fill() + kGrowth);
    }
    co_await NextFrame();
    mPanel->UnlockNext(mIndex);
}
