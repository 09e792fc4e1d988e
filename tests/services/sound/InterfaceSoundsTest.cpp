#include <doctest/doctest.h>

#include <algorithm>

#include "core/pool/IPoolManager.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "services/content/IDatabaseManager.h"
#include "services/sound/IChannelManager.h"
#include "services/sound/ISoundManager.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;

TEST_CASE("buttons, sliders and what is pressed can be heard") {
    FakeLoadSceneManager scenes;
    TestContext test(scenes);
    Input& input = test.world.AddSystem<Input>(test.world.GetTime());
    test.world.AddSystem<Widgets>(test.world.GetTime(), input, test.files);
    Audio& audio = test.world.AddSystem<Audio>(*test.world.GetAssets().Get<MixerSettings>("Game"), test.world.GetTime(),
                                               SoundDevice::OpenInMemory());
    test.scene.Create("Speaker").Add<AudioSource>().spatialBlend = 0;
    test.Start<IDatabaseManager>();
    test.Start<IPoolManager>();
    test.Start<ISoundManager>("{uiSoundEmitter: 'Speaker'}");
    test.Start<Zan::Global::Sound::IChannelManager>();

    Object& widgets = test.world.GetTemplates().Get("NoisyWidgets").Copy(test.scene, {});
    const auto isHeard = [&] {
        int loudest = 0;
        for (int frame = 0; frame < 50; ++frame) {
            test.Run(Time::Step);
            for (const int16_t value : audio.Device()->Render(960)) loudest = std::max<int>(loudest, std::abs(value));
        }
        return loudest > 100;
    };
    CHECK_FALSE(isHeard());
    FindComponent<Button>(*widgets.Find("Button"))->Click();
    CHECK(isHeard());
    Pointer finger;
    FindComponent<PressHandler>(*widgets.Find("Stick"))->OnPressed(finger);
    CHECK(isHeard());

    Object& slider = *widgets.Find("Slider");
    FindComponent<Slider>(slider)->SetValue(0.5f);
    CHECK(isHeard());
    slider.SetActive(false);
    FindComponent<Slider>(slider)->SetValue(0.7f);
    CHECK_FALSE(isHeard());
}
