#include "services/secrets/Secrets.h"

#include "core/numbers/Hex.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace Vontra::Zan::Global::Secrets {

namespace {

constexpr const char* File = "secrets.json5";

Value ReadFile(const Files& files) {
    try {
        return files.Read(File);
    } catch (const DataError&) {  // its message may quote what stands there
        throw DataError(std::string(File) + " is missing, or can't be read");
    }
}

std::string TextOf(const Value& values, const char* name) {
    const Value* const value = values.Find(name);
    return value && value->AsText() ? *value->AsText() : "";
}

std::string BytesOf(const Value& values, const char* name, size_t count) {
    try {
        const std::vector<uint8_t> bytes = HexStringToByteArray(TextOf(values, name));
        if (bytes.size() == count) return {bytes.begin(), bytes.end()};
    } catch (const std::invalid_argument&) {
    }
    throw DataError(std::string(File) + ": " + name + " must have " + std::to_string(count) +
                    " bytes, as a text of hexadecimal digits");
}

}  // namespace

Secrets Secrets::Read(const Files& files) {
    const Value values = ReadFile(files);
    Secrets secrets;
    secrets.saveKey = BytesOf(values, "saveKey", 32);
    secrets.saveVector = BytesOf(values, "saveVector", 16);
    for (const char byte : BytesOf(values, "storageMask", 4)) {
        secrets.storageMask = secrets.storageMask << 8 | static_cast<uint8_t>(byte);
    }
    secrets.backend = TextOf(values, "backend");
    secrets.metricsKey = TextOf(values, "metricsKey");
    return secrets;
}

}  // namespace Vontra::Zan::Global::Secrets
