#include <algorithm>

#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Global::TimeScale {

class TimeScaleManager final : public Component, public virtual ITimeScaleManager, public virtual IPostResolved {
    COMPONENT()

    Inject<Time> time;

    float FIELD(reduceTimeScale, 0.5f, "of normal", {0.01, 1});

    struct Wish {
        Ref<ITimeScaleChanger> changer;
        float timeScale;
    };
    std::vector<Wish> changers;
    float currentTimeScale = 1;

    void PostResolved() override { currentTimeScale = time->Scale(); }

    void Pause(ITimeScaleChanger& changer) override { Add({&changer, 0}); }
    void ReduceTimeScale(ITimeScaleChanger& changer) override { Add({&changer, reduceTimeScale}); }
    bool IsPause() const override { return currentTimeScale == 0; }

    void Resume(ITimeScaleChanger& changer) override {
        const auto isHis = [&](const Wish& wish) { return wish.changer.GetUntilFreed() == &changer; };
        const auto first = std::find_if(changers.begin(), changers.end(), isHis);
        if (first != changers.end()) changers.erase(first);
        Refresh();
    }

    void OnFrame() override {
        if (std::erase_if(changers, [](const Wish& wish) { return !wish.changer; }) > 0) Refresh();
    }

    void Add(Wish wish) {
        changers.push_back(std::move(wish));
        Refresh();
    }

    void Refresh() {
        float wanted = 1;
        for (const Wish& wish : changers) wanted = std::min(wanted, wish.timeScale);
        // Others may have set the time scale too: it is touched only when the wishes call for another one.
        if (wanted != currentTimeScale) time->SetScale(wanted);
        currentTimeScale = wanted;
    }
};

}  // namespace Vontra::Zan::Global::TimeScale
