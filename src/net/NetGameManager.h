#pragma once
#include "net/GameMessages.h"
#include "net/NetBaseManager.h"
#include "net/PendingRequests.h"

class NetGameClient;

// The session with the game server that the player has selected. On each connection the client first enters the game; a request
// made in the meantime is sent when the server has accepted the player.
//
//     NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"gid", m_selectedGid}});
class NetGameManager : public NetBaseManager {
    FIELDS(NetGameManager, NetBaseManager)
    OPTIONAL_FIELDS(NetGameManager, m_firstEnter, m_needConnect)
public:
    NetGameManager();
    // Sends a request. It is dropped while the session waits for a response (see iswaiting and WaitForNetNotBusy), or if the same
    // request is still blocked (see PendingRequests). Only payment results are stored until they can be sent.
    static void sendmsg(GAME_MSG_ID id, JsonDoc data = {});
    static void sendmsg(std::uint16_t id, JsonDoc data);
    static bool HasPendingRequest();  // whether any request is still blocked; the overlay may be hidden already
    // Whether a request of this type has not been answered yet. A window that must not send a second one checks this first.
    // Always false for types that may be repeated, see GameMessages.cpp.
    static bool HasPendingRequest(GAME_MSG_ID id);
    // Whether the message that is being handled is the response to a request. If there are two responses, only the first counts.
    static bool IsExpectedResponse();

    void connectGame(const std::string& host, int port);  // may be called only once; connects as soon as the tables are loaded
    void changeMsgArray(std::span<const std::uint8_t> earr, std::span<const std::uint8_t> darr);
    void enterGameSuccess();
    void enterGameFailed(int errid);
    void quitGame();
    void tick() override;

    // For messages that a patch adds.
    void RegisterDelegate(std::uint16_t id, executeDelegate fun);
    void RegisterWaitid(std::uint16_t id);

protected:
    void doWhenConnected() override;
    void doBeforeSending(const JsonDoc& request, bool blocks) override;
    void doWhenDisconnect() override;
    void doWhenTimeout() override;
    void doWhenMsg(std::uint16_t msgid) override;
    void doWhenHandlerFailed() override;
    bool isresponse(std::uint16_t msgid) const override;
    void RegisterAllDelegate() override;
    void RegisterAllWaitid() override;

private:
    NetGameClient& client();
    void Reset();
    void endSession(const std::string& reason, int errid);
    void sendPayments();
    void onLostResponse();

    PendingRequests m_pending;
    bool m_unanswered = false;  // no message has arrived since the last request
    double m_requestTime = 0;  // when the last request was sent
    double m_reconnectTime = -std::numeric_limits<double>::infinity();  // when the server last accepted the player again
    int m_losses = 0;  // successive connections that ended without a response to a request sent right after reconnecting
    bool m_isExpected = false;
    bool m_firstEnter = true;  // the server has not accepted the player yet
    bool m_needConnect = false;
    bool m_entered = false;  // the server has accepted the player on this connection
    bool m_rejected = false;  // the player was rejected or logged out: nothing more is sent
};
