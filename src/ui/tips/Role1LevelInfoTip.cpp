#include "ui/tips/Role1LevelInfoTip.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/HeroAttributes.h"
#include "ui/cells/ItemStars.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/tips/SkillTips.h"

static int GetHeroTabId(std::int64_t guid) {
    auto hero = Player().GetRole(guid);
    return hero ? hero->m_tabId : 0;
}

void Role1LevelInfoTip::SetTip(int _roleTabId, std::int64_t _roleGuid, bool _isOwner, Shared<HeroInfo> m_heroinfo) {
    HOTFIX_STATIC(Role1LevelInfoTip, SetTip, _roleTabId, _roleGuid, _isOwner, m_heroinfo);
    int tabId = _roleTabId;
    if (m_heroinfo) tabId = m_heroinfo->m_tabId;
    else if (_isOwner) tabId = GetHeroTabId(_roleGuid);
    if (!TableWrapper<HeroData>::Instance->GetData(tabId)) return;  // another player's client may be newer and have more heroes
    UIManager::ShowUIForms(UIFormConst::RoleInfoTip, {_roleTabId, _roleGuid, _isOwner, m_heroinfo});
}

void Role1LevelInfoTip::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    mCloseBtn->onClick.Subscribe(this, &Role1LevelInfoTip::CloseUIForm);
    mWarnBtn->onClick.Subscribe(this, &Role1LevelInfoTip::ShowAllAttrs);
    mAttrObj->onClick.Subscribe(this, &Role1LevelInfoTip::HideAllAttrs);
    for (const auto& skill : mSkillInfos) {
        skill->mPop = mSkillInfo;
        skill->mSeparator = "\n\n";
    }
    mDesc1->text = Show(5049);
}

void Role1LevelInfoTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    HideAllAttrs();
    mSkillInfo->HideTip();
    if (auto info = data.at(3).As<Shared<HeroInfo>>()) return ShowHeroInfo(*info);
    const bool own = data.at(2).As<bool>();
    auto player = GameManager::PlayerData();
    auto hero = own ? player->GetRole(data.at(1).As<std::int64_t>()) : player->CreateRole(data.at(0).As<int>(), 1, 0, false);
    if (hero) ShowRole(hero);
}

// ---- Content
void Role1LevelInfoTip::ShowHeroInfo(const HeroInfo& info) {
    HOTFIX(ShowHeroInfo, info);
    auto kind = TableWrapper<HeroData>::Instance->GetData(info.m_tabId);
    if (!kind) return;
    mWarnBtn->SetActive(false);
    mHead->SetItemUI(kind, info.level);
    mPowerVal->text = std::to_string(info.m_power);
    SetValues(info.m_attr);
    ShowKind(kind, info.m_glevel);
    SetGrade(info.m_glevel);
}

void Role1LevelInfoTip::ShowRole(Shared<S_Role> hero) {
    HOTFIX(ShowRole, hero);
    mWarnBtn->SetActive(true);
    mHead->SetItemUI(hero);
    mPowerVal->text = std::to_string(hero->m_power);
    ListAttrs(*hero, mRoleAttrDesc, mRoleAttrVal);
    SetValues(MainAttrs(*hero));
    ShowKind(hero->m_heroData, hero->m_roleGradLevel);
    SetGrade(hero->mRoleGradeMax());  // the highest grade that the hero can reach
}

void Role1LevelInfoTip::ShowKind(const Ptr<const HeroData>& kind, int grade) {
    HOTFIX(ShowKind, kind, grade);
    mRoleName->text = Global::GetString(kind->Name);
    SetJobIcon(mRoleCareer, kind->Job);
    mRoleCareerDesc->text = Global::GetCareerName(kind->Job);
    for (int i = 0; i < static_cast<int>(mSkillInfos.size()); ++i)
        mSkillInfos[static_cast<std::size_t>(i)]->ShowSkill(kind, i, grade);
}

void Role1LevelInfoTip::SetValues(std::span<const int> values) {
    HOTFIX(SetValues, values);
    const Ref<Text> texts[] = {mHpDesc, mAtkDesc, mDefDesc, mSpeedDesc};
    for (std::size_t i = 0; i < std::size(texts); ++i) texts[i]->text = i < values.size() ? std::to_string(values[i]) : "";
}

void Role1LevelInfoTip::SetGrade(int count) {
    HOTFIX(SetGrade, count);
    ItemStars::ShowFirst(mGrades, count);
}

void Role1LevelInfoTip::ShowAllAttrs() {
    HOTFIX(ShowAllAttrs);
    mAttrObj->SetActive(true);
}

void Role1LevelInfoTip::HideAllAttrs() {
    HOTFIX(HideAllAttrs);
    mAttrObj->SetActive(false);
}
