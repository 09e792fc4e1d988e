/*
 * Offers local folders as if they had to be fetched first, with a set delay and, if wanted, a
 * failure at the end.
 */
#pragma once

#include <vector>

#include "engine/data/Describe.h"
#include "engine/objects/System.h"
#include "engine/platform/packs/AssetPacks.h"

namespace engine {

class Time;

struct AssetPackSettings {
    float FIELD(loadTime, 0.2f, "s", {0, 600});
    // Packs then fail after the same wait, even if their folder exists.
    bool FIELD(fails, false);
};

/// Packs are folders that came with the program.
class LocalAssetPacks final : public AssetPacks, public System {
public:
    LocalAssetPacks(const AssetPackSettings& settings, std::string folder, const Time& time)
        : settings(settings), folder(std::move(folder)), time(time) {}

    std::shared_ptr<const AssetPack> Request(const std::string& name) override;
    void Frame() override;

private:
    struct Delivery {
        // Weak, so a caller who drops the pack also ends its delivery at the next Frame.
        std::weak_ptr<AssetPack> pack;
        std::string folder;
        double start;  // s, unscaled
    };

    const AssetPackSettings settings;
    const std::string folder;
    const Time& time;
    std::vector<Delivery> deliveries;
};

}  // namespace engine
