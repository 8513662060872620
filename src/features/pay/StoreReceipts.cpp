// Receipts of the app store. Each is sent repeatedly until the launch server has confirmed it.
#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/GameData.h"
#include "hotpatch/Hotfix.h"
#include "net/LaunchManager.h"
#include "platform/base/Bytes.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "sdk/SDK.h"

static std::string PayFile() { return App::dataFolder + "/st.info"; }

// Inverts all bytes, so that the file does not show its content at first sight. A second call restores the text.
static std::string Mask(std::string text) {
    Xor(text, "\xFF");
    return text;
}

void GameData::loadPayinfo() {
    HOTFIX(loadPayinfo);
    if (!Files::Exists(PayFile())) return;
    auto read = [this] {
        auto stored = Json::To<paylist>(Mask(Files::Read(PayFile()).value()));
        for (const payinfo& pay : m_payinfo.plist) {  // keeps receipts that could not be saved
            auto same = [&](const payinfo& other) { return other.orderid == pay.orderid && other.receipt == pay.receipt; };
            if (std::ranges::none_of(stored.plist, same)) stored.plist.push_back(pay);
        }
        m_payinfo = std::move(stored);
    };
    if (!Guarded(read)) Files::Move(PayFile(), PayFile() + ".unreadable");  // kept, as it may contain receipts for purchases
}

void GameData::storePayinfo() {
    HOTFIX(storePayinfo);
    Global::SaveFile(PayFile(), Mask(Json::From(m_payinfo)));
}

void GameData::tick() {
    HOTFIX(tick);
    const double now = Clock::Now();
    if (!m_sendpaytime || (now - *m_sendpaytime) * 1000 <= payinterval) return;
    m_sendpaytime = now;
    for (const payinfo& pay : m_payinfo.plist) sendReceipt(pay.orderid, pay.receipt);
}

void GameData::CheckReceipt(std::string orderid, std::string receipt) {
    HOTFIX(CheckReceipt, orderid, receipt);
    if (!m_sendpaytime) loadPayinfo();  // the store may respond before the launch server
    m_payinfo.plist.push_back({orderid, receipt});
    storePayinfo();
    m_sendpaytime = Clock::Now();
    sendReceipt(orderid, receipt);
}

void GameData::FinishReceipt(std::string orderid) {
    HOTFIX(FinishReceipt, orderid);
    auto found = std::ranges::find(m_payinfo.plist, orderid, &payinfo::orderid);
    if (found == m_payinfo.plist.end()) return;
    m_payinfo.plist.erase(found);
    storePayinfo();
}

void GameData::sendReceipt(std::string orderid, std::string receipt) {
    HOTFIX(sendReceipt, orderid, receipt);
    GameManager::Launch()->sendmsg(LAUNCH_MSG_ID::RECEIPT, {{"ver", Utility::version()},
                                                            {"cid", static_cast<int>(SDK::current()->m_channel)},
                                                            {"payid", orderid},
                                                            {"receipt", receipt}});
}
