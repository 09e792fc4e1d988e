#include "engine/platform/files/SafeFile.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/platform/files/FileReplacement.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

/// The first line, a comment. It tells a damaged file from a whole one.
std::string HeadOf(std::string_view body) {
    uint64_t sum = 0xcbf29ce484222325;
    for (const char c : body) sum = (sum ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    char head[48];
    std::snprintf(head, sizeof head, "// checksum %016llx\n", static_cast<unsigned long long>(sum));
    return head;
}

Value ReadWhole(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw DataError(path + " can't be opened");
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    const size_t headSize = HeadOf({}).size();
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

Value SafeFile::Read() const {
    for (const std::string& each : {path, PreviousPath()}) {
        std::error_code ignored;
        if (!fs::exists(each, ignored)) continue;
        try {
            return ReadWhole(each);
        } catch (const DataError& error) {
            KeepAside(each, error.what());
        }
    }
    return {};
}

void SafeFile::Write(const Value& values) const {
    const std::string body = values.WritePretty();
    FileReplacement replacement(path);
    replacement.Write(HeadOf(body));
    replacement.Write(body);
    replacement.PutInPlace(PreviousPath());
}

void SafeFile::KeepAside(const std::string& damaged, const std::string& reason) const {
    std::string aside;
    std::error_code failed;
    for (int number = 1; aside.empty() || fs::exists(aside, failed); ++number) {
        aside = path + ".damaged-" + std::to_string(number);
    }
    fs::rename(damaged, aside, failed);
    LogError(reason + (failed ? std::string() : ", it is kept as " + aside));
}

}  // namespace engine
