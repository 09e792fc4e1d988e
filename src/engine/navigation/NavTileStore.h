#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

namespace engine {

using NavTileData = std::vector<unsigned char>;

/// Tiles that were made before, by the hash of what they are made of. Several threads may ask at once, and several runs
/// may share the file.
class NavTileStore {
public:
    using Tile = std::shared_ptr<const NavTileData>;

    /// Without a file it forgets all when it goes.
    explicit NavTileStore(std::string file = {}) : file(std::move(file)) {}

    Tile Find(uint64_t source);  ///< null if it has never been made
    void Add(const std::vector<std::pair<uint64_t, Tile>>& made);

    static uint64_t Mix(uint64_t hash, const void* data, size_t size);

private:
    void Load();
    void Append(const std::vector<std::pair<uint64_t, Tile>>& made) const;

    const std::string file;
    std::mutex mutex;
    bool isLoaded = false;
    std::map<uint64_t, Tile> tiles;
};

}  // namespace engine
