// Messages about the player's letters. Whatever a request changes is sent in separate messages.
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

static void Refresh(Args args) {  // also updates the red point in the main window
    UIManager::RefreshUIForms(UIFormConst::MailPanel, std::move(args));
    RefreshMainWindow(RefreshMain::MailRedPoint);
}

ON_MESSAGE(MailList) {
    Mails() = ReadList(msg["mailList"], Utility::JsonMailInfoInfo);
    Refresh({RefreshMail::MailUI});
}

ON_MESSAGE(MailOneInfo) {
    auto mail = Utility::JsonMailInfoInfo(msg["mailInfo"]);
    auto old = std::ranges::find(Mails(), mail->mailId, [](const auto& other) { return other->mailId; });
    if (old == Mails().end()) {
        Mails().push_back(mail);
        return Refresh({RefreshMail::MailUI});
    }
    *old = mail;
    Refresh({RefreshMail::OneMailUI, mail});
}

ON_MESSAGE(MailRead) { ShowError(msg); }
static void ShowAttachments(const JsonData& msg) { ShowReceivedItems(msg, "itemId", "itemNum"); }

ON_MESSAGE(MailReceive) {
    if (!ShowError(msg)) ShowAttachments(msg);
}

ON_MESSAGE(MailAllRec) {
    if (!ShowError(msg)) ShowAttachments(msg);
}

ON_MESSAGE(MailDel) {
    if (ShowError(msg)) return;
    const std::int64_t id = msg["mailId"];
    auto deleted = std::ranges::find(Mails(), id, [](const auto& other) { return other->mailId; });
    if (deleted == Mails().end()) return;
    Mails().erase(deleted);
    Refresh({RefreshMail::MailUI});
}

ON_MESSAGE(MailAllDel) { static_cast<void>(msg); }  // the server sends the new list separately
