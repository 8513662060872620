#include "features/devtools/TestScenes.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "data/TableManager.h"
#include "hotpatch/Hotfix.h"
#include "loading/LoadManager.h"
#include "loading/LoadScene.h"
#include "platform/assets/Bundle.h"
#include "platform/assets/Template.h"
#include "ui/GlobalUI.h"

// Creates and loads what all scenes rely on.
static Routine Prepare() {
    GameManager::Create();
    Player().m_guideId = -1;
    co_await TableManager::FirstLoadTables();
    co_await TableManager::LoadTables();
    BuiltIn::Load<Template>("GlobalUI")->Make();
    co_await GlobalUI::Active->Preload();
    co_await GlobalUI::Active->Preload1();
    BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot)->SetActive(false);
}

static Routine OpenAlone(std::string name) {
    co_await Prepare();
    co_await LoadManager::LoadScene(name, false);
}

Routine TestScenes::Open(std::string name) {
    HOTFIX_STATIC(TestScenes, Open, name);
    return OpenAlone(std::move(name));
}
