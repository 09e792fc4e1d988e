#include "market/discounts/IMarketDiscountsManager.h"
#include "market/slots/ISlotsManager.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tutorial/ITutorialManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Leads him through buying something, which is free for a day, and taking it into his hand.
class GuidedShopTask final : public AbstractTask {
    COMPONENT()
    static constexpr float FreeTime = 86400;  // s

    std::string FIELD(itemName, "", "Weapon, Clothes, Vehicle, Item, AbilityName");
    std::string FIELD(buyCustomScenarioType, "", "CustomTutorialScenario");
    std::string FIELD(equipCustomScenarioType, "", "CustomTutorialScenario");  // if he has it already

    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IStorageManager> storageManager;
    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        if (itemName.empty()) throw std::invalid_argument("item name is not set");
        if (slotsManager->IsItemEquipped(itemName)) return FinishTask();
        if (storageManager->IsItemBought(itemName)) return tutorialManager->RunCustomScenario(equipCustomScenarioType);
        marketDiscountsManager->AddSpecificDiscount(itemName, 100, FreeTime);
        tutorialManager->RunCustomScenario(buyCustomScenarioType);
    }
    void UpdateProcess() override {
        if (tutorialManager->IsFinalScenarioElement()) FinishTask();  // or he has left out the hints: he knows the way
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
