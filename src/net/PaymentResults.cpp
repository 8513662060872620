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

static PaymentFile ReadFile() {
    PaymentFile file;
    const bool readable = Guarded([&] {
        if (Files::Exists(FileName())) file = Json::To<PaymentFile>(Files::Read(FileName()).value());
    });
    if (!readable) Files::Move(FileName(), FileName() + ".unreadable");  // keep the file: it contains what a player has paid for
    return file;
}

static std::vector<PaymentResult>& Results() {
    static auto& file = *new PaymentFile(ReadFile());
    return file.results;
}

static void SaveFile() { Files::Write(FileName(), Json::From(PaymentFile{Results()})); }

static auto FindUnsent(int sid) {
    return std::ranges::find_if(
        Results(), [sid](const PaymentResult& result) { return !result.sent && (result.sid == sid || result.sid == 0); });
}

// Accepts only payment results: a manipulated file must not be able to send other requests in the player's name.
static JsonDoc Read(const std::string& stored) {
    JsonDoc msg = JsonExt::Parse(stored);
    if (msg["_id"] != static_cast<int>(GAME_MSG_ID::PAYINFOSTATE))
        throw std::runtime_error("a stored request is not a payment result");
    return msg;
}

static void Drop(std::vector<PaymentResult>::iterator result) {
    Results().erase(result);
    SaveFile();
}

void PaymentResults::Store(int sid, JsonDoc msg) {
    HOTFIX_STATIC(PaymentResults, Store, sid, msg);
    try {
        NetJsonMsg(NetGameClient::maxsendsize).EncodeBody(msg);
    } catch (const std::exception& error) {
        return Log::Error("the result of a payment cannot be sent: " + std::string(error.what()));
    }
    Results().push_back({sid, JsonExt::Print(msg)});
    SaveFile();
}

JsonDoc PaymentResults::Next(int sid) {
    HOTFIX_STATIC(PaymentResults, Next, sid);
    JsonDoc msg;
    for (auto next = FindUnsent(sid); next != Results().end(); next = FindUnsent(sid)) {
        if (Guarded([&] { msg = Read(next->msg); })) break;
        Drop(next);  // damaged on the disk; it would block the others forever
    }
    return msg;
}

void PaymentResults::MarkSent(int sid) {
    HOTFIX_STATIC(PaymentResults, MarkSent, sid);
    auto next = FindUnsent(sid);
    if (next == Results().end()) throw std::logic_error("no payment result to send");
    next->sent = Clock::Now();
}

static bool IsSent(const PaymentResult& result) { return result.sent.has_value(); }

void PaymentResults::ConfirmOldest() {
    HOTFIX_STATIC(PaymentResults, ConfirmOldest);
    auto oldest = std::ranges::find_if(Results(), IsSent);
    if (oldest != Results().end()) Drop(oldest);
}

void PaymentResults::ConfirmEarlier() {
    HOTFIX_STATIC(PaymentResults, ConfirmEarlier);
    // In seconds. Must exceed Socket::kAcknowledgementTimeout, after which a socket that cannot transmit anything is closed.
    constexpr double kConfirmedAfter = 25;
    auto arrived = [](const PaymentResult& result) { return IsSent(result) && Clock::Now() - *result.sent > kConfirmedAfter; };
    if (std::erase_if(Results(), arrived) > 0) SaveFile();
}

void PaymentResults::MarkAllUnsent() {
    HOTFIX_STATIC(PaymentResults, MarkAllUnsent);
    for (PaymentResult& result : Results()) result.sent.reset();
}
