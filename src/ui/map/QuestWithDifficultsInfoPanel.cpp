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

    int nextLevel = 0;  // the easiest that he can play and hasn't won yet

    void Repaint(const QuestWithDifficultsMapInfo& info) override {
        const auto next = std::ranges::find_if(info.QuestsInfos, [](const QuestMapInfo& quest) {
            return quest.IsAvailableToStart && quest.IsMechanicLevelEnough && quest.StarsValue <= 0;
        });
        nextLevel = next == info.QuestsInfos.end() ? 0 : static_cast<int>(next - info.QuestsInfos.begin());
        const auto firstLocked = std::ranges::find(info.QuestsInfos, false, &QuestMapInfo::IsMechanicLevelEnough);
        parts->Show<QuestInfoPanel>(info.QuestsInfos, [&](QuestInfoPanel& panel, const QuestMapInfo& quest, int index) {
            panel.RepaintPanel(quest);
            if (!quest.IsMechanicLevelEnough && &quest != &*firstLocked) panel.HideLockedButton();
            panel.OnStart([&, index] { mapActions->SelectDifficultQuestClicked(index, panel.GetSelectedItemName()); });
        });
    }
    Button* MainButton() const override {
        const Object* const next = parts->At(nextLevel);
        return next ? FindComponent<QuestInfoPanel>(*next)->MainButton() : nullptr;
    }
};

}  // namespace Vontra::Zan::Global::Map
