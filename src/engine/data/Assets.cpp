#include "engine/data/Assets.h"

#include <algorithm>
#include <memory>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace engine {

static constinit const AssetKind* firstKind = nullptr;  // the list that all kinds hang themselves into

AssetKind::AssetKind(const char* folder, AssetFile* (*create)()) : folder(folder), create(create), next(firstKind) {
    firstKind = this;
}

void ThrowNoAsset(const char* folder) {
    throw std::logic_error(std::string("a file of ") + folder + "/ is needed here, but none was named, or it can't be read");
}

Assets::Assets(const Files& files)
    : makeReader([this](std::string file) { return std::make_unique<AssetReader>(std::move(file), *this); }), files(files) {}

Assets::~Assets() {
    for (const Entry& entry : entries) delete entry.file;
}

size_t Assets::PlaceOf(const std::string& path) const {
    const auto isBefore = [](const Entry& entry, const std::string& path) { return entry.path < path; };
    return std::lower_bound(entries.begin(), entries.end(), path, isBefore) - entries.begin();
}

const AssetFile& Assets::Find(const AssetKind& kind, const std::string& name) {
    const std::string path = std::string(kind.folder) + "/" + name + ".json5";
    const size_t place = PlaceOf(path);
    if (place < entries.size() && entries[place].path == path) {
        if (!entries[place].file) throw DataError(path + ": the file needs itself");
        return *entries[place].file;
    }
    entries.insert(entries.begin() + place, {path, nullptr});
    try {
        const Value value = files.Read(path);
        std::unique_ptr<AssetFile> file(kind.create());
        file->name = name;
        const std::unique_ptr<AssetReader> reader = makeReader(path);
        file->Read(value, *reader);
        for (const std::string& mistake : reader->Mistakes()) {
            LogError(mistake);
            mistakes.push_back(mistake);
        }
        return *(entries[PlaceOf(path)].file = file.release());  // reading may have added others before it
    } catch (...) {
        entries.erase(entries.begin() + PlaceOf(path));
        throw;
    }
}

void Assets::ReadAll() {
    for (const AssetKind* kind = firstKind; kind; kind = kind->next) {
        for (const std::string& name : files.List(kind->folder)) {
            try {
                Find(*kind, name);
            } catch (const DataError& error) {
                mistakes.push_back(error.what());
            }
        }
    }
}

const AssetFile* ReadAsset(const Value& from, const AssetKind& kind, Reader& reader) {
    const std::string* const name = from.AsText();
    auto* const assetReader = dynamic_cast<AssetReader*>(&reader);
    if (!name) {
        reader.WrongKind(from, "the name of a file");
    } else if (!assetReader) {
        reader.Mistake(from, std::string("files of ") + kind.folder + "/ can't be named here");
    } else if (!name->empty()) {
        try {
            return &assetReader->assets.Find(kind, *name);
        } catch (const DataError& error) {
            reader.Mistake(from, error.what());
        }
    }
    return nullptr;
}

}  // namespace engine
