#pragma once

#include <functional>
#include <memory>

#include "engine/data/Describe.h"

namespace engine {

class AssetReader;
class Files;

/// What stands in a data file of its own, so that others can name it.
struct AssetFile {
    virtual ~AssetFile() = default;
    virtual void Read(const Value& from, Reader& reader) = 0;

    std::string name;
};

template <class T>
struct AssetFileOf final : AssetFile {
    void Read(const Value& from, Reader& reader) override { TypeIo<T>::Read(from, content, reader); }

    T content;
};

/// The files of one folder, and what they hold. Each kind registers itself before main().
struct AssetKind {
    AssetKind(const char* folder, AssetFile* (*create)());

    const char* const folder;
    AssetFile* (*const create)();
    const AssetKind* const next;
};
template <class T>
inline const AssetKind assetKind{T::Folder, []() -> AssetFile* { return new AssetFileOf<T>(); }};

/// For a kind that many files include, in place of its folder's name: its .cpp says DEFINE_ASSET(CityPlan), and only
/// there it is compiled how such a file is read.
#define DECLARE_ASSET(name)                     \
    static constexpr const char* Folder = name; \
    static const ::engine::AssetKind& GetAssetKind();
#define DEFINE_ASSET(T) \
    const ::engine::AssetKind& T::GetAssetKind() { return ::engine::assetKind<T>; }

template <class T>
const AssetKind& AssetKindOf() {
    if constexpr (requires { T::GetAssetKind(); }) {
        return T::GetAssetKind();
    } else {
        return assetKind<T>;
    }
}

[[noreturn]] void ThrowNoAsset(const char* folder);

/// Points to the content of such a file, or to nothing: `Asset<Clip> FIELD(taunt);`. In data it is the file's name.
/// Using the content of nothing throws.
template <class T>
class Asset {
public:
    Asset() = default;
    explicit Asset(const AssetFile* file) : file(static_cast<const AssetFileOf<T>*>(file)) {}

    explicit operator bool() const { return file; }
    const T& operator*() const { return File().content; }
    const T* operator->() const { return &File().content; }
    const std::string& Name() const { return File().name; }  ///< "Vehicle/Drive"
    bool operator==(const Asset&) const = default;

private:
    const AssetFileOf<T>& File() const {
        if (!file) [[unlikely]]
            ThrowNoAsset(T::Folder);
        return *file;
    }

    const AssetFileOf<T>* file = nullptr;
};

/// Finds assets in the data folders, reads each file once, and keeps it.
class Assets {
public:
    explicit Assets(const Files& files);
    ~Assets();
    Assets(const Assets&) = delete;

    /// "Walk" is the file <T::Folder>/Walk.json5. Throws a DataError when that can't be read. Single mistakes in it are
    /// logged and kept, and what they concern keeps its default.
    template <class T>
    Asset<T> Get(const std::string& name) {
        return Asset<T>(&Find(AssetKindOf<T>(), name));
    }
    const AssetFile& Find(const AssetKind& kind, const std::string& name);
    /// For the check of all data: every file of every kind, also those that can't be read.
    void ReadAll();
    /// All mistakes met so far, for the check of all data.
    const std::vector<std::string>& Mistakes() const { return mistakes; }

    const KnownNames* names = nullptr;  ///< for all data that is read from now on
    /// Makes the reader of each file. Once there are templates, files can name them, too.
    std::function<std::unique_ptr<AssetReader>(std::string file)> makeReader;

private:
    struct Entry {
        std::string path;
        AssetFile* file;  // null while it is being read
    };

    size_t PlaceOf(const std::string& path) const;

    const Files& files;
    std::vector<Entry> entries;  // by path
    std::vector<std::string> mistakes;
};

/// Reads data that may name assets.
class AssetReader : public Reader {
public:
    AssetReader(std::string file, Assets& assets) : Reader(std::move(file)), assets(assets) { names = assets.names; }

    Assets& assets;
};

/// Null for an empty name or after a mistake.
const AssetFile* ReadAsset(const Value& from, const AssetKind& kind, Reader& reader);

template <class T>
struct TypeIo<Asset<T>> {
    static void Read(const Value& from, Asset<T>& to, Reader& reader) {
        to = Asset<T>(ReadAsset(from, AssetKindOf<T>(), reader));
    }
    static void Write(const Asset<T>& from, Value& to) {
        TypeIo<std::string>::Write(from ? from.Name() : std::string(), to);
    }
};

}  // namespace engine
