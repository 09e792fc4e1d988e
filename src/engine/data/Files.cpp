#include "engine/data/Files.h"

#include <algorithm>
#include <filesystem>

#include "engine/data/Value.h"

namespace engine {

namespace fs = std::filesystem;

std::string Files::Find(std::string_view path) const {
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder) {
        std::error_code ignored;
        const fs::path full = fs::path(*folder) / path;
        if (fs::is_regular_file(full, ignored)) return full.string();
    }
    return {};
}

std::vector<std::string> Files::List(std::string_view folder, std::string_view ending) const {
    std::vector<std::string> names;
    for (const std::string& root : folders) {
        const fs::path start = fs::path(root) / folder;
        std::error_code failed;
        for (fs::recursive_directory_iterator each(start, failed), end; !failed && each != end; each.increment(failed)) {
            const std::string name = each->path().lexically_relative(start).generic_string();
            if (each->is_regular_file(failed) && name.ends_with(ending)) {
                names.push_back(name.substr(0, name.size() - ending.size()));
            }
        }
    }
    std::sort(names.begin(), names.end());
    names.erase(std::unique(names.begin(), names.end()), names.end());
    return names;
}

Value Files::Read(std::string_view path) const {
    const std::string full = Find(path);
    if (full.empty()) throw DataError(std::string(path) + ": no such data file");
    return Value::ParseFile(full);
}

}  // namespace engine
