#include "market/discounts/IMarketDiscountsManager.h"
#include "player/slots/ISlotsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "services/storage/IStorageManager.h"
#include "services/tutorial/ITutorialManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Leads him through buying something, which is free for a day, and taking it into his hand.
class GuidedShopTask final : public AbstractTask {
    COMPONENT()
    static constexpr float Free = 100, FreeTime = 86400;  // %, s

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
        marketDiscountsManager->AddSpecificDiscount(itemName, Free, FreeTime);
        tutorialManager->RunCustomScenario(buyCustomScenarioType);
    }
    void UpdateProcess() override {
        if (!tutorialManager->IsFinalScenarioElement()) return;
        const bool isOver = !tutorialManager->IsTutorialActive();
        if (isOver && !slotsManager->IsItemEquipped(itemName))
            return QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::ThingLeftBehind);
        FinishTask();
    }
    void FailTask() override {
        marketDiscountsManager->RemoveSpecificDiscount(itemName, Free);
        AbstractTask::FailTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
