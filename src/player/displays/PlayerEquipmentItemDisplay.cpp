#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/ui/graphics/Text.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Player {

using Zan::Global::Storage::IStorageManager;

/// How many of something to use up the player has.
class PlayerEquipmentItemDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IStorageManager> storageManager;

    std::string FIELD(itemType, "", "Item");

    void PostResolved() override {
        Show(storageManager->GetItemCount(itemType));
        storageManager->AddListener<Zan::Global::Storage::StorageChangeCountEvent>(
            On<&PlayerEquipmentItemDisplay::OnChange>(this));
    }
    void OnChange(const Zan::Global::Storage::StorageEventParametrs& parameters) {
        if (parameters.ItemId == itemType) Show(parameters.NewValue);
    }
    void Show(int count) { FindComponent<Text>(Owner())->SetText(std::to_string(count)); }
};

}  // namespace Vontra::Zan::Mission::Player
