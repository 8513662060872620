#pragma once
#include <cstddef>

// Memory for the long texts and the indexes of documents. Returned blocks are reused for later messages.
namespace JsonBlocks {
void* Allocate(std::size_t bytes);
void Free(void* block, std::size_t bytes);  // `bytes`: as passed to Allocate
}  // namespace JsonBlocks
