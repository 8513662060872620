#include "net/NetSpecial.h"

#include <algorithm>

#include "core/json/JsonData.h"
#include "hotpatch/Hotfix.h"

NetSpecial::Tables NetSpecial::initialTables = {
    {0x5B, 0x21, 0xC7, 0x9E, 0x14, 0x6D, 0xF2, 0x38, 0xA5, 0x43, 0x0F, 0xB8, 0x72, 0xD1, 0x86, 0x2C},
    {0x93, 0x4A, 0x1D, 0xE6, 0x7F, 0x28, 0xB4, 0x51, 0x0C, 0xD9, 0x65, 0x3E, 0xFA, 0x87, 0x12, 0xCB},
};

// Each byte determines the key for the next one. In messages to the servers it is the scrambled byte that counts, in messages to
// the client the plain one. So the client always uses the byte after the change, and the servers use the byte before it.
static void ScrambleAsServer(std::span<std::uint8_t> body, const NetSpecial::Table& table) {
    std::uint8_t key = table[0];
    for (std::uint8_t& byte : body) {
        const std::uint8_t before = byte;
        byte ^= key;
        key = table[before & 0x0F];
    }
}

static void ScrambleAsClient(std::span<std::uint8_t> body, const NetSpecial::Table& table) {
    constexpr std::size_t kLongBody = 1000;  // for shorter ones, it would take longer to create the table
    std::uint8_t key = table[0];
    std::size_t i = 0;
    if (body.size() > kLongBody) {
        // Each key depends on the previous byte. This table contains the next key but one, so that two bytes can be processed at
        // a time. Its index consists of the lower halves of the next byte and of the last one.
        std::uint8_t nextButOne[256];
        for (int next = 0; next < 16; ++next)
            for (int last = 0; last < 16; ++last) nextButOne[next << 4 | last] = table[(next ^ table[last]) & 0x0F];
        body[0] ^= key;
        std::uint8_t last = body[0];
        for (i = 1; i + 1 < body.size(); i += 2) {
            key = nextButOne[(body[i] & 0x0F) << 4 | (last & 0x0F)];
            body[i] ^= table[last & 0x0F];
            body[i + 1] ^= key;
            last = body[i + 1];
        }
        key = table[last & 0x0F];
    }
    for (; i < body.size(); ++i) {
        body[i] ^= key;
        key = table[body[i] & 0x0F];
    }
}

static void IncrementTable(NetSpecial::Table& table) {
    for (std::uint8_t& entry : table) entry = entry == 255 ? 1 : entry + 1;
}

static void DecrementTable(NetSpecial::Table& table) {
    for (std::uint8_t& entry : table) entry = entry <= 1 ? 255 : entry - 1;
}

NetSpecial::NetSpecial(Side side) : m_side(side) {
    Reset();
    HOTFIX_CTOR(side);
}

NetSpecial::Table NetSpecial::Read(const JsonData& numbers) {
    HOTFIX_STATIC(NetSpecial, Read, numbers);
    Table table;
    for (int i = 0; i < keylen; ++i) table[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(numbers[i].As<int>());
    return table;
}

void NetSpecial::Reset() {
    HOTFIX(Reset);
    m_encode_arr = m_side == Client ? initialTables.fromClient : initialTables.toClient;
    m_decode_arr = m_side == Client ? initialTables.toClient : initialTables.fromClient;
}

void NetSpecial::e_buffer(std::span<std::uint8_t> body) {
    HOTFIX(e_buffer, body);
    if (m_side == Client) {
        ScrambleAsClient(body, m_encode_arr);
        IncrementTable(m_encode_arr);
    } else {
        ScrambleAsServer(body, m_encode_arr);
        DecrementTable(m_encode_arr);
    }
}

void NetSpecial::d_buffer(std::span<std::uint8_t> body) {
    HOTFIX(d_buffer, body);
    if (m_side == Client) {
        ScrambleAsClient(body, m_decode_arr);
        DecrementTable(m_decode_arr);
    } else {
        ScrambleAsServer(body, m_decode_arr);
        IncrementTable(m_decode_arr);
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
