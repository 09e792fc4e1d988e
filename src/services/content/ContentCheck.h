#pragma once

#include <string>
#include <vector>

namespace Vontra::Zan::Global::Content {

/// Loads all data of the game and returns all that is wrong with it, each with its file and line or field: what can't
/// be read, names that nobody knows, keys without a record, labels without a text.
std::vector<std::string> CheckContent(const std::string& dataFolder);

}  // namespace Vontra::Zan::Global::Content
