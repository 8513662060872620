/*
 * Writes a message as a length header and a scrambled body, and reads such frames back from a
 * receive buffer. While a frame is incomplete, the part of the header read so far is kept between
 * calls of Decode, whereas the body is left untouched until all of it is there. Reset drops this
 * progress and returns to the initial tables.
 */
#include "net/NetJsonMsg.h"

#include <algorithm>

#include "hotpatch/Hotfix.h"

NetJsonMsg::NetJsonMsg(int sendSize, NetSpecial::Side side) : m_msgbytes(static_cast<std::size_t>(sendSize)), m_crypto(side) {
    HOTFIX_CTOR(sendSize, side);
}

std::span<const std::uint8_t> NetJsonMsg::EncodeBody(JsonData& msg) {
    HOTFIX(EncodeBody, msg);
    int size = m_bsonmsg.Serialize(msg, m_msgbytes);
    std::span body(m_msgbytes.data(), static_cast<std::size_t>(size));
    // Copied after Serialize, which may throw, and before e_buffer changes the table. There is one
    // copy, so just the latest body can be undone.
    m_previousCrypto = m_crypto;
    m_crypto.e_buffer(body);
    return body;
}

void NetJsonMsg::UndoEncode() {
    HOTFIX(UndoEncode);
    m_crypto = m_previousCrypto;
}

std::span<const std::uint8_t> NetJsonMsg::EncodeHead(int bodysize) {
    HOTFIX(EncodeHead, bodysize);
    auto remaining = static_cast<std::uint32_t>(bodysize);
    std::size_t first = m_headbytes.size();
    std::uint8_t moreFollows = 0;  // the highest bit, which is set in every byte except the last
    // A size of 300 is 2 * 128 + 44, which gives the bytes 0x82 0x2C. A size of 0 still needs one
    // byte, hence the check at the end of the loop.
    do {  // from the last byte to the first
        m_headbytes[--first] = static_cast<std::uint8_t>((remaining & 0x7F) | moreFollows);
        moreFollows = 0x80;
        remaining >>= 7;
    } while (remaining);
    return std::span(m_headbytes).subspan(first);
}

JsonDoc NetJsonMsg::Decode(std::span<std::uint8_t> received, int& size) {
    size = 0;
    HOTFIX(Decode, received, size);
    if (!m_havehead && !ReadHead(received)) return {};
    // Checked before waiting for the body, so an oversized frame is rejected as soon as its header
    // is complete.
    if (m_bodysize > maxBodySize) throw std::runtime_error("msg body size more than max when decode");
    auto body = received.subspan(std::min<std::size_t>(m_headlen, received.size()));
    if (body.size() < static_cast<std::size_t>(m_bodysize)) return {};
    body = body.first(static_cast<std::size_t>(m_bodysize));
    size = m_headlen + m_bodysize;
    // This changes the bytes and advances the table, so it must happen exactly once per frame,
    // when the body is complete.
    m_crypto.d_buffer(body);
    JsonDoc msg = m_bsonmsg.Deserialize(body);
    m_bodysize = m_headlen = 0;
    m_havehead = false;
    return msg;
}

bool NetJsonMsg::ReadHead(std::span<const std::uint8_t> received) {
    HOTFIX(ReadHead, received);
    // Continues behind the header bytes that an earlier call has counted. 0x82 0x2C gives 2, then
    // 2 * 128 + 44 = 300.
    while (!m_havehead && m_headlen < received.size()) {
        if (m_headlen == MAX_HEADER_LENGTH) throw std::runtime_error("msg head size more than max when decode");
        std::uint8_t byte = received[m_headlen++];
        m_bodysize = std::min(m_bodysize, maxBodySize + 1) * 128 + (byte & 0x7F);  // stays above the limit without overflowing
        m_havehead = !(byte & 0x80);
    }
    return m_havehead;
}

void NetJsonMsg::Reset() {
    HOTFIX(Reset);
    m_bodysize = m_headlen = 0;
    m_havehead = false;
    m_crypto.Reset();
}

void NetJsonMsg::change_earr(std::span<const std::uint8_t> table) {
    HOTFIX(change_earr, table);
    m_crypto.change_earr(table);
}

void NetJsonMsg::change_darr(std::span<const std::uint8_t> table) {
    HOTFIX(change_darr, table);
    m_crypto.change_darr(table);
}
