#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Value;

/// The folders that the game's data is read from. What is mounted last is looked at first.
class Files {
public:
    explicit Files(std::string folder) : folders{std::move(folder)} {}

    void Mount(std::string folder) { folders.push_back(std::move(folder)); }
    void Unmount(const std::string& folder) { std::erase(folders, folder); }

    /// The full path of "sounds/Step.json5", or an empty text.
    std::string Find(std::string_view path) const;
    /// The paths of all files below a folder that end like this, sorted, without the folder and the ending.
    std::vector<std::string> List(std::string_view folder, std::string_view ending = ".json5") const;
    /// Throws a DataError when there is none.
    Value Read(std::string_view path) const;

private:
    std::vector<std::string> folders;
};

}  // namespace engine
