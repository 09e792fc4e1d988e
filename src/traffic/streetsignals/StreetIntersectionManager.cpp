#include <map>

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

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&StreetIntersectionManager::Prepare>(this),
                                                      EventContextType::Scene);
    }
    void Prepare(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const container =
            FindComponentAnywhere<StreetIntersectionContainer>(GetWorld(), Inactive::Included);
        if (!container) return;
        objectsBySectors.clear();
        for (const Ref<StreetIntersection>& intersection : container->GetIntersections()) {
            objectsBySectors[sectorManager->FindSector(intersection->Pose().Position())].push_back(intersection);
            intersection->ChangeLine();
        }
        nexTime = GetTime().Now() + changeLineInterval;
    }

    void OnFrame() override {
        if (objectsBySectors.empty() || GetTime().Now() <= nexTime) return;
        nexTime = GetTime().Now() + changeLineInterval;
        for (const int sector : sectorManager->GetAllActiveSectors()) {
            const auto found = objectsBySectors.find(sector);
            if (found == objectsBySectors.end()) continue;
            for (const Ref<StreetIntersection>& intersection : found->second) intersection->ChangeLine();
        }
    }
};

}  // namespace Vontra::Zan::Mission::StreetSignals
