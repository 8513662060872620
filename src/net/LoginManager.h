#pragma once
#include "net/NetBaseManager.h"

enum class LOGIN_MSG_ID : int { Null, LOGIN, REGISTER, MODIFY_PWD, MODIFY_ACC, FIND_PWD };

// The session with the login server. Until it has had an answer to the login it logs in again on each new connection.
class LoginManager : public NetBaseManager {
    FIELDS(LoginManager, NetBaseManager)
    OPTIONAL_FIELDS(LoginManager, m_isLogin)
public:
    LoginManager();
    void sendmsg(LOGIN_MSG_ID id, JsonDoc data);
    void sendmsg(std::uint16_t id, JsonDoc data);
    void connectLogin(const std::string& host, int port);  // the first request connects
    void login();

    // For a patch's own messages.
    void RegisterDelegate(std::uint16_t id, executeDelegate fun);
    void RegisterWaitid(std::uint16_t id);

protected:
    void doWhenConnected() override;
    void doWhenMsg(std::uint16_t msgid) override;
    void RegisterAllDelegate() override;
    void RegisterAllWaitid() override;

private:
    bool m_isLogin = false;
};
