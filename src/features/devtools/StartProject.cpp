/*
 * Loads the tables one after the other and opens the window only when both are there.
 */
#include "features/devtools/StartProject.h"

#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "ui/UIManager.h"

void StartProject::Start() {
    HOTFIX(Start);
    StartRoutine(Open());
}

Routine StartProject::Open() {
    HOTFIX_ROUTINE(Open);
    Utility::CreateCoroutineContainer();
    co_await TableWrapper<UIFormData>::Load("DemoUI/UIForm");
    co_await TableWrapper<LanguageData>::Load("Table/Languages_zh_Hans");
    UIManager::ShowMainUI(4);
}
