/*
 * Audits the player's wealth frame by frame. Events from storage, shop and daily tasks are
 * gathered in `open` and a few flags; Frame then has to run once after the frame, watches the
 * advert, and tries to match the differences that remain to a known deal. A match is counted in
 * `entries`, the rest is printed as a mistake. Adverts seen to their end stay as a debt across
 * frames until a reward or a task event uses it up.
 */
#pragma once

#include <algorithm>
#include <cstdio>
#include <map>
#include <optional>
#include <string>

#include "core/container/GlobalContext.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "monetization/ads/own/IAdsFullScreenView.h"
#include "monetization/iap/IAPDatabase.h"
#include "monetization/iap/IIAPManager.h"
#include "progression/dailytasks/IDailyTasksManager.h"
#include "services/items/Currencies.h"
#include "services/panelmanager/IView.h"
#include "services/storage/IStorageManager.h"

/// Names of all that are open, one behind the other.
inline std::string OpenScreens(engine::World& world) {
    std::string names;
    for (const engine::Object* root : engine::AllRoots(world)) {
        engine::ForEachComponent<Vontra::IView>(*root, engine::Inactive::Skipped, [&](Vontra::IView& view) {
            if (view.IsActive()) names += view.GetGameObject().Name() + " ";
        });
    }
    return names;
}

/// Keeps the books beside the game: whatever he gets or pays has to be what was agreed, once and to the unit. It knows
/// that from the shop's data, from how long an advert was on the screen, and from the prices below, not from who pays
/// it out.
class Books final : public engine::Tracked {
public:
    static constexpr const char* Parcel = "ExampleLootbox";

    explicit Books(engine::World& world)
        : world(world),
          storage(Get<Vontra::Zan::Global::Storage::IStorageManager>()),
          advert(Get<Vontra::Zan::Global::Ads::VontraAds::IAdsFullScreenView>()) {
        using namespace Vontra;
        storage.AddListener<Zan::Global::Storage::StorageChangeCountEvent>(On<&Books::OnChange>(this));
        Get<IIAPManager>().AddListener<IAPResultEvent>(On<&Books::OnBought>(this));
        Get<IDailyTasksManager>().AddListener<DailyTasksChangedEvent>(On<&Books::OnTaskChanged>(this));
        Get<IDailyTasksManager>().AddListener<DailyTasksChangeCountEvent>(On<&Books::OnTaskCounted>(this));
    }

    int Count(const std::string& item) const { return storage.GetItemCount(item); }

    /// After each frame.
    void Frame() {
        // Comes first, so that an advert which ends in this frame is already owed when its reward
        // is looked at below.
        WatchAdvert();
        // The flags are emptied before the early return, or a task event would still count in a
        // later frame.
        const bool hasOtherTask = std::exchange(isTaskChanged, false), wasPaid = std::exchange(isTaskPaid, false);
        const bool hasEndedTask = std::exchange(isTaskEnded, false);
        // What cancels out goes: 5 received of a pack that promised 5 leaves 0. Explain counts the
        // entries that are left, so zeros would mislead it.
        std::erase_if(open, [](const auto& each) { return each.second == 0; });
        if (open.empty()) {
            // Nothing was paid or received. A task event then uses up one owed advert; without a
            // debt or an event there is nothing to book.
            if (!hasOtherTask && !hasEndedTask || owedForAdverts == 0) return;
            --owedForAdverts;
            ++entries[hasOtherTask ? "a task changed for an advert"
                                   : "a task ended by the advert that was to change it"];
            return;
        }
        // A paid task is checked first, since Explain may take an advert off the debt.
        const std::string what = wasPaid && Of(Vontra::Currencies::Gems) == 1 ? "a task paid" : Explain(hasOtherTask);
        if (what.empty()) {
            for (const auto& [item, count] : open) Fail(item + " " + std::to_string(count) + " for nothing");
        } else {
            ++entries[what];
        }
        open.clear();
    }
    void Fail(const std::string& what) {
        std::printf("%.2f s: %s\n", world.GetTime().UnscaledNow(), what.c_str());
        ++mistakes;
    }
    int Close() {
        for (const auto& [what, count] : entries) std::printf("%d x %s\n", count, what.c_str());
        if (owedForAdverts > 0) Fail("an advert was watched for nothing");
        std::printf("he has %d money, %d gems and %d parcels; %d mistakes\n", Count(Vontra::Currencies::Money),
                    Count(Vontra::Currencies::Gems), Count(Parcel), mistakes);
        return mistakes;
    }

    std::map<std::string, int> entries;  ///< how often something was paid
    int owedForAdverts = 0;              ///< watched to their end, and nothing has come of it yet
    int mistakes = 0;

private:
    static constexpr double AdvertLength = 4.99;  // s

    template <class T>
    T& Get() {
        return Vontra::GlobalContext::Instance(world).GetBean<T>();
    }
    void OnTaskChanged() { isTaskChanged = true; }
    void OnTaskCounted(const Vontra::DailyTasksEventParametrs& tasks) {
        // Compared with the last count before that is replaced: from 2 to 1 a reward was paid,
        // from 1 to 2 a task has ended. `|=` keeps what an earlier event in the same frame found.
        isTaskPaid |= tasks.RewardReadyCount < tasksToPay;
        isTaskEnded |= tasks.RewardReadyCount > tasksToPay;
        tasksToPay = tasks.RewardReadyCount;
    }
    void OnChange(const Vontra::Zan::Global::Storage::StorageEventParametrs& change) {
        // Several changes in a frame add up: 100 to 80 and 80 to 90 leave -10.
        open[change.ItemId] += change.NewValue - change.OldValue;
    }
    void OnBought(const Vontra::IAPResultEventParametrs& result) {
        if (!result.Success) return;
        // Subtracts what the pack promises, so that a correct delivery comes to 0.
        for (const Vontra::Reward& each : result.RewardList) open[each.RewardName] -= each.Count;
        // With the pack's own gems taken off, what is left of the gems is the price: 10 received
        // and 50 paid, less 10 promised, is -50. The payment has to be in `open` by now to be
        // recognised.
        if (IsPriceOf(result.RewardList, -Of(Vontra::Currencies::Gems))) open.erase(Vontra::Currencies::Gems);
        ++entries["a pack bought"];
    }
    bool IsPriceOf(const std::vector<Vontra::Reward>& contents, int gems) const {
        const auto isIt = [&](const Vontra::SingleIAP& pack) {
            const auto isSame = [](const Vontra::Reward& one, const Vontra::Reward& other) {
                return one.RewardName == other.RewardName && one.Count == other.Count;
            };
            return pack.UseGemPrice && pack.GemPrice == gems &&
                   std::ranges::equal(pack.Reward.RewardList, contents, isSame);
        };
        const auto shop = world.GetAssets().Get<Vontra::Zan::Global::IAP::IAPDatabase>("Packs");
        return std::ranges::any_of(shop->IAPList, isIt) || std::ranges::any_of(shop->discountedIAPList, isIt);
    }
    void WatchAdvert() {
        const double now = world.GetTime().UnscaledNow();
        const bool shows = advert.IsActive();
        if (shows && !advertSince) advertSince = now;
        if (shows || !advertSince) return;
        if (now - *std::exchange(advertSince, std::nullopt) < AdvertLength) {
            ++entries["an advert closed early"];
        } else {
            ++owedForAdverts;
        }
    }
    /// Empty: nobody knows.
    std::string Explain(bool hasOtherTask) {
        // Also settles debts: a match with an advert's reward lowers `owedForAdverts`, so this may
        // run only once a frame.
        const int money = Of(Vontra::Currencies::Money), gems = Of(Vontra::Currencies::Gems), parcels = Of(Parcel);
        if (parcels == -1 && gems >= 0 && money >= 0 && open.size() > 1) return "a parcel opened";
        // True if nothing but these three has changed: a parcel for 20 gems gives 2 entries and 2
        // amounts other than 0, while a further item would make it 3 against 2.
        const bool isCurrency = open.size() == static_cast<size_t>((money != 0) + (gems != 0) + (parcels != 0));
        if (!isCurrency) return {};
        // A gem is worth 150 money: -2 gems must come with 300 money.
        if (parcels == 0 && gems < 0 && money == -gems * 150) return "gems turned into money";
        if (owedForAdverts > 0 && parcels == 0 && ((money == 1600 && gems == 0) || (money == 0 && gems == 2))) {
            --owedForAdverts;
            return "an advert watched";
        }
        for (const auto& [count, price] : {std::pair(1, 20), std::pair(3, 57), std::pair(10, 180)}) {
            if (parcels == count && gems == -price && money == 0) return "parcels for gems";
        }
        if (money == 0 && gems == -2 && parcels == 0 && hasOtherTask) return "a task changed for gems";
        return {};
    }
    int Of(const std::string& item) const {
        // Looks without `[]`, which would add an entry and upset the size that Explain relies on.
        const auto found = open.find(item);
        return found == open.end() ? 0 : found->second;
    }

    engine::World& world;
    Vontra::Zan::Global::Storage::IStorageManager& storage;
    Vontra::Zan::Global::Ads::VontraAds::IAdsFullScreenView& advert;
    std::map<std::string, int> open;  // of this frame: what he got or paid, less what was agreed
    std::optional<double> advertSince;
    bool isTaskChanged = false, isTaskPaid = false, isTaskEnded = false;  // in this frame
    int tasksToPay = 0;
};
