#pragma once

#include <string>

namespace engine {

/// Keeps other processes that want the same lock out of a folder. It goes with its process, however that ends.
class FolderLock {
public:
    /// Makes the folder if it is missing. Throws a std::runtime_error when somebody else has the lock.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

private:
    int opened = -1;
};

}  // namespace engine
