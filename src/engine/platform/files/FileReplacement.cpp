/*
 * Writes a new version under the path with ".new" added and renames it at the end. Write may be
 * called repeatedly, then PutInPlace once. After that `file` is -1, which tells the destructor
 * that there is nothing to close or delete.
 */
#include "engine/platform/files/FileReplacement.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <system_error>

namespace engine {

FileReplacement::FileReplacement(std::string path) : path(std::move(path)), newPath(this->path + ".new") {
    unlink(newPath.c_str());  // what a crash has left may belong to somebody else
    file = open(newPath.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644);
    if (file < 0) Fail("can't be written");
}

FileReplacement::~FileReplacement() {
    if (file < 0) return;
    close(file);
    unlink(newPath.c_str());
}

void FileReplacement::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        // The system may take fewer bytes than offered, so the loop goes on with the rest.
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) Fail("can't be written");
        if (written > 0) bytes.remove_prefix(written);
    }
}

void FileReplacement::PutInPlace(const std::string& oldName) {
    // The content has to be on the disk before the rename, or a crash could leave the final name
    // on an incomplete file.
    if (fsync(file) != 0) Fail("can't be written");
    // ENOENT is fine: a first version has no old one to keep.
    const bool kept = oldName.empty() || std::rename(path.c_str(), oldName.c_str()) == 0 || errno == ENOENT;
    if (!kept) Fail("can't be renamed");
    if (std::rename(newPath.c_str(), path.c_str()) != 0) Fail("can't be renamed");
    close(file);
    file = -1;

    // The new names are in the folder, and the folder has to reach the disk as well.
    const std::string folder = std::filesystem::path(path).parent_path().string();
    const int opened = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool synced = opened >= 0 && fsync(opened) == 0;
    // Fail reads errno, which close may overwrite.
    const int error = errno;
    if (opened >= 0) close(opened);
    errno = error;
    if (!synced) Fail("can't be made sure of");
}

void FileReplacement::Fail(const char* what) const {
    throw std::system_error(errno, std::generic_category(), path + " " + what);
}

}  // namespace engine
