#pragma once
#include "net/BsonMsg.h"
#include "net/NetSpecial.h"

// Turns messages into frames and cuts them out of what has arrived. A frame is the length of its body, seven bits a byte,
// and the scrambled body. One for each connection; the sample servers use the same with their side of the tables.
class NetJsonMsg {
public:
    enum { maxBodySize = 0x80000, maxHeadSize = 8 };

    explicit NetJsonMsg(int sendSize, NetSpecial::Side side = NetSpecial::Client);

    // Both results stay until the next call. A message that does not fit throws.
    std::span<const std::uint8_t> EncodeBody(JsonData& msg);
    std::span<const std::uint8_t> EncodeHead(int bodysize);
    void TakeBack();  // the last body was never sent: the other end must not count it

    // The message that `received` begins with, unscrambled in place, and the size of its frame. While the frame is not
    // complete: no message and 0; call again with the same beginning. After an error the connection must be closed.
    JsonDoc Decode(std::span<std::uint8_t> received, int& size);

    void Reset();  // for a new connection
    void change_earr(std::span<const std::uint8_t> table);
    void change_darr(std::span<const std::uint8_t> table);

private:
    bool ReadHead(std::span<const std::uint8_t> received);

    std::int32_t m_bodysize = 0;
    std::uint8_t m_headlen = 0;
    bool m_havehead = false;
    std::vector<std::uint8_t> m_msgbytes;
    std::array<std::uint8_t, maxHeadSize> m_headbytes{};
    BsonMsg m_bsonmsg;
    NetSpecial m_crypto, m_cryptoBefore;  // before the last body
};
