#include "features/hero/GradeUpPage.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/hero/HeroWindow.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/HeroAttributes.h"
#include "ui/tips/SkillTips.h"

// ---- Calculating the changes of the next grade
int MaxLevelAfter(const S_Role& hero) {
    const int grade = hero.m_roleGradLevel;
    const int stars = hero.m_heroData->MaxStar;
    const bool last = grade + 1 > GameConfigData::RoleGradeMax;
    return last ? Utility::GetRoleMaxLevelWithGradeLevel(grade, stars + 1)
                : Utility::GetRoleMaxLevelWithGradeLevel(grade + 1, stars);
}

static int ValueAfterGrade(int current) {
    const float growth = 1 + GameConfigData::RoleGradeLevelUpRate;
    return static_cast<int>(std::floor(growth * static_cast<float>(current)));
}

// Returns the index of the skill that the hero unlocks with this grade, or -1 if there is none.
static int SkillUnlockedAt(const HeroData& hero, int grade) {
    const auto found = std::ranges::find(hero.OpenSkill, grade);
    const auto index = static_cast<std::size_t>(found - hero.OpenSkill.begin());
    const bool exists = index < hero.OpenSkill.size() && index < hero.Skill.size() &&
                        TableWrapper<SkillData>::Instance->GetData(hero.Skill[index]);
    return exists ? static_cast<int>(index) : -1;
}

// Returns the hero's current values, in the order of GradeStep::values.
static std::array<int, 5> CurrentValues(const S_Role& hero) {
    const auto [health, attack, armour, speed] = MainAttrs(hero);
    return {hero.mRoleMaxLevel(), hero.m_power, health, attack, armour};
}

static GradeStep NextGrade(const S_Role& hero) {
    GradeStep step;
    step.hero = hero.m_guid;
    step.grade = hero.m_roleGradLevel + 1;
    step.skill = SkillUnlockedAt(*hero.m_heroData, step.grade);
    const auto current = CurrentValues(hero);
    for (std::size_t i = 0; i < current.size(); ++i) step.values[i] = {current[i], ValueAfterGrade(current[i])};
    step.values[0].next = MaxLevelAfter(hero);
    return step;
}

// Shows each value in a pair of texts: the current one and the next one.
static void ShowValues(const GradeStep& step, const std::array<std::pair<Ref<Text>, Ref<Text>>, 5>& texts) {
    for (std::size_t i = 0; i < texts.size(); ++i) {
        const auto& [currentText, nextText] = texts[i];
        currentText->text = std::to_string(step.values[i].current);
        nextText->text = std::to_string(step.values[i].next);
    }
}

// ---- The page
void UI_GradeUpWin::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    mCloseBtn->onClick.Subscribe(this, &UI_GradeUpWin::CloseWin);
    mQuestBtn->onClick.Subscribe(this, &UI_GradeUpWin::SendRoleGradeUp);
    mQuestBtnDesc->text = Global::GetString(5213);
    mPanel->OnInitChildWin.Subscribe(mSuccessWin, &UI_GradeUpSuccessWin::CloseWin);
    mPanel->OnItemsChanged.Subscribe(this, &UI_GradeUpWin::UpdateWinInfo);
}

void UI_GradeUpWin::ClickOpenWin(HeroView view) {
    HOTFIX(ClickOpenWin, view);
    if (view == HeroView::GradeUpDone) OpenSuccess();
    HeroPage::ClickOpenWin(view);
}

void UI_GradeUpWin::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    if (view == HeroView::GradeUp) UpdateWinInfo();
    if (view == HeroView::Attributes && mSuccessWin->IsOpen()) OpenSuccess();
}

void UI_GradeUpWin::OpenWin() {
    HOTFIX(OpenWin);
    HeroPage::OpenWin();
    UpdateWinInfo();
}

void UI_GradeUpWin::UpdateWinInfo() {
    HOTFIX(UpdateWinInfo);
    auto hero = mCurRole();
    if (!hero) return;
    SetOwnerAndNeedNum(hero->m_roleGradLevel);
    SetAttrs(*hero);
    SetLevelInfo(*hero);
}

// Returns the price of the next grade, red if the player owns too little.
static std::string Price(const std::vector<int>& prices, int grade, std::int64_t owned) {
    const auto index = static_cast<std::size_t>(grade);
    if (index >= prices.size()) return "";
    const int price = prices[index];
    const char* colour = owned < price ? "#FF2000FF" : "#48DD00FF";
    return Format("<color={0}>{1}</color>", colour, price);
}

void UI_GradeUpWin::SetOwnerAndNeedNum(int grade) {
    HOTFIX(SetOwnerAndNeedNum, grade);
    constexpr int kGradeStone = 7;
    const std::int64_t gold = Player().m_gold;
    const std::int64_t stones = Player().GetItemCount(kGradeStone);
    mOwnerGoldNum->text = std::to_string(gold);
    mOwnerGradeMatNum->text = std::to_string(stones);
    mNeedGoldNum->text = Price(GameConfigData::gradeCostg, grade, gold);
    NeedMatNum->text = Price(GameConfigData::gradeCosti, grade, stones);
}

void UI_GradeUpWin::SetAttrs(const S_Role& hero) {
    HOTFIX(SetAttrs, hero);
    m_step = NextGrade(hero);
    ShowValues(m_step, {{{mAttr1Old, mAttr1New},
                         {mAttr2Old, mAttr2New},
                         {mAttr3Old, mAttr3New},
                         {mAttr4Old, mAttr4New},
                         {mAttr5Old, mAttr5New}}});
}

void UI_GradeUpWin::SetLevelInfo(const S_Role& hero) {
    HOTFIX(SetLevelInfo, hero);
    mSkillInfoObj->SetActive(m_step.skill >= 0);
    if (m_step.skill < 0) return;
    mSkillPress->ShowSkill(hero.m_heroData, m_step.skill, UI_SkillDelayPress::kAnyGrade);  // in colour, though still locked
    const int skill = hero.m_heroData->Skill.at(static_cast<std::size_t>(m_step.skill));
    mSkillPress->SetSkillId(skill, hero.m_tabId, hero.m_roleGradLevel, m_step.skill);
}

void UI_GradeUpWin::SendRoleGradeUp() {
    HOTFIX(SendRoleGradeUp);
    constexpr double kResponseTimeout = 3;  // seconds
    const bool isRequested = m_requestedStep.hero == m_step.hero && m_requestedStep.grade == m_step.grade;
    if (isRequested && Clock::Now() < m_blockedUntil) return;  // the server would refuse a second request for the same grade
    m_blockedUntil = Clock::Now() + kResponseTimeout;
    m_requestedStep = m_step;
    mPanel->QuestRoleLevelUp(2);
}

void UI_GradeUpWin::AllowRetry() {
    HOTFIX(AllowRetry);
    m_blockedUntil = 0;
}

// ---- After the new grade
void UI_GradeUpWin::OpenSuccess() {
    HOTFIX(OpenSuccess);
    auto hero = mCurRole();
    if (!hero || hero->m_guid != m_requestedStep.hero) return;
    GradeStep step = m_requestedStep;
    const bool hasNewValues = hero->m_roleGradLevel >= step.grade;
    if (hasNewValues) {  // replaces the calculated ones
        const auto reached = CurrentValues(*hero);
        for (std::size_t i = 0; i < reached.size(); ++i) step.values[i].next = reached[i];
    }
    mSuccessWin->InitData(*hero, step);
}

void UI_GradeUpSuccessWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(this, &UI_GradeUpSuccessWin::CloseWin);
}

void UI_GradeUpSuccessWin::CloseWin() {
    HOTFIX(CloseWin);
    mWinObj->SetActive(false);
}

bool UI_GradeUpSuccessWin::IsOpen() const {
    HOTFIX(IsOpen);
    return mWinObj->Active();
}

void UI_GradeUpSuccessWin::InitData(const S_Role& hero, const GradeStep& step) {
    HOTFIX(InitData, hero, step);
    mWinObj->SetActive(true);
    ShowValues(step, {{{mAttr1Old, mAttr1New},
                       {mAttr2Old, mAttr2New},
                       {mAttr3Old, mAttr3New},
                       {mAttr4Old, mAttr4New},
                       {mAttr5Old, mAttr5New}}});
    const bool unlocksSkill = step.skill >= 0;
    mNewSkillInfoObj->SetActive(unlocksSkill);
    bg1->SetActive(!unlocksSkill);
    bg2->SetActive(unlocksSkill);
    if (!unlocksSkill) return;
    mSkillPress->ShowSkill(hero.m_heroData, step.skill, hero.m_roleGradLevel);
    auto skill = TableWrapper<SkillData>::Instance->GetData(hero.m_heroData->Skill.at(static_cast<std::size_t>(step.skill)));
    mSkillName->text = Global::TextOf(skill->Name);
}
