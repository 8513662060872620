#pragma once
#include <cstddef>

// Memory for the long texts and the indexes of documents. Returned blocks are reused for later messages.
namespace JsonBlocks {
void* Take(std::size_t bytes);
void Give(void* block, std::size_t bytes);  // `bytes`: as passed to Take
}  // namespace JsonBlocks
