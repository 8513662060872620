#pragma once
#include "ui/UIBaseForm.h"

// Asks a new player for a name, and offers one. The guide goes on once the server has accepted it.
class UI_RandomPlayerName : public UIBaseForm {
    FIELDS(UI_RandomPlayerName, UIBaseForm, m_PlayerNameInput, m_RandomBtn, m_OkBtn, m_Title, m_Tips, m_Placeholder, m_Ok)
public:
    void OnAwake() override;
    void Start() override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnUpdate() override;

    // Parts of names, from their table.
    static inline std::vector<std::string> longNameFirstComponents, longNameSecondComponents, longNameThirdComponents;
    static inline std::vector<std::string> shortNameFirstComponents, shortNameSecondComponents;

private:
    void GetName();
    std::string RandomName();
    void RandomClick();
    void OkClick();

    Ref<InputField> m_PlayerNameInput;
    Ref<Button> m_RandomBtn, m_OkBtn;
    Ref<Text> m_Title, m_Tips, m_Placeholder, m_Ok;
    std::string m_sent;  // what the player has asked for last
    bool m_answerLost = false;  // maybe, with the connection
};
