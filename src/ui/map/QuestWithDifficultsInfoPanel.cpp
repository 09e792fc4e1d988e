#include "core/pool/IPoolManager.h"
#include "ui/map/IMapActions.h"
#include "ui/map/QuestInfoPanel.h"

namespace Vontra::Zan::Global::Map {

/// The difficulties of a quest, one below the other.
class QuestWithDifficultsInfoPanel final : public MapInfoPanelFor<QuestWithDifficultsMapInfo>, public virtual IBean {
    COMPONENT()

    Template FIELD(part);  // shows one difficulty
    Ref<Object> PART(parts);

    Inject<IPoolManager> poolManager;
    Inject<IMapActions> mapActions;

    std::vector<Ref<QuestInfoPanel>> panelsInstances;

    void Repaint(const QuestWithDifficultsMapInfo& info) override {
        for (const Ref<QuestInfoPanel>& panel : panelsInstances) poolManager->ReturnToPool(panel.Get());
        panelsInstances.clear();
        for (const QuestMapInfo& quest : info.QuestsInfos) {
            panelsInstances.emplace_back(poolManager->GetFromPool<QuestInfoPanel>(part, *parts));
            panelsInstances.back()->RepaintPanel(quest);
        }
    }
    void HANDLER(StartMissionButonClick)(Button& start) {
        for (int i = 0; i < static_cast<int>(panelsInstances.size()); ++i) {
            const QuestInfoPanel& panel = *panelsInstances[i];
            if (start.Owner().IsUnder(panel.Owner())) {
                return mapActions->SelectDifficultQuestClicked(i, panel.GetSelectedItemName());
            }
        }
    }
};

}  // namespace Vontra::Zan::Global::Map
