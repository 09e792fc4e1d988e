#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Standard Base64 on one line, padded with "=".
std::string ToBase64(std::string_view bytes);
/// Nothing for what ToBase64 can't have written.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace engine
