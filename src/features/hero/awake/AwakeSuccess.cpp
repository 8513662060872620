#include "features/hero/awake/AwakeSuccess.h"

#include "features/hero/awake/AwakePage.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/tips/SkillTips.h"

void UI_RoleAwakeSuccessWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, &UI_RoleAwakeSuccessWin::InitChildWin);
}

void UI_RoleAwakeSuccessWin::InitChildWin() {
    HOTFIX(InitChildWin);
    mWinObj->SetActive(false);
}

void UI_RoleAwakeSuccessWin::InitData(const S_Role& hero, const AwakeStep& step, const std::vector<int>& values) {
    HOTFIX(InitData, hero, step, values);
    const auto value = [&](std::size_t i) { return i < values.size() ? values[i] : 0; };  // 0 if not sent by the server
    const auto after = step.after ? step.after : hero.m_heroData;  // the hero's new record may not have arrived yet
    const std::pair<const Ref<Text>&, int> numbers[] = {{mOldLevelMax, step.maxLevelBefore},
                                                        {mNowLevelMax, step.maxLevelAfter},
                                                        {mOldHp, value(0)},
                                                        {mOldAtk, value(1)},
                                                        {mNewHp, value(2)},
                                                        {mNowAtk, value(3)}};
    mWinObj->SetActive(true);
    for (const auto& [text, number] : numbers) text->text = std::to_string(number);
    mRoleOld->SetItemUI(step.before, hero.m_roleLevel);
    mRoleNew->SetItemUI(after, hero.m_roleLevel);
    for (const auto& [press, kind] : {std::pair(mSkillPress1, step.before), std::pair(mSkillPress2, after)}) {
        press->SetActive(step.skill >= 0);
        if (step.skill >= 0) press->ShowSkill(kind, step.skill, hero.m_roleGradLevel);
    }
}
