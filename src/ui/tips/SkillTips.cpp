#include "ui/tips/SkillTips.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UISound.h"

void UI_SkillInfoPop::ShowTip(std::string title, std::string content, std::string iconPath) {
    HOTFIX(ShowTip, title, content, iconPath);
    mChild->SetActive(true);
    mTitle->text = title;
    mContent->text = content;
    SetImageSprite(mIcon, iconPath, false);
}

void UI_SkillInfoPop::HideTip() {
    HOTFIX(HideTip);
    mChild->SetActive(false);
}

// ---- The icon
void UI_SkillDelayPress::SetSkillId(int skillTabId, int roleTabId, int roleCurGradeLv, int skillIdx) {
    HOTFIX(SetSkillId, skillTabId, roleTabId, roleCurGradeLv, skillIdx);
    mSkillTabId = skillTabId;
    mRoleTabId = roleTabId;
    mCurRoleGradeLevel = roleCurGradeLv;
    mSkillIndex = skillIdx;
}

// Returns the grade that unlocks the hero's skill with this index. Empty if the index is out of range.
static std::optional<int> UnlockGrade(const Ptr<const HeroData>& hero, int index) {
    const bool known = hero && index >= 0 && index < static_cast<int>(hero->OpenSkill.size());
    return known ? std::optional(hero->OpenSkill.at(static_cast<std::size_t>(index))) : std::nullopt;
}

void UI_SkillDelayPress::ShowSkill(Ptr<const HeroData> hero, int index, int grade) {
    HOTFIX(ShowSkill, hero, index, grade);
    const auto at = static_cast<std::size_t>(index);
    const int id = at < hero->Skill.size() ? hero->Skill[at] : 0;
    auto skill = TableWrapper<SkillData>::Instance->GetData(id);
    SetSkillId(id, hero->ID, grade, index);
    SetActive(bool(skill));
    if (!skill) return;
    SetImageSprite(mIcon, skill->Icon, false);
    SetGrey(mIcon, grade < UnlockGrade(hero, index).value_or(0));
    if (mLevelObj) mLevelObj->SetActive(skill->Level > 1);
    if (mLevel) mLevel->text = std::to_string(skill->Level);
}

// ---- Press and hold
bool UI_SkillDelayPress::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::Down || kind == Pointer::Up;
}

void UI_SkillDelayPress::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind == Pointer::Down) mLastTime = Clock::realTime;
    else ClickBtnEventUp();
}

void UI_SkillDelayPress::Update() {
    HOTFIX(Update);
    if (mLastTime && Clock::realTime - *mLastTime > mDelay) ClickBtnEvent();
}

void UI_SkillDelayPress::OnDisable() {  // the window may close during the press
    HOTFIX(OnDisable);
    if (mPop) ClickBtnEventUp();
}

void UI_SkillDelayPress::ClickBtnEvent() {
    HOTFIX(ClickBtnEvent);
    mLastTime.reset();
    if (mSound) mSound->PlaySound(0);
    if (mPop) ShowTip();
}

void UI_SkillDelayPress::ShowTip() {
    HOTFIX(ShowTip);
    auto skill = TableWrapper<SkillData>::Instance->GetData(mSkillTabId);
    if (skill) mPop->ShowTip(Global::TextOf(skill->Name), Description(skill->Note), skill->Icon);
}

void UI_SkillDelayPress::ClickBtnEventUp() {
    HOTFIX(ClickBtnEventUp);
    mLastTime.reset();
    if (mPop) mPop->HideTip();
}

std::string UI_SkillDelayPress::Description(int note) const {
    HOTFIX(Description, note);
    const auto unlockGrade = UnlockGrade(TableWrapper<HeroData>::Instance->GetData(mRoleTabId), mSkillIndex);
    const bool isLocked = unlockGrade && mCurRoleGradeLevel < *unlockGrade;
    std::string text = Global::TextOf(note);
    if (isLocked) text += mSeparator + Format(Global::TextOf(5307), *unlockGrade);
    return text;
}
