/*
 * Stores a Value as text behind a checksum line and falls back to the previous state when the
 * newest can't be used. Read tries the newest file first; a missing one is skipped, and a damaged
 * one is renamed aside. `isUnread` carries a read failure over to the next Write, which then moves
 * the unread file aside so that it doesn't replace the good previous state.
 */
#include "engine/platform/files/SafeFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <optional>
#include <system_error>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/platform/files/FileReplacement.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

/// The first line, a comment. It tells a damaged file from a whole one.
std::string HeadOf(std::string_view body) {
    uint64_t sum = 0xcbf29ce484222325;
    // The cast makes the sum the same whether char is signed or not, and unsigned overflow simply
    // wraps.
    for (const char c : body) sum = (sum ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    char head[48];
    // 12 characters, 16 digits and a line break are 29 for any body, which lets ParseWhole measure
    // the head with an empty one.
    std::snprintf(head, sizeof head, "// checksum %016llx\n", static_cast<unsigned long long>(sum));
    return head;
}

/// The file is open, but the disk doesn't give what it holds.
struct ReadFailure : std::system_error {
    using system_error::system_error;
};

/// Nothing when there is no such file.
std::optional<std::string> ReadBytes(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0 && errno == ENOENT) return {};
    if (file < 0) throw std::system_error(errno, std::generic_category(), path + " can't be opened");
    std::string bytes;
    char part[65536];
    ssize_t length = 0;
    while ((length = read(file, part, sizeof part)) > 0 || (length < 0 && errno == EINTR)) {
        if (length > 0) bytes.append(part, length);
    }
    // Kept before close can change it.
    const int error = errno;
    close(file);
    if (length < 0) throw ReadFailure(error, std::generic_category(), path + " can't be read");
    return bytes;
}

/// What fails once, as on a busy machine or network, may work a moment later.
std::optional<std::string> ReadPatiently(const std::string& path) {
    // Four attempts with 50 ms after each, then a last one whose exception reaches the caller, so
    // a lasting failure costs about 200 ms. A missing file is no exception and returns at once.
    for (int attempt = 1; attempt < 5; ++attempt) {
        try {
            return ReadBytes(path);
        } catch (const std::system_error&) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        }
    }
    return ReadBytes(path);
}

Value ParseWhole(const std::string& text, const std::string& path) {
    const size_t headSize = HeadOf({}).size();
    // substr throws when it starts past the end, hence the min. A text shorter than the head gets
    // an empty body and then fails the checksum test.
    const std::string_view body = std::string_view(text).substr(std::min(headSize, text.size()));
    if (!text.starts_with(HeadOf(body))) throw DataError(path + " is damaged");
    Value values = Value::Parse(body, path);
    if (!values.AsMap()) throw DataError(path + " holds something else");
    return values;
}

}  // namespace

SafeFile::SafeFile(std::string path) : path(std::move(path)) {
    std::error_code failed;  // then writing fails too, and says so
    fs::create_directories(fs::path(this->path).parent_path(), failed);
}

Value SafeFile::Read(std::vector<std::string>* damaged) const {
    std::optional<ReadFailure> failure;
    for (const std::string& each : {path, PreviousPath()}) {
        try {
            if (const std::optional<std::string> text = ReadPatiently(each)) return ParseWhole(*text, each);
        } catch (const DataError& error) {
            const std::string kept = KeepAside(each, error.what());
            if (damaged) damaged->push_back(kept);
        } catch (const ReadFailure& error) {
            // A failure on the newest file still lets the previous one be tried; a failure on the
            // previous one ends the search.
            if (failure || each != path) throw;
            LogError(error.what());
            failure = error;
            isUnread = true;
        }
    }
    if (failure) throw *failure;  // there is something, so it must not begin anew
    return {};
}

void SafeFile::Write(const Value& values) const {
    const std::string body = values.WritePretty();
    FileReplacement replacement(path);
    replacement.Write(HeadOf(body));
    replacement.Write(body);
    // The previous state is the only good one then.
    if (std::exchange(isUnread, false)) KeepAside(path, path + " can't be read");
    // If the unread file was moved aside just before, there is nothing to rename to the previous
    // name. PutInPlace accepts that, and the good previous state stays.
    replacement.PutInPlace(PreviousPath());
}

std::string SafeFile::KeepAside(const std::string& file, const std::string& reason) const {
    std::string aside;
    std::error_code failed;
    // Takes the first free number: if ".damaged-1" exists, the file becomes ".damaged-2".
    for (int number = 1; aside.empty() || fs::exists(aside, failed); ++number) {
        aside = path + ".damaged-" + std::to_string(number);
    }
    fs::rename(file, aside, failed);
    LogError(reason + (failed ? std::string() : ", it is kept as " + aside));
    // After a failed rename the file still has its old name, so that is the answer.
    return failed ? file : aside;
}

}  // namespace engine
