#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "services/content/IInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market {

/// What scripts do in the market: `item Weapon/Pistol/Pistol1` shows it up close, and `belongings` tells all that he has.
class MarketCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IItemDetailsView> itemDetailsView;
    Inject<Storage::IStorageManager> storageManager;

    void PostResolved() override {
        Add("item", [this](ScriptWords& words) { itemDetailsView->Open(words.Text()); });
        Add("belongings", [this](ScriptWords&) {
            std::string all;
            for (const IInfo* const item : storageManager->GetAllBoughtItems()) {
                all += " " + item->GetName() + " " + std::to_string(storageManager->GetItemCount(item->GetName()));
            }
            LogInfo("he has" + all);
        });
    }
};

}  // namespace Vontra::Zan::Global::Market
