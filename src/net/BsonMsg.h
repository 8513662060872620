#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "core/json/JsonData.h"

// Converts messages to and from a binary form, in which small numbers take few bytes and each member name is written only once.
class BsonMsg {
public:
    // Writes the message to the start of the buffer and returns its length. Throws if it does not fit.
    int Serialize(JsonData& obj, std::span<std::uint8_t> buffer);
    JsonDoc Deserialize(std::span<const std::uint8_t> body);

private:
    std::vector<const JsonKey*> m_dkey_cache;  // member names in the order in which the current message defines them
};
