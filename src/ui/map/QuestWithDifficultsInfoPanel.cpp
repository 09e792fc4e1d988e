#include "engine/ui/layout/Rows.h"
#include "ui/map/IMapActions.h"
#include "ui/map/QuestInfoPanel.h"

namespace Vontra::Zan::Global::Map {

/// The difficulties of a quest, one below the other.
class QuestWithDifficultsInfoPanel final : public MapInfoPanelFor<QuestWithDifficultsMapInfo>, public virtual IBean {
    COMPONENT()

    Ref<Rows> PART(parts);

    Inject<IMapActions> mapActions;

    void Repaint(const QuestWithDifficultsMapInfo& info) override {
        parts->Show<QuestInfoPanel>(info.QuestsInfos, [&](QuestInfoPanel& panel, const QuestMapInfo& quest, int index) {
            panel.RepaintPanel(quest);
            panel.OnStart([&, index] { mapActions->SelectDifficultQuestClicked(index, panel.GetSelectedItemName()); });
        });
    }
    Button* MainButton() const override {
        const auto* const easiest = FindComponentBelow<QuestInfoPanel>(parts->Owner());
        return easiest ? easiest->MainButton() : nullptr;
    }
};

}  // namespace Vontra::Zan::Global::Map
