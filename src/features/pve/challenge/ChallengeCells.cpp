/*
 * Fills the cells of the challenge window and works out how many fights a type has left. An entry
 * for a type passes its index on through OnChoose, while the row of a level opens the formation
 * window for that level, provided ChallengesLeft still finds a fight for its type.
 */
#include "features/pve/challenge/ChallengeCells.h"

#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/tables/StageTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/cells/RewardCells.h"
#include "ui/tips/TopTips.h"

const ChallengeListData* ChallengesOf(int type) {
    const auto& all = Player().mChallengelist.challengeListdata;
    // Type 0, which stands for no selection, gives null too. The pointer leads into the player's
    // own list, so don't keep it past a message that replaces the list.
    if (type < 1 || type > static_cast<int>(all.size())) return nullptr;
    return &all[static_cast<std::size_t>(type) - 1];
}

int ChallengesLeft(int type) {
    const ChallengeListData* record = ChallengesOf(type);
    // Bought fights add to the free ones: with cgtimes 3, buynum 2 and fightnum 4, one is left.
    return record ? record->buynum + GameConfigData::cgtimes - record->fightnum : 0;
}

// ---- A type of challenge
void UI_ChallengeType::Awake() {
    HOTFIX(Awake);
    m_HelpBtn->onClick.Subscribe(this, &UI_ChallengeType::HelpBtn);
    m_ChallengeBtn->onClick.Subscribe(this, &UI_ChallengeType::ChallengeBtnClick);
    SetCaptions({{m_BtnText, 1110}});
}

void UI_ChallengeType::SetIndex(int newIndex) {
    HOTFIX(SetIndex, newIndex);
    index = newIndex;
    // The index counts from 0, the types from 1.
    m_Title->text = GetTitle(newIndex + 1);
}

std::string UI_ChallengeType::GetTitle(int type) {
    HOTFIX_STATIC(UI_ChallengeType, GetTitle, type);
    // Types 1 to 3 use the texts 1106 to 1108.
    return type >= 1 && type <= 3 ? Global::GetString(1105 + type) : "";
}

void UI_ChallengeType::ShowRedPoint(bool visible) {
    HOTFIX(ShowRedPoint, visible);
    m_RedPoint->SetActive(visible);
}

void UI_ChallengeType::HelpBtn() {
    HOTFIX(HelpBtn);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9510 + index});
}

void UI_ChallengeType::ChallengeBtnClick() {
    HOTFIX(ChallengeBtnClick);
    OnChoose.Call(index);
}

// ---- A level
void UI_ChallengeItem::Awake() {
    HOTFIX(Awake);
    m_ChallengeBtn->onClick.Subscribe(this, &UI_ChallengeItem::ChallengeBtnClick);
}

void UI_ChallengeItem::SetItemUI(const ChallengeData& row, int position) {
    HOTFIX(SetItemUI, row, position);
    static constexpr const char* numerals[] = {"Ⅰ", "Ⅱ", "Ⅲ", "Ⅳ", "Ⅴ", "Ⅵ", "Ⅶ", "Ⅷ", "Ⅸ", "Ⅹ", "Ⅺ", "Ⅻ"};
    m_id = row.ID;
    m_type = row.Type;
    // Position 0 gives Ⅰ and 11 gives Ⅻ; levels after that show no numeral.
    m_Lvl->text = position >= 0 && position < static_cast<int>(std::size(numerals)) ? numerals[position] : "";
    m_power->text = Global::SetCurrencyShow(row.Power);
    // Reaching row.Lv exactly is enough. The label, the click and the grey image all follow this
    // flag, so they have to change together.
    const bool open = Player().m_level >= row.Lv;
    m_NeedLvl->text = open ? Global::GetString(1110) : "Lv" + std::to_string(row.Lv);
    m_ChallengeBtn->interactable = open;
    SetGrey(m_ChallengeBtn->image, !open);
    ShowReward(*m_ItemList[0], row.ItemId1, row.Num1);
    ShowReward(*m_ItemList[1], row.ItemId2, row.Num2);
}

void UI_ChallengeItem::ChallengeBtnClick() {
    HOTFIX(ChallengeBtnClick);
    // Checked before the formation window opens, so that the player doesn't set up a team without
    // a fight left.
    if (ChallengesLeft(m_type) <= 0) return TopTips::ShowTopTips(1112);
    UIManager::ShowUIForms(UIFormConst::Formation,
                           {0, FormationType::Challenge, LoadTeam(PlayerPrefsKeys::challengFightDefTeam), m_id});
}
