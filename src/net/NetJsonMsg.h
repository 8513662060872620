#pragma once
#include "net/BsonMsg.h"
#include "net/NetSpecial.h"

// Encodes and decodes the messages of one connection. A frame consists of the length of the body, in seven bits per byte, and the
// scrambled body. The sample servers use this class, too, with their side of the tables.
class NetJsonMsg {
public:
    enum { maxBodySize = 0x80000, MAX_HEADER_LENGTH = 8 };

    explicit NetJsonMsg(int sendSize, NetSpecial::Side side = NetSpecial::Client);

    // Both results are valid until the next call. A message that does not fit throws.
    std::span<const std::uint8_t> EncodeBody(JsonData& msg);
    std::span<const std::uint8_t> EncodeHead(int bodysize);
    void UndoEncode();  // restores the scrambling tables if the last body could not be sent

    // Decodes the message at the start of `received`, in place, and sets `size` to the length of its frame. If the frame is
    // incomplete, returns nothing and sets `size` to 0; call again with the same data and what follows it. After an exception,
    // the connection must be closed.
    JsonDoc Decode(std::span<std::uint8_t> received, int& size);

    void Reset();  // called for each new connection
    void change_earr(std::span<const std::uint8_t> table);
    void change_darr(std::span<const std::uint8_t> table);

private:
    bool ReadHead(std::span<const std::uint8_t> received);

    // The header of the frame that is being received.
    std::int32_t m_bodysize = 0;
    std::uint8_t m_headlen = 0;
    bool m_havehead = false;  // the header is complete

    std::vector<std::uint8_t> m_msgbytes;
    std::array<std::uint8_t, MAX_HEADER_LENGTH> m_headbytes{};
    BsonMsg m_bsonmsg;
    NetSpecial m_crypto;
    NetSpecial m_previousCrypto;  // its state before the last EncodeBody
};
