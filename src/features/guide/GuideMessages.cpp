#include "data/PlayerData.h"
#include "features/main/UI_Main.h"
#include "net/MessageHandler.h"
#include "ui/tips/TopTips.h"

// How far the guide has come. The main tasks begin once it is over.
ON_MESSAGE(GuideInfo) {
    if (ShowError(msg)) return;
    Player().m_guideId = msg["guideid"];
    if (!Player().IsLed() && UI_Main::mInstance) UI_Main::mInstance->m_MainTaskPreTips->Send("RefreshTaskTips");
}
