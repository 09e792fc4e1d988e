#include "engine/navigation/NavTileStore.h"

#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string_view>

#include "engine/base/Log.h"

namespace engine {

namespace {

/// Stands before each tile in the file.
struct Header {
    static constexpr std::string_view Kind{"zannav04"};

    char start[8] = {};
    uint64_t source = 0, content = 0;  ///< hashes of what it is made of, and of its data
    uint64_t size = 0;
};

/// Tiles of a city that has changed since are never asked for: at some time all begins anew.
constexpr uintmax_t LargestFile = 64 << 20;

std::string ReadWhole(const std::string& file) {
    std::error_code none;
    if (std::filesystem::file_size(file, none) > LargestFile && !none) std::filesystem::remove(file, none);
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

}  // namespace

uint64_t NavTileStore::Mix(uint64_t hash, const void* data, size_t size) {
    // Eight bytes at a time: a tile must be found faster than it is made.
    const auto* byte = static_cast<const unsigned char*>(data);
    for (; size >= 8; size -= 8, byte += 8) {
        uint64_t word;
        std::memcpy(&word, byte, 8);
        hash = (hash ^ word) * 0x9fb21c651e98df25u;
        hash ^= hash >> 32;
    }
    for (; size > 0; --size, ++byte) hash = (hash ^ *byte) * 0x100000001b3u;
    return hash;
}

NavTileStore::Tile NavTileStore::Find(uint64_t source) {
    const std::lock_guard lock(mutex);
    if (!isLoaded) Load();
    const auto found = tiles.find(source);
    return found == tiles.end() ? nullptr : found->second;
}

void NavTileStore::Add(const std::vector<std::pair<uint64_t, Tile>>& made) {
    const std::lock_guard lock(mutex);
    tiles.insert(made.begin(), made.end());
    if (!file.empty()) Append(made);
}

/// Whatever is whole, also behind what isn't: another run may be writing, or have ended while it did.
void NavTileStore::Load() {
    isLoaded = true;
    if (file.empty()) return;
    const std::string all = ReadWhole(file);
    for (size_t at = all.find(Header::Kind); at != std::string::npos; at = all.find(Header::Kind, at)) {
        Header header;
        const size_t left = all.size() - at;
        if (left < sizeof header) return;
        std::memcpy(&header, all.data() + at, sizeof header);
        const char* const data = all.data() + at + sizeof header;
        if (header.size > left - sizeof header || Mix(header.source, data, header.size) != header.content) {
            ++at;
            continue;
        }
        tiles.emplace(header.source, std::make_shared<const NavTileData>(data, data + header.size));
        at += sizeof header + header.size;
    }
}

/// In one piece, since others may do so at the same time.
void NavTileStore::Append(const std::vector<std::pair<uint64_t, Tile>>& made) const {
    std::string content;
    for (const auto& [source, tile] : made) {
        Header header{.source = source, .content = Mix(source, tile->data(), tile->size()), .size = tile->size()};
        Header::Kind.copy(header.start, sizeof header.start);
        content.append(reinterpret_cast<const char*>(&header), sizeof header);
        content.append(tile->begin(), tile->end());
    }
    std::error_code failure;
    std::filesystem::create_directories(std::filesystem::path(file).parent_path(), failure);
    std::ofstream stream(file, std::ios::binary | std::ios::app);
    stream.write(content.data(), static_cast<std::streamsize>(content.size()));
    if (!stream.flush()) LogWarning("the walkable ground can't be kept in " + file + " and will be built again");
}

}  // namespace engine
