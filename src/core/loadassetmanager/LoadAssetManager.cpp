/*
 * Keeps one entry for each asset name, with the helpers that show it and what was loaded. A helper
 * that signs on gets the asset at once if it is there; otherwise it prepares and waits until a
 * later frame has loaded it. An entry without helpers stays for some seconds, so that one who
 * comes back finds the asset ready. Helpers that were destroyed without signing off are taken out
 * at the start of each frame.
 */
#include <algorithm>

#include "core/Manager.h"
#include "core/loadassetmanager/ILoadAssetHelper.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/textures/TextureFile.h"

namespace Vontra::Zan::Common::LoadAssetManager {

class LoadAssetManager final : public Component, public virtual ILoadAssetManager {
    COMPONENT()

    Inject<Graphics> graphics;
    Inject<Time> time;

    static constexpr double CheckHelpersDelay = 3;  // s
    static constexpr double HelperUnloadDelay = 7;  // s; what is back by then needn't be loaded again

    struct Entry {
        std::string assetName;
        std::vector<Ref<ILoadAssetHelper>> helpers;
        LoadedAsset asset;
        bool isLoading = true;
        double lastUnloadTime = 0;  // s, when a helper left
    };
    std::vector<Entry> entries;
    double nextAssetHelpersCheckTime = 20;  // s; the start of a game has better things to do

    // The pointer holds only until entries are added or erased.
    Entry* Find(const std::string& assetName) {
        const auto found = std::find_if(entries.begin(), entries.end(),
                                        [&](const Entry& entry) { return entry.assetName == assetName; });
        return found == entries.end() ? nullptr : &*found;
    }

    void LoadAssetHelperActivated(ILoadAssetHelper& helper) override {
        for (const std::string& name : helper.GetAssetNames()) {
            Entry* const known = Find(name);
            Entry& entry = known ? *known : entries.emplace_back(Entry{name, {}, {}});
            // A helper that gives a name twice is listed twice; Remove takes out both at once.
            entry.helpers.emplace_back(&helper);
            if (entry.asset) {
                helper.AssetLoaded(entry.asset, name);
            } else {
                helper.PrepareToLoad(name);
            }
        }
    }

    void LoadAssetHelperDeactivated(ILoadAssetHelper& helper) override {
        for (const std::string& name : helper.GetAssetNames()) {
            if (Entry* const entry = Find(name)) Remove(helper, *entry);
        }
    }

    void Remove(ILoadAssetHelper& helper, Entry& entry) {
        const auto isIt = [&](const Ref<ILoadAssetHelper>& each) { return each.Is(&helper); };
        // Not listed any more, as with the second of two equal names: the time stays and DeInit
        // isn't called again.
        if (std::erase_if(entry.helpers, isIt) == 0) return;
        entry.lastUnloadTime = time->UnscaledNow();
        // While others still show the asset, nobody is told to let go of it.
        if (entry.helpers.empty()) helper.DeInit(entry.assetName);
    }

    void OnFrame() override {
        // Must come before LoadNext, which calls the listed helpers without asking whether they
        // still exist.
        for (Entry& entry : entries) RemoveDestroyed(entry);
        LoadNext();
        const double now = time->UnscaledNow();
        if (now <= nextAssetHelpersCheckTime) return;
        nextAssetHelpersCheckTime = now + CheckHelpersDelay;
        // With the last helper gone at 30 s, a check at 36 s keeps the entry (37 is not below 36),
        // and one at 39 s erases it. That gives up the entry's share of a texture; a model is only
        // pointed to.
        std::erase_if(entries, [&](const Entry& entry) {
            return entry.helpers.empty() && entry.lastUnloadTime + HelperUnloadDelay < now;
        });
    }

    /// Helpers that go with their scene are still in memory in that frame, and can let go of what they showed.
    void RemoveDestroyed(Entry& entry) {
        // Searches anew each time, since taking a helper out makes the iterator invalid.
        for (;;) {
            const auto gone = std::find_if(entry.helpers.begin(), entry.helpers.end(),
                                           [](const Ref<ILoadAssetHelper>& each) { return !each; });
            if (gone == entry.helpers.end()) return;
            if (ILoadAssetHelper* const helper = gone->GetUntilFreed()) {
                Remove(*helper, entry);
            } else {
                // Its memory is freed, so it can't be told to let go; only the time is noted.
                entry.helpers.erase(gone);
                entry.lastUnloadTime = time->UnscaledNow();
            }
        }
    }

    /// One a frame, so that many at once make no frame long.
    void LoadNext() {
        const auto next =
            std::find_if(entries.begin(), entries.end(), [](const Entry& entry) { return entry.isLoading; });
        if (next == entries.end()) return;
        // Cleared before the attempt: a name that can't be read is logged once, not in each frame.
        // Its helpers keep their substitute, and it isn't tried again while the entry stays.
        next->isLoading = false;
        const std::string& name = next->assetName;
        try {
            if (graphics->GetModels().Has(name)) {
                next->asset.model = &graphics->GetModels().Get(name);
            } else {
                next->asset.texture = ReadTexture(GetWorld().GetFiles(), name);
            }
        } catch (const DataError& error) {
            return LogError(error.what());
        }
        for (const Ref<ILoadAssetHelper>& helper : next->helpers) helper->AssetLoaded(next->asset, name);
    }
};

}  // namespace Vontra::Zan::Common::LoadAssetManager
