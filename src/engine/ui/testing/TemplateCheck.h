#pragma once

#include <string>
#include <vector>

namespace engine {

class Files;
class KnownNames;

/// A component that can tell what is wrong with it in its place.
class Checkable {
public:
    virtual ~Checkable() = default;
    /// Nothing when all is well.
    virtual std::string Complaint(const KnownNames& names) const = 0;
};

/// Loads every template and returns all that is wrong with it: data that can't be read, parts that a view misses,
/// styles, drawings, controls and handlers that don't exist, and names that aren't known. No component's callbacks run.
std::vector<std::string> CheckTemplates(const Files& files, const KnownNames* names = nullptr);

}  // namespace engine
