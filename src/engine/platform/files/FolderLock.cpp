/*
 * Locks the folder itself with flock on an open descriptor, so closing that descriptor ends the
 * lock.
 */
#include "engine/platform/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <stdexcept>

namespace engine {

FolderLock::FolderLock(const std::string& folder) {
    std::error_code failed;  // whoever writes there tells
    std::filesystem::create_directories(folder, failed);
    opened = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only a lock held elsewhere throws; if the folder can't be opened or locked for another
    // reason, the game goes on without a lock.
    if (opened < 0 || flock(opened, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(opened);
    throw std::runtime_error("the game is already running, and its saves in " + folder + " are in use");
}

FolderLock::~FolderLock() {
    if (opened >= 0) close(opened);
}

}  // namespace engine
