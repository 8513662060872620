#include "features/hero/awake/AwakePage.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"
#include "features/hero/GradeUpPage.h"
#include "features/hero/HeroWindow.h"
#include "features/hero/awake/AwakeSuccess.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_ItemWithCamp.h"
#include "ui/tips/SkillTips.h"
#include "ui/tips/TopTips.h"

static constexpr int kAwakeStone = 7;  // item id

// Heroes with ten stars show a single star of another kind.
static constexpr int kTopStars = 10;

// ---- Calculating the changes
AwakeStep NextStar(const S_Role& hero) {
    auto formula = TableWrapper<HeroFormulaData>::Instance->GetData(hero.m_heroData->FormulaID);
    if (!formula) return {hero.m_heroData};
    const int stars = hero.m_heroData->MaxStar;
    const bool hasQuality = hero.m_heroData->HeroQuality != 0;
    return {.before = hero.m_heroData,
            .after = TableWrapper<HeroData>::Instance->GetData(formula->NextHeroId),
            .maxLevelBefore = hero.mRoleMaxLevel(),
            .maxLevelAfter = MaxLevelAfter(hero),
            .skill = hasQuality ? Utility::GetSkillIndex1(stars) : Utility::GetSkillIndex(stars)};
}

// ---- The page
void UI_RoleAwake::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    mReplaceBtn->onClick.Subscribe(this, &UI_RoleAwake::ClickReplaceBtn);
    mQuestBtn->onClick.Subscribe(this, &UI_RoleAwake::RoleStarUp);
    mHelpBtn->onClick.Subscribe(this, &UI_RoleAwake::ClickHelpBtn);
    mPanel->OnInitChildWin.Subscribe(mSuccessWin, &UI_RoleAwakeSuccessWin::InitChildWin);
    mPanel->OnItemsChanged.Subscribe(this, &UI_RoleAwake::ShowStones);
}

void UI_RoleAwake::ClickOpenWin(HeroView view) {
    HOTFIX(ClickOpenWin, view);
    if (view == HeroView::StarUpDone) OpenSuccessWin();
    HeroPage::ClickOpenWin(view);
}

void UI_RoleAwake::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    if (view == HeroView::Star) SetUI();
}

void UI_RoleAwake::OpenWin() {
    HOTFIX(OpenWin);
    if (m_hasData) HeroPage::OpenWin();
}

void UI_RoleAwake::SetUI() {
    HOTFIX(SetUI);
    for (auto& chosen : mPanel->mSelectedGuidLists) chosen.clear();
    auto hero = mCurRole();
    if (!hero) return CloseWin();
    const int id = hero->m_heroData->FormulaID;
    auto formula = TableWrapper<HeroFormulaData>::Instance->GetData(id);
    mHasMax = id == 0;
    m_hasData = mHasMax || formula;
    mLessMaxLevelObj->SetActive(!mHasMax);
    mMoreMaxLevelObj->SetActive(mHasMax);
    mArrowIcon->SetActive(!mHasMax);
    if (mHasMax) ShowFullyAwake(*hero);
    else if (formula) ShowStep(*hero, *formula);
    else CloseWin();
}

void UI_RoleAwake::ShowFullyAwake(const S_Role& hero) {
    HOTFIX(ShowFullyAwake, hero);
    const int stars = hero.m_heroData->MaxStar;
    const bool hasTopStar = stars >= kTopStars;
    mTopStar->SetActive(hasTopStar);
    SetHeroStarState(hasTopStar ? 0 : stars, 0, 36, -18, -36, -54, 0, {mHeroStars.begin(), mHeroStars.end()}, false);
    mMatItem->SetItems({});
    ShowStones();
}

void UI_RoleAwake::ShowStones() {
    HOTFIX(ShowStones);
    const std::int64_t stones = Player().GetItemCount(kAwakeStone);
    mMatNumMore = stones >= m_cost;
    mNeedMatNum->text = std::to_string(stones) + (mHasMax ? "" : "/" + std::to_string(m_cost));
}

void UI_RoleAwake::ShowStep(const S_Role& hero, const HeroFormulaData& formula) {
    HOTFIX(ShowStep, hero, formula);
    const AwakeStep step = NextStar(hero);
    const std::string level = Global::TextOf(5232);
    mMatItem->SetItems(formula.Formula);
    m_cost = formula.Cost;
    ShowStones();
    mLevelMaxUpDesc->text = level.empty() ? "" : level + std::to_string(step.maxLevelAfter);
    mCurInfo->SetSkillIcon(step.before, step.skill, hero.m_roleGradLevel);
    mNextInfo->SetSkillIcon(step.after, step.skill, hero.m_roleGradLevel);
}

// ---- Requesting a star
void UI_RoleAwake::RoleStarUp() {
    HOTFIX(RoleStarUp);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::HEROSTARUP)) return;  // the server would refuse a second request
    if (mHasMax) return TopTips::ShowTopTips(5234);
    if (!mMatItem->HasMatNumEnough()) return TopTips::ShowTopTips(5228);
    if (!mMatNumMore) {
        auto stone = TableWrapper<ItemData>::Instance->GetData(kAwakeStone);
        return TopTips::ShowTopTips(520, stone ? stone->Name : -1);
    }
    mPanel->PlayAwakeSound();
    QuestRoleAwake(mPanel->RoleGuid());
}

void UI_RoleAwake::QuestRoleAwake(std::int64_t roleGuid) {
    HOTFIX(QuestRoleAwake, roleGuid);
    auto hero = mCurRole();
    m_requestedStep = NextStar(*hero);
    mPanel->mLastRoleTabId = hero->m_tabId;
    mPanel->mPendingHero = 0;
    const auto& [first, second, third] = mPanel->mSelectedGuidLists;
    NetGameManager::sendmsg(GAME_MSG_ID::HEROSTARUP,
                            {{"heroId", roleGuid}, {"stuffIdList1", first}, {"stuffIdList2", second}, {"stuffIdList3", third}});
}

void UI_RoleAwake::OpenSuccessWin() {
    HOTFIX(OpenSuccessWin);
    if (auto hero = mCurRole(); hero && m_requestedStep.before)
        mSuccessWin->InitData(*hero, m_requestedStep, Player().mPlayerTempData);
}

// ---- Replacing the hero
void UI_RoleAwake::ClickReplaceBtn() {
    HOTFIX(ClickReplaceBtn);
    auto hero = mCurRole();
    if (hero->m_heroData->MaxStar < kTopStars) return TopTips::ShowTopTips(5538);
    if (DefenceReason(*hero) != 0) return TopTips::ShowTopTips(5501);
    if (hero->m_lock > 0) return TopTips::ShowTopTips(5502);
    UIManager::ShowUIForms(UIFormConst::HeroReplace, {hero});
}

void UI_RoleAwake::ClickHelpBtn() {
    HOTFIX(ClickHelpBtn);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9551});
}

// ---- The costs
void UI_RoleAwakeMatItems::SetItems(std::span<const HeroFormulaData::NeedItemData> formula) {
    HOTFIX(SetItems, formula);
    const auto end = std::ranges::find(formula, 0, &HeroFormulaData::NeedItemData::Number);
    const auto count = std::min(static_cast<std::size_t>(end - formula.begin()), Items.size());
    static constexpr int kFirstX[] = {-160, 0, -60, -160};  // position of the first item, by the number of items
    for (std::size_t i = 0; i < Items.size(); ++i) {
        const auto& item = Items[i];
        item->mIndex = static_cast<int>(i);
        item->node().SetLocalX(static_cast<float>(kFirstX[count] + static_cast<int>(i) * mDelayX));
        item->SetActive(i < count || formula.empty());
        if (i < count) item->SetCell(formula[i].Star, 0, formula[i].Number, std::max(formula[i].Group, 0), formula[i].HeroId);
        else item->SetNull();
    }
}

bool UI_RoleAwakeMatItems::HasMatNumEnough() const {
    HOTFIX(HasMatNumEnough);
    return std::ranges::all_of(Items, [](const auto& item) { return !item->mIsValid || item->mHasMore; });
}

void UI_RoleAwakeSkillCell::SetSkillIcon(const Ptr<const HeroData>& hero, int skill, int grade) {
    HOTFIX(SetSkillIcon, hero, skill, grade);
    const bool exists = hero && skill >= 0;
    node().SetActive(exists);
    if (!exists) return;
    mSkillPress->ShowSkill(hero, skill, grade);
    const bool hasTopStar = hero->MaxStar >= kTopStars;
    const int lit = hero->MaxStar - 5;  // the sixth star is the first of this kind
    mStarTop->SetActive(hasTopStar);
    for (int i = 0; i < static_cast<int>(mHeroStars.size()); ++i) {
        mHeroStars[static_cast<std::size_t>(i)]->SetActive(!hasTopStar && i < lit);
        mHeroStarsBk[static_cast<std::size_t>(i)]->SetActive(!hasTopStar && i >= lit);
    }
}
