#pragma once
#include "ui/UIBaseForm.h"

// A window for testers, if the server allows it. Its buttons send commands that give items and heroes or reset features. The name
// of a button's node is the command.
class GMTool : public UIBaseForm {
    FIELDS(GMTool, UIBaseForm, m_ItemTabId, m_ItemNum, additemButton, wearequipButton, addheroButton, m_addinstance, m_tower,
           m_artifact, m_dungeonBtn, m_fieldisleBtn, m_resetInvestPlanBtn, m_resetSpeedUpBtn, monthCardButton, m_testBtn,
           m_CloseBtn, m_closeFPSGM)
    OPTIONAL_FIELDS(GMTool, ItemTabId, ItemNum)
public:
    void OnAwake() override;

private:
    void GMOnClick(std::string name);
    void QuestGM(std::string name, std::string id, int count);
    void OneKeyAllOK();
    void CloseFPSGM();

    Ref<InputField> m_ItemTabId, m_ItemNum;
    Ref<Button> additemButton, wearequipButton, addheroButton, m_addinstance, m_tower, m_artifact, m_dungeonBtn, m_fieldisleBtn,
        m_resetInvestPlanBtn, m_resetSpeedUpBtn, monthCardButton, m_testBtn, m_CloseBtn, m_closeFPSGM;
    std::string ItemTabId;  // of the last command; used again if the input field is empty
    int ItemNum = 0;
};
