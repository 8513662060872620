#include "net/NetSpecial.h"

#include <algorithm>

#include "hotpatch/Hotfix.h"

NetSpecial::Tables NetSpecial::builtIn = {
    {0x5B, 0x21, 0xC7, 0x9E, 0x14, 0x6D, 0xF2, 0x38, 0xA5, 0x43, 0x0F, 0xB8, 0x72, 0xD1, 0x86, 0x2C},
    {0x93, 0x4A, 0x1D, 0xE6, 0x7F, 0x28, 0xB4, 0x51, 0x0C, 0xD9, 0x65, 0x3E, 0xFA, 0x87, 0x12, 0xCB},
};

// Toward the servers the scrambled byte chooses the next key, toward the client the plain one; both ends know both.
enum Chooser { BeforeChange, AfterChange };
template <Chooser chooser>
static void Change(std::span<std::uint8_t> body, const NetSpecial::Table& table) {
    std::uint8_t key = table[0];
    for (std::uint8_t& byte : body) {
        std::uint8_t before = byte;
        byte ^= key;
        key = table[(chooser == BeforeChange ? before : byte) & 0x0F];
    }
}
static void StepUp(NetSpecial::Table& table) {
    for (std::uint8_t& entry : table) entry = entry == 255 ? 1 : entry + 1;
}
static void StepDown(NetSpecial::Table& table) {
    for (std::uint8_t& entry : table) entry = entry <= 1 ? 255 : entry - 1;
}

NetSpecial::NetSpecial(Side side) : m_side(side) {
    Reset();
    HOTFIX_CTOR(side);
}
void NetSpecial::Reset() {
    HOTFIX(Reset);
    m_encode_arr = m_side == Client ? builtIn.fromClient : builtIn.toClient;
    m_decode_arr = m_side == Client ? builtIn.toClient : builtIn.fromClient;
}
void NetSpecial::e_buffer(std::span<std::uint8_t> body) {
    HOTFIX(e_buffer, body);
    if (m_side == Client) {
        Change<AfterChange>(body, m_encode_arr);
        StepUp(m_encode_arr);
    } else {
        Change<BeforeChange>(body, m_encode_arr);
        StepDown(m_encode_arr);
    }
}
void NetSpecial::d_buffer(std::span<std::uint8_t> body) {
    HOTFIX(d_buffer, body);
    if (m_side == Client) {
        Change<AfterChange>(body, m_decode_arr);
        StepDown(m_decode_arr);
    } else {
        Change<BeforeChange>(body, m_decode_arr);
        StepUp(m_decode_arr);
    }
}
void NetSpecial::change_earr(std::span<const std::uint8_t> table) {
    HOTFIX(change_earr, table);
    if (table.size() >= keylen) std::copy_n(table.begin(), keylen, m_encode_arr.begin());
}
void NetSpecial::change_darr(std::span<const std::uint8_t> table) {
    HOTFIX(change_darr, table);
    if (table.size() >= keylen) std::copy_n(table.begin(), keylen, m_decode_arr.begin());
}
