#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "core/json/JsonData.h"

// The binary form of a message: small numbers in few bytes, and the name of a member written out only once.
class BsonMsg {
public:
    // Writes the body to the front of the buffer and tells its length. What does not fit is an error.
    int Serialize(JsonData& obj, std::span<std::uint8_t> buffer);
    JsonDoc Deserialize(std::span<const std::uint8_t> body);

private:
    std::vector<const JsonKey*> m_dkey_cache;  // in the order of the message that is being read
};
