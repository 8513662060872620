#include "net/PaymentResults.h"

#include "core/json/JsonExt.h"
#include "hotpatch/Hotfix.h"
#include "net/GameMessages.h"
#include "net/NetClients.h"
#include "platform/base/Clock.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"

struct PaymentResult {
    FIELDS(PaymentResult, void, sid, msg)
    int sid = 0;
    std::string msg;
    std::optional<double> sent = std::nullopt;  // Clock::Now when it was sent on the current connection
};
struct PaymentFile {
    FIELDS(PaymentFile, void, results)
    std::vector<PaymentResult> results;
};

static std::string FileName() { return App::dataFolder + "/payments.json"; }
static std::vector<PaymentResult>& Results() {
    static auto& file = *[] {
        auto read = std::make_unique<PaymentFile>();
        const bool fine = Guarded([&] {
            if (Files::Exists(FileName())) *read = Json::To<PaymentFile>(Files::Read(FileName()).value());
        });
        if (!fine) Files::Move(FileName(), FileName() + ".unreadable");  // keep the file: it contains what a player has paid for
        return read.release();
    }();
    return file.results;
}
static void Store() { Files::Write(FileName(), Json::From(PaymentFile{Results()})); }
static auto For(int sid) {
    return std::ranges::find_if(Results(),
                                [sid](const PaymentResult& one) { return !one.sent && (one.sid == sid || one.sid == 0); });
}
// Accepts only payment results: a manipulated file must not be able to send other requests in the player's name.
static JsonDoc Read(const std::string& stored) {
    JsonDoc msg = JsonExt::Parse(stored);
    if (msg["_id"] != static_cast<int>(GAME_MSG_ID::PAYINFOSTATE))
        throw std::runtime_error("a stored payment is another request");
    return msg;
}
static void Drop(std::vector<PaymentResult>::iterator one) {
    Results().erase(one);
    Store();
}

void PaymentResults::Keep(int sid, JsonDoc msg) {
    HOTFIX_STATIC(PaymentResults, Keep, sid, msg);
    try {
        NetJsonMsg(NetGameClient::maxsendsize).EncodeBody(msg);
    } catch (const std::exception& error) {
        return Log::Error("the result of a payment cannot be sent: " + std::string(error.what()));
    }
    Results().push_back({sid, JsonExt::Print(msg)});
    Store();
}
JsonDoc PaymentResults::Next(int sid) {
    HOTFIX_STATIC(PaymentResults, Next, sid);
    JsonDoc msg;
    for (auto next = For(sid); next != Results().end(); next = For(sid)) {
        if (Guarded([&] { msg = Read(next->msg); })) break;
        Drop(next);  // damaged on the disk; it would block the others forever
    }
    return msg;
}
void PaymentResults::Sent(int sid) {
    HOTFIX_STATIC(PaymentResults, Sent, sid);
    For(sid)->sent = Clock::Now();
}
static bool IsUnderWay(const PaymentResult& one) { return one.sent.has_value(); }
void PaymentResults::Answered() {
    HOTFIX_STATIC(PaymentResults, Answered);
    auto oldest = std::ranges::find_if(Results(), IsUnderWay);
    if (oldest != Results().end()) Drop(oldest);
}
void PaymentResults::Heard() {
    HOTFIX_STATIC(PaymentResults, Heard);
    constexpr double kEarlier = 25;  // seconds; a socket that cannot transmit anything for 20 seconds is closed, see Socket::Open
    auto arrived = [](const PaymentResult& one) { return IsUnderWay(one) && Clock::Now() - *one.sent > kEarlier; };
    if (std::erase_if(Results(), arrived) > 0) Store();
}
void PaymentResults::SendAgain() {
    HOTFIX_STATIC(PaymentResults, SendAgain);
    for (PaymentResult& one : Results()) one.sent.reset();
}
