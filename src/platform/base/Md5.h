#pragma once
#include <string>
#include <string_view>

std::string Md5(std::string_view bytes);  // 32 lower-case hexadecimal digits; for names and versions, not for security
