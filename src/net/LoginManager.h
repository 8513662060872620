#pragma once
#include "net/NetBaseManager.h"

enum class LOGIN_MSG_ID : int { Null, LOGIN, REGISTER, MODIFY_PWD, MODIFY_ACC, FIND_PWD };

// The session with the login server. Sends the login again on each new connection until there is a response. It never gives up,
// as there is nothing to go back to, but tells the player if the server does not respond. Other requests are dropped then.
class LoginManager : public NetBaseManager {
    FIELDS(LoginManager, NetBaseManager)
    OPTIONAL_FIELDS(LoginManager, m_isLogin)
public:
    LoginManager();
    void sendmsg(LOGIN_MSG_ID id, JsonDoc data);
    void sendmsg(std::uint16_t id, JsonDoc data);
    void connectLogin(const std::string& host, int port);  // the first request opens the connection
    void login();
    void tick() override;

    // For messages that a patch adds.
    void RegisterDelegate(std::uint16_t id, executeDelegate fun);
    void RegisterWaitid(std::uint16_t id);

protected:
    void doWhenConnected() override;
    void doWhenMsg(std::uint16_t msgid) override;
    void RegisterAllDelegate() override;
    void RegisterAllWaitid() override;

private:
    void giveUp();

    bool m_isLogin = false;
    std::optional<double> m_waitStart;  // when the current wait began, or when the player was last told about it
};
