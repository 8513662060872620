// Chat messages are translated by the launch server.
#include "core/GameManager.h"
#include "hotpatch/Hotfix.h"
#include "net/LaunchManager.h"

void GameManager::SendTranslate(int id, std::string str, TranslateCallBack cb) {
    HOTFIX(SendTranslate, id, str, cb);
    // One callback is kept for all requests, and a new request replaces it. The id is handed back
    // with the result, so that the callback can tell which text was translated.
    m_trcb = std::move(cb);
    m_launch->sendmsg(LAUNCH_MSG_ID::TRANSLATE, {{"id", id}, {"str", str}, {"lang", static_cast<int>(Global::CurrLanguage)}});
}

void GameManager::FinishTranslate(int id, std::string str) {
    HOTFIX(FinishTranslate, id, str);
    m_trcb.Call(id, str);
}
