#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A new version of a file, written beside it. It takes the file's place only when it is complete and on the disk, so
/// whoever reads the file meets the old version or the new one, after a crash too.
/// All functions throw a std::system_error when the disk refuses.
class FileReplacement {
public:
    explicit FileReplacement(std::string path);
    /// What was not put in place is deleted.
    ~FileReplacement();
    FileReplacement(const FileReplacement&) = delete;

    void Write(std::string_view bytes);
    /// `oldName`: the old version stays under that path.
    void PutInPlace(const std::string& oldName = {});

private:
    [[noreturn]] void Fail(const char* what) const;

    const std::string path, newPath;
    int file = -1;
};

}  // namespace engine
