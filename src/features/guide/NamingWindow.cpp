#include "features/guide/NamingWindow.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "features/guide/StepGuide.h"
#include "features/guide/Tutorial.h"
#include "net/NetGameManager.h"
#include "platform/base/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/input/TypedText.h"
#include "ui/tips/TopTips.h"

STATIC_FIELDS(UI_RandomPlayerName, longNameFirstComponents, longNameSecondComponents, longNameThirdComponents,
              shortNameFirstComponents, shortNameSecondComponents)

// ---- Opening
void UI_RandomPlayerName::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_RandomBtn->onClick.Subscribe(this, &UI_RandomPlayerName::RandomClick);
    m_OkBtn->onClick.Subscribe(this, &UI_RandomPlayerName::OkClick);
    GetName();
    RandomClick();
}

void UI_RandomPlayerName::Start() {
    HOTFIX(Start);
    SetCaptions({{m_Title, 5005}, {m_Tips, 5004}, {m_Placeholder, 1018}, {m_Ok, 5063}});
    Tutorial::Block(false);
}

// ---- Random names
void UI_RandomPlayerName::GetName() {
    HOTFIX(GetName);
    for (auto* parts : {&longNameFirstComponents, &longNameSecondComponents, &longNameThirdComponents, &shortNameFirstComponents,
                        &shortNameSecondComponents})
        parts->clear();
    constexpr int kLong = 1, kShort = 2;
    for (const RandomNameData& row : TableWrapper<RandomNameData>::Instance->GetDictionary()) {
        if (row.Type == kLong) {
            longNameFirstComponents.push_back(row.FirstName);
            longNameSecondComponents.push_back(row.MiddleName);
            longNameThirdComponents.push_back(row.LastName);
        }
        if (row.Type == kShort) {
            shortNameFirstComponents.push_back(row.FirstName);
            shortNameSecondComponents.push_back(row.MiddleName);
        }
    }
}

static std::string PickRandom(const std::vector<std::string>& parts) {
    return parts.empty() ? "" : parts[static_cast<std::size_t>(Random::Int(0, static_cast<int>(parts.size())))];
}

std::string UI_RandomPlayerName::RandomName() {
    HOTFIX(RandomName);
    const bool longName = Random::Int(0, 2) == 1;  // 0 or 1
    if (longName)
        return PickRandom(longNameFirstComponents) + PickRandom(longNameSecondComponents) + PickRandom(longNameThirdComponents);
    return PickRandom(shortNameFirstComponents) + PickRandom(shortNameSecondComponents);
}

void UI_RandomPlayerName::RandomClick() {
    HOTFIX(RandomClick);
    TypedText::Of(m_PlayerNameInput)->Write(RandomName());
}

// ---- Sending the name
void UI_RandomPlayerName::OkClick() {
    HOTFIX(OkClick);
    const std::string name = TypedText::Of(m_PlayerNameInput)->Read();
    if (name.empty()) return TopTips::ShowTopTips(1077);  // "Please enter something first"
    m_sentName = name;
    m_responseLost = false;
    NetGameManager::sendmsg(GAME_MSG_ID::CHANGE_NAME, {{"name", name}});
}

// Called when the server has accepted the name. Closing destroys this window.
void UI_RandomPlayerName::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (UI_GuidPanel::mInstance) UI_GuidPanel::mInstance->ContinueGuide(UI_GuidPanel::NamingStep);
    Tutorial::Block(true);
    CloseUIForm();
}

// The first name can be set only once, so the server may refuse a second attempt if only its response was lost. OnUpdate checks
// whether the name has been set, as the player's data may arrive some time after the reconnection.
void UI_RandomPlayerName::OnReconnect() {
    HOTFIX(OnReconnect);
    m_responseLost = !m_sentName.empty();
}

void UI_RandomPlayerName::OnUpdate() {
    HOTFIX(OnUpdate);
    if (m_responseLost && Player().m_name == m_sentName) OnRefreshData({});
}
