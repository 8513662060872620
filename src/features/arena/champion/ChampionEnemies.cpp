#include "features/arena/champion/ChampionEnemies.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/arena/champion/Champions.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/refresh/RefreshArenas.h"

// ---- Opening
void UI_ChampionArenaEnemyPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mRefreshBtn->onClick.Subscribe(this, &UI_ChampionArenaEnemyPanel::ClickRefreshBtn);
    CloseBtn->onClick.Subscribe(this, &UI_ChampionArenaEnemyPanel::CloseUIForm);
    SetCaptions({{mRefreshBtnDesc, 5177}, {mTitle, 5469}});
}

void UI_ChampionArenaEnemyPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mAfterFightDealing = false;
    mItemsObj->SetActive(false);
    for (const auto& item : mEnemyItems) item->SetItem(nullptr);
    SetPower();
    if (RegisterOpening(WinType_Champion::EnemyWin)) UpdateUIData();
}

void UI_ChampionArenaEnemyPanel::SetPower() {
    HOTFIX(SetPower);
    mPower->text = std::to_string(Player().CalcChampionArenaAtkAllPower());
}

void UI_ChampionArenaEnemyPanel::OnClose() {
    HOTFIX(OnClose);
    Player().RemovePreFightWin(WinType_Champion::EnemyWin);
    FinishDealing();  // after a fight the window below waits for this
}

void UI_ChampionArenaEnemyPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshChampionEnemies;
    const auto reason = data.Get<RefreshChampionEnemies>(0);
    if (reason == Batch) UpdateUIData();
    if (reason == Next) ClickRefreshBtn();
    if (reason == Refused) FinishDealing();
    if (reason != AfterFight) return;
    mAfterFightDealing = true;
    ClickRefreshBtn();
}

void UI_ChampionArenaEnemyPanel::OnReconnect() {  // the response with a new batch may have been lost
    HOTFIX(OnReconnect);
    UpdateUIData();
}

// ---- The pages of a batch. After the last one a new batch is requested.
void UI_ChampionArenaEnemyPanel::UpdateUIData() {
    HOTFIX(UpdateUIData);
    SetPower();  // the last attack may have changed the player's teams
    mItemsObj->SetActive(true);
    const auto& batch = Player().mChampionArenaEnemies;
    const int page = Player().mChampionArenaEnemyPage;
    if (page < 1) return QuestData();  // no batch has arrived yet
    const std::size_t first = static_cast<std::size_t>(page - 1) * mEnemyItems.size();
    if (page > 1 && first >= batch.size()) return QuestData();  // if even the first page is empty, there are no opponents
    for (std::size_t i = 0; i < mEnemyItems.size(); ++i)
        mEnemyItems[i]->SetItem(first + i < batch.size() ? batch[first + i] : nullptr);
    FinishDealing();
}

void UI_ChampionArenaEnemyPanel::FinishDealing() {
    HOTFIX(FinishDealing);
    if (std::exchange(mAfterFightDealing, false)) Player().FinishFightDeal(WinType_Champion::EnemyWin);
}

void UI_ChampionArenaEnemyPanel::ClickRefreshBtn() {
    HOTFIX(ClickRefreshBtn);
    ++Player().mChampionArenaEnemyPage;
    UpdateUIData();
}

void UI_ChampionArenaEnemyPanel::QuestData() {
    HOTFIX(QuestData);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::ARENASENIORRANDOM));
}

// ---- An opponent
void UI_ChampionArenaEnemyItem::Awake() {
    HOTFIX(Awake);
    mBattleBtn->onClick.Subscribe(this, &UI_ChampionArenaEnemyItem::ClickBattleBtn);
    mHeadBtn->onClick.Subscribe(this, &UI_ChampionArenaEnemyItem::ClickHeadBtn);
    SetCaptions({{mPointDesc, 5243}, {mBattleBtnDesc, 5102}});
}

void UI_ChampionArenaEnemyItem::SetItem(Shared<ChampionArenaRandomEnemyData> enemy) {
    HOTFIX(SetItem, enemy);
    mRoot->SetActive(enemy != nullptr);
    if (!enemy) return;
    PlayerGuid = enemy->mPlayerGid;
    ShowPlayerHead(*this, enemy->mHeadId, {mHeadIcon, mFrameBK, mCampIcon});
    mName->text = enemy->mPlayerName;
    mServerName->text = enemy->mSeverName;
    mPower->text = std::to_string(enemy->mPower);
    mLevel->text = std::to_string(enemy->mLevel);
    mPoint->text = std::to_string(enemy->mPoint);
    mCostNum->text = std::to_string(GameConfigData::ChampionFightCost);
}

void UI_ChampionArenaEnemyItem::ClickBattleBtn() {
    HOTFIX(ClickBattleBtn);
    AttackChampion(PlayerGuid);
}

void UI_ChampionArenaEnemyItem::ClickHeadBtn() {
    HOTFIX(ClickHeadBtn);
    RequestDefence(PlayerGuid);
}
