#include "ui/menu/RewardVisualizator.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Global::Menu {

namespace {

Vec3 MiddleOf(const RectTransform& rect) {
    const auto corners = rect.WorldCorners();
    return (corners[0] + corners[2]) / 2;
}

}  // namespace

void RewardVisualizator::RewardVisualize(const std::string& image, Object& parent, RectTransform& from,
                                         RectTransform& to, std::string sound) {
    if (rewardVisualizations.size() >= MostAtOnce) return;
    auto* const visualImage = poolManager.GetFromPool<Image>(icon, parent);
    visualImage->SetDrawing(image);
    FindComponent<RectTransform>(visualImage->Owner())->SetSizeDelta(from.Size());
    RewardVisualization& flight =
        rewardVisualizations.emplace_back(RewardVisualization{visualImage, MiddleOf(from), &to, std::move(sound)});
    Proceed(flight, 0);
}

void RewardVisualizator::Proceed(RewardVisualization& flight, float delta) {
    flight.time += delta;
    if (!flight.visualImage || !flight.to) return;
    const float share = Clamp01(animationCurve.Evaluate(flight.time));
    Transform& pose = flight.visualImage->Pose();
    pose.SetPosition(Lerp(flight.from, MiddleOf(*flight.to), share));
    pose.SetLocalScale(Vec3::One() * (1 - share));
}

void RewardVisualizator::ProceedUpdate(float delta) {
    for (size_t i = 0; i < rewardVisualizations.size();) {
        RewardVisualization& flight = rewardVisualizations[i];
        Proceed(flight, delta);
        if (flight.time < animationCurve.Duration() / 4) return;
        if (!IsOver(flight)) {
            ++i;
            continue;
        }
        if (!flight.sound.empty()) soundManager.Play(flight.sound);
        poolManager.ReturnToPool(flight.visualImage.Get());
        rewardVisualizations.erase(rewardVisualizations.begin() + static_cast<std::ptrdiff_t>(i));
    }
}

void RewardVisualizator::Clear() {
    for (const RewardVisualization& each : rewardVisualizations) poolManager.ReturnToPool(each.visualImage.Get());
    rewardVisualizations.clear();
}

}  // namespace Vontra::Zan::Global::Menu
