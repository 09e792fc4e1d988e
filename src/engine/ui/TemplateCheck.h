#pragma once

#include <string>
#include <vector>

namespace engine {

class Files;
class KnownNames;

/// Loads every template and returns all that is wrong with it: data that can't be read, parts that a view misses,
/// styles, drawings, controls and handlers that don't exist, and names that aren't known. No component's callbacks run.
std::vector<std::string> CheckTemplates(const Files& files, const KnownNames* names = nullptr);

}  // namespace engine
