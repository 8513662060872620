#pragma once
#include <array>
#include <cstdint>
#include <span>

struct JsonData;

// Scrambles the bodies of a connection with two tables that change after every message, so both ends must handle exactly
// the same messages. This keeps casual eyes off the wire, not more.
class NetSpecial {
public:
    enum Side { Client, Server };
    enum { keylen = 16 };
    using Table = std::array<std::uint8_t, keylen>;
    struct Tables {
        Table fromClient, toClient;
    };
    // What every connection starts with: must equal the tables that the servers are set up with.
    static Tables builtIn;
    static Table Read(const JsonData& numbers);  // as messages carry one; fewer than 16 throw

    explicit NetSpecial(Side side = Client);
    void Reset();
    void e_buffer(std::span<std::uint8_t> body);  // what goes out
    void d_buffer(std::span<std::uint8_t> body);  // what came in
    // The first 16 bytes; a shorter list is ignored.
    void change_earr(std::span<const std::uint8_t> table);
    void change_darr(std::span<const std::uint8_t> table);

private:
    Side m_side;
    Table m_encode_arr, m_decode_arr;
};
