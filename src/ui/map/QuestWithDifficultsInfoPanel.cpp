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
        for (int i = 0; i < static_cast<int>(info.QuestsInfos.size()); ++i) {
            QuestInfoPanel& panel = *poolManager->GetFromPool<QuestInfoPanel>(part, *parts);
            panel.RepaintPanel(info.QuestsInfos[i]);
            panel.OnStart(
                [this, i] { mapActions->SelectDifficultQuestClicked(i, panelsInstances[i]->GetSelectedItemName()); });
            panelsInstances.emplace_back(&panel);
        }
    }
};

}  // namespace Vontra::Zan::Global::Map
