#pragma once
#include "net/GameMessages.h"
#include "net/NetBaseManager.h"
#include "net/OpenRequests.h"

// The session with the game server that the player has picked. Each connection begins with entering the game; what was
// asked for meanwhile follows the answer to that.
//
//     NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"gid", m_selectedGid}});
class NetGameClient;

class NetGameManager : public NetBaseManager {
    FIELDS(NetGameManager, NetBaseManager)
    OPTIONAL_FIELDS(NetGameManager, m_firstEnter, m_needConnect)
public:
    NetGameManager();
    // A request made while the session waits for an answer is dropped: see iswaiting, or WaitForNetNotBusy in a routine. So is
    // one that was sent already and is not answered yet. Only the result of a payment is kept until it can go out.
    static void sendmsg(GAME_MSG_ID id, JsonDoc data = {});
    static void sendmsg(std::uint16_t id, JsonDoc data);
    static bool MissesAnswer();  // to something that was asked; the overlay may have gone meanwhile
    static bool MissesAnswer(GAME_MSG_ID id);  // to a request of that kind
    // Whether the message that a handler has just got was asked for. Of two answers only the first one was.
    static bool WasAskedFor();

    void connectGame(const std::string& host, int port);  // once, as soon as the tables are loaded
    void changeMsgArray(std::span<const std::uint8_t> earr, std::span<const std::uint8_t> darr);
    void enterGameSuccess();
    void enterGameFailed(int errid);
    void quitGame();
    void tick() override;

    // For a patch's own messages.
    void RegisterDelegate(std::uint16_t id, executeDelegate fun);
    void RegisterWaitid(std::uint16_t id);

protected:
    void doWhenConnected() override;
    void doWhenSent(const JsonDoc& request, bool waits) override;
    void doWhenDisconnect() override;
    void doWhenTimeout() override;
    void doWhenMsg(std::uint16_t msgid) override;
    bool endswaiting(std::uint16_t msgid) const override;
    void RegisterAllDelegate() override;
    void RegisterAllWaitid() override;

private:
    NetGameClient& client();
    void Reset();
    void giveUp(const std::string& reason, int errid);
    void sendPayments();

    OpenRequests m_open;
    bool m_askedFor = false;
    bool m_firstEnter = true;  // the server has not let the player in yet
    bool m_needConnect = false;
    bool m_inside = false;  // on this connection
    bool m_refused = false;  // nothing more goes out, the player is about to go back
};
