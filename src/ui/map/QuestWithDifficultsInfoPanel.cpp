#include <algorithm>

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
        const auto firstLocked = std::ranges::find(info.QuestsInfos, false, &QuestMapInfo::IsMechanicLevelEnough);
        parts->Show<QuestInfoPanel>(info.QuestsInfos, [&](QuestInfoPanel& panel, const QuestMapInfo& quest, int index) {
            panel.RepaintPanel(quest);
            if (!quest.IsMechanicLevelEnough && &quest != &*firstLocked) panel.HideLockedButton();
            panel.OnStart([&, index] { mapActions->SelectDifficultQuestClicked(index, panel.GetSelectedItemName()); });
        });
    }
    Button* MainButton() const override {
        const auto* const easiest = FindComponentBelow<QuestInfoPanel>(parts->Owner());
        return easiest ? easiest->MainButton() : nullptr;
    }
};

}  // namespace Vontra::Zan::Global::Map
