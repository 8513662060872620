#pragma once
#include <cstddef>

// Memory for what documents hold beside their values: long texts and indexes. Given back, it waits for the next message.
namespace JsonBlocks {
void* Take(std::size_t bytes);
void Give(void* block, std::size_t bytes);  // the size that it was taken with
}  // namespace JsonBlocks
