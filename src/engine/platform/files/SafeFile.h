#pragma once

#include <string>

namespace engine {

class Value;

/// Named values on disk that no crash can damage: they are replaced as a whole, and the state before is kept as well.
class SafeFile {
public:
    /// Makes the folder that the file lies in.
    explicit SafeFile(std::string path);

    /// The newest state that can be read, or null. A file that can't be read is kept under another name and logged.
    Value Read() const;
    /// Throws a std::system_error when the disk refuses; the state before is still there then.
    void Write(const Value& values) const;

private:
    std::string PreviousPath() const { return path + ".previous"; }
    void KeepAside(const std::string& damaged, const std::string& reason) const;

    const std::string path;
};

}  // namespace engine
