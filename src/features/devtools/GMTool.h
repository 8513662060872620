#pragma once
#include "ui/UIBaseForm.h"

// For testers, where the server allows it: commands that give items and heroes, or bring features back to their start. What a
// button does is told by its object's name.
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
    std::string ItemTabId;  // of the last command: a field that is left empty means the same again
    int ItemNum = 0;
};
