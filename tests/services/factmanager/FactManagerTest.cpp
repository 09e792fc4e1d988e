#include "core/Manager.h"
#include "services/factmanager/IFactManager.h"
#include "tests/core/container/ContainerFixture.h"

using namespace Vontra;

namespace {

std::string heard;

template <char name>
class Receiver final : public Component, public virtual IFactReceiver {
    COMPONENT()

    Inject<IFactManager> factManager;

    void ReceiveEvent(const Fact& fact) override {
        if (const auto* stars = std::get_if<CopStarsReached>(&fact)) heard += name + std::to_string(stars->starsCount);
        if (name == 'q' && std::holds_alternative<ChestOpened>(fact)) factManager->SendEvent(CopStarsReached{5});
        if (std::holds_alternative<ChestOpened>(fact)) heard += name;
    }
};

}  // namespace

TEST_CASE_FIXTURE(ContainerFixture,
                  "facts reach a mission's receivers, then the global ones, each after the one it caused") {
    const auto& manager = dynamic_cast<const ComponentClass&>(*Class::Find("FactManager"));
    Add<Receiver<'a'>, Receiver<'b'>>("Global").Add(manager);
    Start<GlobalContext>("{SingletonBeanPresetObjects: ['Global']}");
    auto& global = GlobalContext::Instance(world).GetBean<IFactManager>();
    const auto send = [](IFactManager& sender, const Fact& fact) {
        heard.clear();
        sender.SendEvent(fact);
        return heard;
    };
    CHECK(send(global, CopStarsReached{1}) == "a1b1");

    for (int visits = 0; visits < 2; ++visits) {
        scene = &world.GetScenes().LoadNow("Empty", LoadMode::Additive);
        Add<Receiver<'q'>, Receiver<'r'>>("Mission").Add(manager);
        Start<SceneContext>("{SingletonBeanPresetObjects: ['Mission']}");
        auto& mission = SceneContext::Instance(world).GetBean<IFactManager>();
        CHECK(send(global, CopStarsReached{2}) == "q2r2a2b2");
        CHECK(send(mission, CopStarsReached{3}) == "q3r3a3b3");
        CHECK(send(mission, ChestOpened{}) == "q5r5a5b5qrab");

        world.GetScenes().Unload(*scene);
        world.RunFrame(0.02f);
        CHECK(send(global, CopStarsReached{4}) == "a4b4");
    }
}
