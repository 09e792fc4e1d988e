#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"

namespace Vontra::Zan::Mission::ATMHackingUI {

/// Something pulses, and rings go out from it.
class EchoEffect final : public Component, public virtual IPostResolved {
    COMPONENT()
    Ref<Object> FIELD(echoSource);
    Ref<Object> FIELD(echoContainer);
    Template FIELD(echo);
    float FIELD(echoTime, 1, "s that each lives", {0.01, 100});
    float FIELD(createTime, 0, "s", {0, 100});
    int FIELD(maxEchoCount, 1, "at a time", {1, 100});
    Vec2 FIELD(echoSize, {0.9f, 1.1f});  // the least and the greatest scale of the source
    Curve FIELD(size, 1);                // these two by the share of an echo's life
    Curve FIELD(opacity, 1);

    Inject<IPoolManager> poolManager;

    struct EchoElement {
        Ref<Image> Instance;
        double CreateTime = 0, DestroyTime = 0;  // s, unscaled
        float BeginSize = 1;
    };
    std::vector<EchoElement> echos;  // the oldest first
    double nextCreateTime = 0;

    void PostResolved() override {}

    void OnFrame() override {
        const double now = GetTime().UnscaledNow();
        const float pulse = PulseAt(now);
        echoSource->Pose().SetLocalScale(Vec3::One() * pulse);
        while (!echos.empty() && now > echos.front().DestroyTime) DropOldest();
        for (const EchoElement& each : echos) Show(each, static_cast<float>(now - each.CreateTime) / echoTime);
        if (echos.empty() || now < nextCreateTime) Create(now, pulse);
    }
    /// There and back, at one unit a second.
    float PulseAt(double now) const {
        const double reach = echoSize.y - echoSize.x;
        if (reach <= 0) return echoSize.x;
        const double way = std::fmod(now, 2 * reach);
        return echoSize.x + static_cast<float>(way < reach ? way : 2 * reach - way);
    }
    void Create(double now, float pulse) {
        auto* const image = poolManager->GetFromPool<Image>(echo, *echoContainer);
        echos.push_back({image, now, now + echoTime, pulse});
        Show(echos.back(), 0);
        nextCreateTime = now + createTime;
        if (static_cast<int>(echos.size()) > maxEchoCount) DropOldest();
    }
    void Show(const EchoElement& each, float age) const {
        each.Instance->Pose().SetLocalScale(Vec3::One() * (each.BeginSize * size.Evaluate(age)));
        each.Instance->SetAlpha(opacity.Evaluate(age));
    }
    void DropOldest() {
        poolManager->ReturnToPool(echos.front().Instance.Get());
        echos.erase(echos.begin());
    }
};

}  // namespace Vontra::Zan::Mission::ATMHackingUI
