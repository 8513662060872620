// Messages about the player's letters. Most responses change nothing here: the server sends each letter that a request has
// changed in a separate MailOneInfo message.
#include "core/Utility.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/mail/MailWindow.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

static Records<MailInfo>& Mails() { return Player().m_MailList; }

static auto FindMail(std::int64_t id) {
    return std::ranges::find(Mails(), id, [](const auto& mail) { return mail->mailId; });
}

// Refreshes the mail window, and the red point for unread letters in the main window.
static void Refresh(Args args) {
    UIManager::RefreshUIForms(UIFormConst::MailPanel, std::move(args));
    RefreshMainWindow(RefreshMain::MailRedPoint);
}

// ---- Letters
ON_MESSAGE(MailList) {
    Mails() = ReadList(msg["mailList"], Utility::JsonMailInfoInfo);
    Refresh({RefreshMail::MailUI});
}

ON_MESSAGE(MailOneInfo) {  // a new or changed letter
    auto mail = Utility::JsonMailInfoInfo(msg["mailInfo"]);
    auto old = FindMail(mail->mailId);
    if (old == Mails().end()) {
        Mails().push_back(mail);
        Refresh({RefreshMail::MailUI});
    } else {
        *old = mail;
        Refresh({RefreshMail::OneMailUI, mail});
    }
}

// ---- Responses to the player's actions
ON_MESSAGE(MailRead) { ShowError(msg); }

ON_MESSAGE(MailReceive) {
    if (!ShowError(msg)) ShowReceivedItems(msg, "itemId", "itemNum");
}

ON_MESSAGE(MailAllRec) {
    if (!ShowError(msg)) ShowReceivedItems(msg, "itemId", "itemNum");
}

ON_MESSAGE(MailDel) {
    if (ShowError(msg)) return;
    auto deleted = FindMail(msg["mailId"]);
    if (deleted == Mails().end()) return;
    Mails().erase(deleted);
    Refresh({RefreshMail::MailUI});
}

ON_MESSAGE(MailAllDel) {}  // the remaining letters arrive in a MailList message
