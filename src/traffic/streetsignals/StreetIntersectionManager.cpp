#include <algorithm>
#include <map>
#include <set>

#include "engine/objects/Search.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "traffic/streetsignals/IStreetIntersectionManager.h"
#include "traffic/streetsignals/StreetIntersectionContainer.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::StreetSignals {

class StreetIntersectionManager final : public Component,
                                        public virtual IStreetIntersectionManager,
                                        public virtual IPostResolved {
    COMPONENT()

    float FIELD(changeLineInterval, 35, "s");

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;

    std::map<int, std::vector<Ref<StreetIntersection>>> objectsBySectors;
    double nexTime = 0;  // s
    int changes = 0;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&StreetIntersectionManager::Prepare>(this));
    }
    void Prepare(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const container =
            FindComponentAnywhere<StreetIntersectionContainer>(GetWorld(), Inactive::Included);
        if (!container) return;
        objectsBySectors.clear();
        changes = 1;
        for (const Ref<StreetIntersection>& intersection : container->GetIntersections()) {
            for (const int sector : SectorsAround(intersection->Pose().Position())) {
                objectsBySectors[sector].push_back(intersection);
            }
            intersection->ChangeLine(changes);
        }
        nexTime = GetTime().Now() + changeLineInterval;
    }

    /// Also those where cars wait for it: beyond the border they would never get green.
    std::set<int> SectorsAround(Vec3 crossing) const {
        constexpr float Queue = 50;  // m
        std::set<int> sectors;
        for (const float x : {-Queue, 0.0f, Queue}) {
            for (const float z : {-Queue, 0.0f, Queue})
                sectors.insert(sectorManager->FindSector(crossing + Vec3(x, 0, z)));
        }
        return sectors;
    }

    void OnFrame() override {
        if (objectsBySectors.empty() || GetTime().Now() <= nexTime) return;
        nexTime = GetTime().Now() + changeLineInterval;
        ++changes;
        std::vector<StreetIntersection*> near;
        for (const int sector : sectorManager->GetAllActiveSectors()) {
            const auto found = objectsBySectors.find(sector);
            if (found == objectsBySectors.end()) continue;
            for (const Ref<StreetIntersection>& intersection : found->second) {
                if (std::ranges::find(near, &*intersection) == near.end()) near.push_back(&*intersection);
            }
        }
        for (StreetIntersection* const intersection : near) intersection->ChangeLine(changes);
    }
};

}  // namespace Vontra::Zan::Mission::StreetSignals
