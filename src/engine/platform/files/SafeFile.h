#pragma once

#include <string>
#include <vector>

namespace engine {

class Value;

/// Named values on disk that no crash can damage: they are replaced as a whole, and the state before is kept as well.
class SafeFile {
public:
    /// Makes the folder that the file lies in.
    explicit SafeFile(std::string path);

    /// The newest state that is whole, or null. Damaged files are kept under other names, which are logged and added to
    /// `damaged`. What the disk doesn't give stays where it is: throws a std::system_error if it may be newer than what
    /// can be read.
    Value Read(std::vector<std::string>* damaged = nullptr) const;
    /// Throws a std::system_error when the disk refuses; the state before is still there then.
    void Write(const Value& values) const;

private:
    std::string PreviousPath() const { return path + ".previous"; }
    /// Answers under which name.
    std::string KeepAside(const std::string& file, const std::string& reason) const;

    const std::string path;
    mutable bool isUnread = false;  // the newest state is there, but lost to the disk
};

}  // namespace engine
