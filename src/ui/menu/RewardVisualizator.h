#pragma once

#include <vector>

#include "core/Names.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Curve.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Global::Menu {

/// Rewards that fly to where they are counted, one after the other.
class RewardVisualizator {
public:
    /// `animationCurve`: the share of the way, by the time in seconds.
    RewardVisualizator(IPoolManager& poolManager, ISoundManager& soundManager, const Curve& animationCurve,
                       Template icon)
        : poolManager(poolManager), soundManager(soundManager), animationCurve(animationCurve), icon(icon) {}

    /// `sound` says that it has arrived.
    void RewardVisualize(const std::string& image, Object& parent, RectTransform& from, RectTransform& to,
                         std::string sound);
    /// Each starts once the one before it has covered a quarter of its time.
    void ProceedUpdate(float delta);
    void Clear();

private:
    static constexpr size_t MostAtOnce = 30;  ///< nobody misses more; they wait while other screens have the focus

    struct RewardVisualization {
        Ref<Image> visualImage;
        Vec3 from;
        Ref<RectTransform> to;
        std::string sound;
        float time = 0;  // s
    };
    void Proceed(RewardVisualization& flight, float delta);
    bool IsOver(const RewardVisualization& flight) const { return flight.time >= animationCurve.Duration(); }

    IPoolManager& poolManager;
    ISoundManager& soundManager;
    const Curve& animationCurve;
    const Template icon;
    std::vector<RewardVisualization> rewardVisualizations;  // in the order of their starts
};

}  // namespace Vontra::Zan::Global::Menu
