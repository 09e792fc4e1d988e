/*
 * Finds, lists and reads data files by path across all mounted folders and bundles. One list holds
 * both, bundles at the front and folders at the back, so Find walks it backwards and FindInBundles
 * forwards: either way, what was mounted last is met first. Has and Read ask the folders before
 * the bundles, so a bundle's file counts only where no folder has that path.
 */
#include "engine/data/Files.h"

#include <algorithm>
#include <filesystem>

#include "engine/data/Value.h"

namespace engine {

namespace fs = std::filesystem;

struct Files::Source {
    std::string path;
    Value bundle;  // null for a folder

    std::vector<std::string> AllBelow(std::string_view folder) const;
};

std::vector<std::string> Files::Source::AllBelow(std::string_view folder) const {
    std::vector<std::string> names;
    if (const Value::Map* const files = bundle.AsMap()) {
        const std::string start = std::string(folder) + "/";
        for (const Value::Member& file : *files) {
            // Below "scenes", "scenes/Arena.json5" gives "Arena.json5"; the slash in `start` keeps
            // out "scenes2/Arena.json5".
            if (file.name.starts_with(start)) names.push_back(file.name.substr(start.size()));
        }
        return names;
    }
    const fs::path start = fs::path(path) / folder;
    std::error_code failed;
    // For a folder that isn't there, `failed` is set and the iterator equals the end, so the list
    // is empty and nothing is thrown.
    for (fs::recursive_directory_iterator each(start, failed), end; !failed && each != end; each.increment(failed)) {
        if (each->is_regular_file(failed)) names.push_back(each->path().lexically_relative(start).generic_string());
    }
    return names;
}

Files::Files(std::string path) { Mount(std::move(path)); }
// Stands here because the vector's destructor needs the complete Source, which the header only
// declares.
Files::~Files() = default;

void Files::Mount(std::string path) {
    std::error_code ignored;
    if (!fs::is_regular_file(path, ignored)) {
        sources.push_back({std::move(path), {}});
        return;
    }
    // Parsed before `sources` changes, so a bundle that throws leaves the mounts as they were.
    Value bundle = Value::ParseFile(path);
    if (!bundle.AsMap()) throw DataError(path + ": no bundle, which names its files");
    sources.insert(sources.begin(), {std::move(path), std::move(bundle)});
}

void Files::Unmount(const std::string& path) {
    std::erase_if(sources, [&](const Source& source) { return source.path == path; });
}

std::string Files::Find(std::string_view path) const {
    for (auto source = sources.rbegin(); source != sources.rend(); ++source) {
        std::error_code ignored;
        const fs::path full = fs::path(source->path) / path;
        if (fs::is_regular_file(full, ignored)) return full.string();
    }
    return {};
}

// The result points into a mounted bundle: don't keep it across Mount or Unmount.
const Value* Files::FindInBundles(std::string_view path) const {
    for (const Source& source : sources) {
        if (const Value* found = source.bundle.Find(path)) return found;
    }
    return nullptr;
}

bool Files::Has(std::string_view path) const { return !Find(path).empty() || FindInBundles(path); }

std::vector<std::string> Files::List(std::string_view folder, std::string_view ending) const {
    std::vector<std::string> names;
    for (const Source& source : sources) {
        for (const std::string& name : source.AllBelow(folder)) {
            if (name.ends_with(ending)) names.push_back(name.substr(0, name.size() - ending.size()));
        }
    }
    // std::unique drops only equal neighbours, so a name that two sources share must be sorted
    // together first.
    std::sort(names.begin(), names.end());
    names.erase(std::unique(names.begin(), names.end()), names.end());
    return names;
}

Value Files::Read(std::string_view path) const {
    if (const std::string full = Find(path); !full.empty()) return Value::ParseFile(full);
    if (const Value* found = FindInBundles(path)) return *found;
    throw DataError(std::string(path) + ": no such data file");
}

}  // namespace engine
