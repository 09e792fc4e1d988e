#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "services/secrets/Secrets.h"
#include "tests/engine/platform/TestFolder.h"

using namespace Vontra;
using Zan::Global::Secrets::Secrets;

TEST_CASE("secrets that can't serve are refused without being told") {
    const std::string key(64, 'a'), vector(32, '7');
    const auto write = [](const std::string& saveKey, const std::string& saveVector, const std::string& storageMask) {
        return "{saveKey: " + saveKey + ", saveVector: '" + saveVector + "', storageMask: '" + storageMask + "'}";
    };
    const TestFolder folder;
    const Files files(folder.path);
    const auto mistake = [&](const std::string& text) -> std::string {
        folder.Write("secrets.json5", text);
        try {
            Secrets::Read(files);
            return "none";
        } catch (const DataError& error) {
            return error.what();
        }
    };
    CHECK(mistake(write("'" + key + "'", vector, "00000102")) == "none");
    CHECK(Secrets::Read(files).storageMask == 258);
    const std::string wrongKey = "secrets.json5: saveKey must have 32 bytes, as a text of hexadecimal digits";
    CHECK(mistake("{}") == wrongKey);
    CHECK(mistake(write("'" + key + "a'", vector, "00000102")) == wrongKey);
    CHECK(mistake(write("'" + key.substr(1) + "x'", vector, "00000102")) == wrongKey);
    CHECK(mistake(write(key, vector, "00000102")) == "secrets.json5 is missing, or can't be read");
    CHECK(mistake(write("'" + key + "'", "77", "00000102")).find("saveVector must have 16") != std::string::npos);
    CHECK(mistake(write("'" + key + "'", vector, "")).find("storageMask must have 4") != std::string::npos);
}
