/*
 * Runs the guild skill window: it shows one career's chain of skills, the details and price of the
 * selected skill, and sends requests to level up or reset. Choosing a tab sets the career, redraws
 * the cells and selects the first skill. Cells hold no levels of their own but ask the panel
 * through LevelAt and SkillAt, which read the player data and the skill table for the current
 * career. Requests change nothing on screen; the responses come back through OnRefreshData, which
 * either animates a level-up or redraws the levels at once.
 */
#include "features/guild/skills/SkillsWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "features/guild/GuildTabs.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/skills/SkillValues.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/boxes/CountDialog.h"
#include "ui/tips/TopTips.h"

static constexpr int kGuildCoin = 16;  // item id

int PlayerData::GetGuildSkillTabId(int index, int carrer) {
    HOTFIX(GetGuildSkillTabId, index, carrer);
    // Here index counts from 1, and the result 0 means that there is no such skill.
    if (index > UI_GuildSkillPanel::MaxCount) return 0;
    const auto& rows = TableWrapper<GuildSkillData>::Instance->GetDictionary();
    if (mGuildSkillTabIds.empty())  // only patches use this list
        std::ranges::transform(rows, std::back_inserter(mGuildSkillTabIds), &GuildSkillData::_id);
    for (const GuildSkillData& row : rows)
        if (row.Type == carrer && row.Index == index) return row.ID;
    return 0;
}

// ---- Opening
void UI_GuildSkillPanel::OnAwake() {
    HOTFIX(OnAwake);
    mTagController->OnSelect = {this, &UI_GuildSkillPanel::ClickToggle};
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mLevelUpBtn->onClick.Subscribe(this, &UI_GuildSkillPanel::ClickSkillLevelUp);
    mRefreshBtn->onClick.Subscribe(this, &UI_GuildSkillPanel::ClickReset);
    mCloseBtn->onClick.Subscribe(this, &UI_GuildSkillPanel::CloseUIForm);
    mCloseBtn2->onClick.Subscribe(this, &UI_GuildSkillPanel::CloseUIForm);
    mCloseResetBtn->onClick.Subscribe(this, &UI_GuildSkillPanel::CloseResetWin);
    mQuesetResetBtn->onClick.Subscribe(this, &UI_GuildSkillPanel::QuesetReset);
    SetCaptions({{mTitleDesc, 5357}, {mBtnDesc, 5353}, {mDesc1, 5393}, {mDesc2, 5392}, {mDesc3, 5063}});
}

void UI_GuildSkillPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    CloseResetWin();
    SetMatNum();
    // ClickToggle ignores the tab that is already current. Since -1 matches no tab, opening the
    // window again on tab 0 still loads its skills and levels.
    mCurTagIndex = -1;
    mTagController->Select(0);
}

void UI_GuildSkillPanel::ClickToggle(int tab) {
    HOTFIX(ClickToggle, tab);
    if (tab == mCurTagIndex) return;
    mCurTagIndex = tab;
    // Careers count from 1 and tabs from 0, so tab 2 shows career 3. This must be set before the
    // cells are redrawn, because LevelAt and SkillAt depend on it.
    mCurCarrerType = tab + 1;
    const auto icon = static_cast<std::size_t>(tab);
    if (icon < mCareers.size()) mCurCareerIcon->SetSprite(mCareers[icon]);
    SetSkillItems();
    SetSelectedInfo(0);
}

// ---- Refreshing
void UI_GuildSkillPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return;
    // The balances and the price are updated for any reason of refresh; the two checks below add
    // the work for changed levels.
    SetMatNum();
    if (auto skill = SkillAt(mCurSlectedSkillIndex)) ShowCosts(*skill);  // the next level may have become affordable
    // LevelUp lets a newly completed line fill gradually, while Levels, used after a reset, sets
    // the lines at once.
    if (data.Get<RefreshGuildSkill>(0) == RefreshGuildSkill::LevelUp) UpLevel();
    if (data.Get<RefreshGuildSkill>(0) == RefreshGuildSkill::Levels) ShowLevels();
}

void UI_GuildSkillPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    // Costs matches neither of the level checks in OnRefreshData, so a changed inventory leaves
    // the cells and their running animations alone.
    OnRefreshData({RefreshGuildSkill::Costs});
}

void UI_GuildSkillPanel::OnReconnect() {  // a skill may have been learned although the response was lost
    HOTFIX(OnReconnect);
    SetMatNum();
    ShowLevels();
}

void UI_GuildSkillPanel::ShowLevels() {
    HOTFIX(ShowLevels);
    SetSkillItems();
    // Selecting the same skill again also reads its level anew, which the price and the attributes
    // are based on.
    SetSelectedInfo(mCurSlectedSkillIndex);  // updates the price
}

void UI_GuildSkillPanel::SetMatNum() {
    HOTFIX(SetMatNum);
    mOwnGold->text = Global::SetCurrencyShow(Player().m_gold);
    mOwnItem->text = Global::SetCurrencyShow(Player().GetItemCount(kGuildCoin));
}

int UI_GuildSkillPanel::LevelAt(int index) const {
    HOTFIX(LevelAt, index);
    const auto found = Player().mGuildSkillLevels.find(mCurCarrerType);
    if (found == Player().mGuildSkillLevels.end()) return 0;  // the server has not sent the levels yet
    const std::vector<int>& levels = found->second;
    const auto skill = static_cast<std::size_t>(index);
    // A skill beyond the end of the list counts as not learned: with three levels sent, index 5
    // gives 0. A negative index becomes a huge unsigned number and gives 0 too.
    return skill < levels.size() ? levels[skill] : 0;
}

Ptr<const GuildSkillData> UI_GuildSkillPanel::SkillAt(int index) const {
    HOTFIX(SkillAt, index);
    // The window counts skills from 0 and the table from 1, so index 7 finds the row with Index 8.
    return TableWrapper<GuildSkillData>::Instance->GetData(Player().GetGuildSkillTabId(index + 1, mCurCarrerType));
}

void UI_GuildSkillPanel::SetSkillItems() {
    HOTFIX(SetSkillItems);
    for (const Ref<UI_GuildSkillItem>& item : mSkillItems) {
        item->SetSkillItem();
        // Besides setting the line, this stops a fill that is still running for the career shown
        // before.
        item->UpdateConnector(false);
    }
}

void UI_GuildSkillPanel::UpLevel() {  // updates all skills: the selection may have changed since the request
    HOTFIX(UpLevel);
    // Levels are already in the player data, so a cell needs no argument to find out whether its
    // text or line has changed.
    for (const Ref<UI_GuildSkillItem>& item : mSkillItems) item->UpLevel();
    SetSelectedInfo(mCurSlectedSkillIndex);
}

void UI_GuildSkillPanel::UnlockNext(int index) {
    HOTFIX(UnlockNext, index);
    // The index is that of the cell whose line has filled. The last cell has no line and so does
    // not get here; for it, at() would throw.
    mSkillItems.at(static_cast<std::size_t>(index + 1))->SetLight(true);
}

// ---- The selected skill
void UI_GuildSkillPanel::SetSelectedInfo(int index) {
    HOTFIX(SetSelectedInfo, index);
    mCurSlectedSkillIndex = index;
    // The index and the level are stored first because the three Show methods below read them from
    // the members, not from arguments.
    mCurSlectedSkillLevel = LevelAt(index);
    for (const Ref<UI_GuildSkillItem>& item : mSkillItems) item->SetSlectedState(index);
    auto skill = SkillAt(index);
    if (!skill) return;
    SetImageSprite(mSkillIcon, skill->Icon, false);
    mSkillName->text = Global::GetCareerName(skill->Type) + Global::TextOf(skill->Name);
    ShowRequirement(*skill);
    ShowAttributes(*skill);
    ShowCosts(*skill);
}

void UI_GuildSkillPanel::ShowRequirement(const GuildSkillData& skill) {  // the previous skill may need a higher level first
    HOTFIX(ShowRequirement, skill);
    // This repeats the rule of UI_GuildSkillItem::IsUnlocked, so the two must change together.
    // With DemandLv 5 and the previous skill at level 3, this skill is locked.
    const bool locked = mCurSlectedSkillIndex > 0 && LevelAt(mCurSlectedSkillIndex - 1) < skill.DemandLv;
    // A skill at its highest level has nothing left to unlock, so the hint is hidden.
    mLevelLessDesc->SetActive(locked && mCurSlectedSkillLevel < skill.LvMax);
    mLevelLessDesc->text = Format(Global::TextOf(5356), skill.DemandLv);
    SetGrey(mQuestBtnIcon, locked);
}

void UI_GuildSkillPanel::ShowAttributes(const GuildSkillData& skill) {
    HOTFIX(ShowAttributes, skill);
    const std::array current{mAttrNow1, mAttrNow2};
    const std::array next{mAttrNext1, mAttrNext2};
    const std::array arrows{mArrow1, mArrow2};
    const bool hasNextLevel = mCurSlectedSkillLevel < skill.LvMax;
    for (std::size_t i = 0; i < current.size(); ++i) {
        // A skill may have fewer attributes than the window has rows, and an entry whose
        // description id is below 1 counts as absent.
        const bool exists = i < skill.AttrType.size() && skill.AttrType[i].AttrTypeDes >= 1;
        current[i]->SetActive(exists);
        arrows[i]->SetActive(exists && hasNextLevel);
        next[i]->SetActive(exists && hasNextLevel);
        // SkillValue would throw for an entry that the table row does not have.
        if (!exists) continue;
        current[i]->text = Global::GetCareerName(skill.Type) + Global::TextOf(skill.AttrType[i].AttrTypeDes) +
                           SkillValue(skill, i, mCurSlectedSkillLevel);
        // At the highest level this text is still set, but its node has been hidden above.
        next[i]->text = SkillValue(skill, i, mCurSlectedSkillLevel + 1);
    }
}

// Returns the price, in red if the player does not have enough.
static std::string Price(std::int64_t price, std::int64_t owned) { return PriceText(owned >= price, std::to_string(price)); }

void UI_GuildSkillPanel::ShowCosts(const GuildSkillData& skill) {
    HOTFIX(ShowCosts, skill);
    const std::int64_t level = std::max(0, mCurSlectedSkillLevel);
    // The price of the next level grows evenly: with an activation price of 100 and a base of 50,
    // the first level costs 100 and going from level 3 to 4 costs 250. The 64-bit level keeps the
    // product from being computed in int.
    const std::int64_t gold = skill.ActivateGold + level * skill.BaseGold;
    const std::int64_t coins = skill.ActivateGuild + level * skill.BaseGuild;
    mObj1->SetActive(level < skill.LvMax);
    mNeedGoldNum->text = Price(gold, Player().m_gold);
    mNeedItemNum->text = Price(coins, Player().GetItemCount(kGuildCoin));
}

// ---- The player's actions
void UI_GuildSkillPanel::ClickSkillLevelUp() {
    HOTFIX(ClickSkillLevelUp);
    // The server counts skills from 1. The level on screen stays as it is until the response
    // arrives and OnRefreshData runs UpLevel.
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDSKILLUP, {{"type", mCurCarrerType}, {"index", mCurSlectedSkillIndex + 1}});
}

bool UI_GuildSkillPanel::IsSkillLevelMoreZore() const {
    HOTFIX(IsSkillLevelMoreZore);
    // LevelAt reads the current career, so levels in other careers do not make a reset possible
    // here.
    for (int index = 0; index < MaxCount; ++index)
        if (LevelAt(index) > 0) return true;
    return false;
}

void UI_GuildSkillPanel::ClickReset() {
    HOTFIX(ClickReset);
    if (!IsSkillLevelMoreZore()) return TopTips::ShowTopTips(5401);  // "There is nothing to reset"
    const auto& resets = Player().mGuildSkillRestInfos;
    const auto career = static_cast<std::size_t>(mCurTagIndex);
    // An entry of 0 makes the reset free, and a missing entry counts as paid: with the entries 0
    // and 2, the first tab is free while the second and third show the price.
    const bool free = career < resets.size() && resets[career] == 0;
    mResetNeedDiamond->text = free ? "0" : std::to_string(GameConfigData::GuildSkillResetDiamond);
    mResetWinObj->SetActive(true);
}

void UI_GuildSkillPanel::QuesetReset() {
    HOTFIX(QuesetReset);
    // The request names just the career. The old levels stay visible until the response refreshes
    // the window.
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDRESET, {{"type", mCurCarrerType}});
    CloseResetWin();
}

void UI_GuildSkillPanel::CloseResetWin() {
    HOTFIX(CloseResetWin);
    mResetWinObj->SetActive(false);
}
