#pragma once
#include "ui/UIBaseForm.h"

// Asks a new player for a name and suggests a random one. The guide continues once the server has accepted the name.
class UI_RandomPlayerName : public UIBaseForm {
    FIELDS(UI_RandomPlayerName, UIBaseForm, m_PlayerNameInput, m_RandomBtn, m_OkBtn, m_Title, m_Tips, m_Placeholder, m_Ok)
public:
    void OnAwake() override;
    void Start() override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnUpdate() override;

    // Parts for random names, from the RandomNameData table.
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
    std::string m_sentName;  // the name that was last sent to the server
    bool m_responseLost = false;  // possibly: the connection was lost after a name had been sent
};
