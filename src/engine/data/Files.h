#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Value;

/// Where the game's data is read from: folders, and bundles. What is mounted last is looked at first; but bundles,
/// which may come from elsewhere, only add files and replace none.
///
/// A bundle is one file that holds others: `{"scenes/Arena.json5": {objects: [...]}, "templates/Cage.json5": {...}}`.
class Files {
public:
    explicit Files(std::string path);
    ~Files();
    Files(const Files&) = delete;

    /// Throws a DataError for a bundle that can't be read. What isn't there counts as an empty folder.
    void Mount(std::string path);
    void Unmount(const std::string& path);

    bool Has(std::string_view path) const;
    /// The full path of "sounds/Step.json5", or an empty text. Files in bundles have none.
    std::string Find(std::string_view path) const;
    /// The paths of all files below a folder that end like this, sorted, without the folder and the ending.
    std::vector<std::string> List(std::string_view folder, std::string_view ending = ".json5") const;
    /// Throws a DataError when there is none.
    Value Read(std::string_view path) const;

private:
    struct Source;

    const Value* FindInBundles(std::string_view path) const;

    std::vector<Source> sources;
};

}  // namespace engine
