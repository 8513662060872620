#pragma once
#include <array>
#include <cstdint>
#include <span>

struct JsonData;

// Scrambles the message bodies of a connection with two tables that change after every message. So both ends must process exactly
// the same messages. This hides the messages from casual observers, but is no encryption.
class NetSpecial {
public:
    enum Side { Client, Server };
    enum { keylen = 16 };
    using Table = std::array<std::uint8_t, keylen>;
    struct Tables {
        Table fromClient, toClient;
    };
    static Tables initialTables;  // with which every connection starts; they must be the same as those of the servers
    static Table Read(const JsonData& numbers);  // reads a table from a message; throws if there are fewer than 16 numbers

    explicit NetSpecial(Side side = Client);
    void Reset();
    void e_buffer(std::span<std::uint8_t> body);  // scrambles an outgoing body
    void d_buffer(std::span<std::uint8_t> body);  // unscrambles an incoming body
    // These take the first 16 bytes, and ignore shorter tables.
    void change_earr(std::span<const std::uint8_t> table);
    void change_darr(std::span<const std::uint8_t> table);

private:
    Side m_side;
    Table m_encode_arr, m_decode_arr;
};
