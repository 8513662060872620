#include "data/PlayerData.h"
#include "features/main/UI_Main.h"
#include "net/MessageHandler.h"
#include "ui/tips/TopTips.h"

// The player's progress in the guide. The main tasks are shown once the guide is finished.
ON_MESSAGE(GuideInfo) {
    if (ShowError(msg)) return;
    Player().m_guideId = msg["guideid"];
    if (!Player().HasUnfinishedGuide() && UI_Main::mInstance) UI_Main::mInstance->m_MainTaskPreTips->Send("RefreshTaskTips");
}
