#include "core/Manager.h"
#include "core/numbers/FormatNumber.h"
#include "engine/ui/graphics/Text.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Menu {

/// How many the player has of something, at any time: {Text: {icon: "icons/cash"}, AmountDisplay: "Currency/Money"}
class AmountDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    std::string FIELD(type, "", "Currency");

    Inject<Storage::IStorageManager> storageManager;

    void PostResolved() override {
        storageManager->AddListener<Storage::StorageChangeCountEvent>(On<&AmountDisplay::OnChange>(this));
        Show(storageManager->GetItemCount(type));
    }
    void OnChange(const Storage::StorageEventParametrs& change) {
        if (change.ItemId == type) Show(change.NewValue);
    }
    void Show(int amount) { FindComponent<Text>(Owner())->SetText(FormatNumber(amount)); }
};

}  // namespace Vontra::Zan::Global::Menu
