#include "engine/math/Scalar.h"
#include "engine/render/surfaces/LineView.h"
#include "world/gps/GpsRenderer.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::GPS {

/// A line on the map, with an edge that sets it off from the streets. It grows as the map shows more of the city.
class SimpleGpsRenderer final : public GpsRenderer {
    COMPONENT()
    float FIELD(width, 4, "m", {0, 30});
    float FIELD(widthOfRange, 0.02f, "of the map's range");
    float FIELD(edge, 0.45f, "of the width, on each side");
    float FIELD(yOffset, -99.7f, "m", {-200, 200});
    Ref<LineView> FIELD(lineRenderer);
    Ref<LineView> FIELD(edgeRenderer);

    Inject<IMapManager> mapManager;

    float shownWidth = 0;

    void SetPositions(std::vector<Vec3> positions) override {
        for (Vec3& each : positions) each.y = yOffset;
        edgeRenderer->SetPoints(positions);
        lineRenderer->SetPoints(std::move(positions));
    }
    void SetActive(bool status) override {
        lineRenderer->Owner().SetActive(status);
        edgeRenderer->Owner().SetActive(status);
    }
    bool IsActive() const override { return lineRenderer->IsRunning(); }

    void OnFrame() override {
        const float wanted = Max(width, widthOfRange * mapManager->GetOrthoSize());
        if (wanted == shownWidth) return;
        shownWidth = wanted;
        lineRenderer->SetWidth(wanted, wanted);
        edgeRenderer->SetWidth(wanted * (1 + 2 * edge), wanted * (1 + 2 * edge));
    }
};

}  // namespace Vontra::Zan::Mission::GPS
