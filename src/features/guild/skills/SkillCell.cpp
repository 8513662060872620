// One skill of the chain in UI_GuildSkillPanel.
#include "data/tables/GuildTables.h"
#include "features/guild/skills/SkillsWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_GuildSkillItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, [this] { mPanel->Select(mIndex); });
}
void UI_GuildSkillItem::Show() {
    HOTFIX(Show);
    auto skill = mPanel->SkillAt(mIndex);
    if (!skill) return;
    ShowLevel(*skill);
    SetImageSprite(mSkillIcon, skill->Icon, false);
    ShowOpen(IsOpen(mIndex));
}
void UI_GuildSkillItem::ShowLevel(const GuildSkillData& skill) {
    HOTFIX(ShowLevel, skill);
    mSkillLevelDesc->text = std::to_string(mPanel->LevelAt(mIndex)) + "/" + std::to_string(skill.LvMax);
}
void UI_GuildSkillItem::UpLevel() {
    HOTFIX(UpLevel);
    if (auto skill = mPanel->SkillAt(mIndex)) ShowLevel(*skill);
    if (mLight && mLight->Fill() <= 0 && IsOpen(mIndex + 1)) Connect(true);
}
bool UI_GuildSkillItem::IsOpen(int place) const {
    HOTFIX(IsOpen, place);
    auto skill = mPanel->SkillAt(place);
    return skill && (place == 0 || mPanel->LevelAt(place - 1) >= skill->DemandLv);
}
void UI_GuildSkillItem::ShowOpen(bool open) {
    HOTFIX(ShowOpen, open);
    if (mTrigle) mTrigle->SetActive(open);
    SetGrey(mSkillIcon, !open);
}
void UI_GuildSkillItem::ShowSelected(int place) {
    HOTFIX(ShowSelected, place);
    mSelected->SetActive(place == mIndex);
}
void UI_GuildSkillItem::Connect(bool slowly) {
    HOTFIX(Connect, slowly);
    StopRoutines();
    if (!mLight) return;
    if (slowly) StartRoutine(SetLightState());
    else mLight->SetFill(IsOpen(mIndex + 1) ? 1 : 0);
}
Routine UI_GuildSkillItem::SetLightState() {  // fills the line, then unlocks the next skill
    HOTFIX_ROUTINE(SetLightState);
    while (mLight->Fill() < 1) {
        co_await Seconds(0.01);
        mLight->SetFill(mLight->Fill() + 0.04F);
    }
    co_await NextFrame();
    mPanel->ShowNextOpen(mIndex);
}
