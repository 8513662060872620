#include "core/IdList.h"

#include <cstdlib>
#include <sstream>

std::vector<std::int64_t> ReadIds(const std::string& text) {
    std::vector<std::int64_t> ids;
    std::istringstream parts(text);
    for (std::string id; std::getline(parts, id, '!');) ids.push_back(std::strtoll(id.c_str(), nullptr, 10));
    return ids;
}
