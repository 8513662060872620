/*
 * Sends test commands to the server, each with a name, an id and a count. The command buttons
 * share GMOnClick, which reads the input fields, while OneKeyAllOK skips the fields and calls
 * QuestGM directly with fixed amounts. The id and count last entered are kept in the form, so an
 * empty field repeats the earlier value.
 */
#include "features/devtools/GMTool.h"

#include "core/ParseInt.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "features/devtools/DebugInfo.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "ui/refresh/RefreshMain.h"

ON_MESSAGE(GM) {}  // the server sends the changes in separate messages

void GMTool::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    // The handler receives the button that was clicked, so one function serves them all. Renaming
    // a button's node changes the command it sends.
    for (const Ref<Button>& command : {additemButton, wearequipButton, addheroButton, m_addinstance, m_tower, m_artifact,
                                       m_dungeonBtn, m_fieldisleBtn, m_resetInvestPlanBtn, m_resetSpeedUpBtn, monthCardButton})
        command->onClick.Subscribe(this, [this](Button& button) { GMOnClick(button.node().name); });
    m_testBtn->onClick.Subscribe(this, &GMTool::OneKeyAllOK);
    m_CloseBtn->onClick.Subscribe(this, &GMTool::CloseUIForm);
    m_closeFPSGM->onClick.Subscribe(this, &GMTool::CloseFPSGM);
}

void GMTool::GMOnClick(std::string name) {
    HOTFIX(GMOnClick, name);
    if (!m_ItemTabId->Value().empty()) ItemTabId = m_ItemTabId->Value();
    if (!m_ItemNum->Value().empty()) {
        const std::optional<int> count = ParseInt(m_ItemNum->Value());
        // Text that is not a number sends nothing. The id has already been taken over by then and
        // stays for the next click.
        if (!count) return;
        ItemNum = *count;
    }
    QuestGM(name, ItemTabId, ItemNum);
}

void GMTool::QuestGM(std::string name, std::string id, int count) {
    HOTFIX(QuestGM, name, id, count);
    NetGameManager::sendmsg(GAME_MSG_ID::GM, {{"name", name}, {"num1", id}, {"num2", count}});
}

void GMTool::OneKeyAllOK() {
    HOTFIX(OneKeyAllOK);
    constexpr int kLastCurrencyId = 39, kItems = 1'000'000, kHeroes = 250;
    // Both ends are included, so this sends 40 messages, for the ids 0 to 39.
    for (int item = 0; item <= kLastCurrencyId; ++item) QuestGM("additem", std::to_string(item), kItems);
    for (const HeroData& hero : TableWrapper<HeroData>::Instance->GetDictionary())
        if (hero.Show == 1) QuestGM("addhero", std::to_string(hero.ID), kHeroes);
}

void GMTool::CloseFPSGM() {  // hides the debugging tools, for screenshots
    HOTFIX(CloseFPSGM);
    // Active is empty if no DebugInfo has been created yet.
    if (DebugInfo::Active) DebugInfo::Active->SetVisible(false);
    RefreshMainWindow(RefreshMain::HideGM);
    CloseUIForm();
}
