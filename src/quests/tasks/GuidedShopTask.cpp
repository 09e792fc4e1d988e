#include "market/discounts/IMarketDiscountsManager.h"
#include "player/slots/ISlotsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "services/canvasmanager/ICanvasManager.h"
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

    Inject<ICanvasManager> canvasManager;
    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IStorageManager> storageManager;
    Inject<ITutorialManager> tutorialManager;

    bool isInMenu = false;

    void SetUpTask() override {
        if (itemName.empty()) throw std::invalid_argument("item name is not set");
        if (HasIt()) return FinishTask();
        if (!storageManager->IsItemBought(itemName))
            marketDiscountsManager->AddSpecificDiscount(itemName, Free, FreeTime);
        Guide();
    }
    bool HasIt() const { return slotsManager->IsItemEquipped(itemName); }
    void Guide() {
        const bool isHis = storageManager->IsItemBought(itemName);
        tutorialManager->RunCustomScenario(isHis ? equipCustomScenarioType : buyCustomScenarioType);
    }
    void UpdateProcess() override {
        const bool comesBack = std::exchange(isInMenu, canvasManager->IsInGlobalView()) && !isInMenu;
        if (comesBack && !HasIt()) return Guide();  // once more
        if (!tutorialManager->IsFinalScenarioElement()) return;
        if (HasIt()) return FinishTask();
        if (tutorialManager->IsTutorialActive()) return;
        QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::ThingLeftBehind);
    }
    void FailTask() override {
        marketDiscountsManager->RemoveSpecificDiscount(itemName, Free);
        AbstractTask::FailTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
