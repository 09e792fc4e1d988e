// Paints a screen over the town, to be looked at, after a click on each of the widgets that are named:
// bench_ScreenPicture TEMPLATE WIDTH HEIGHT PICTURE.png [WIDGET ...]
#include <cstdio>
#include <cstdlib>

#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/paint/PaintDevice.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/textures/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/graphics/WidgetPainter.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

/// Fills a card of the market with what it sells.
class MarketCard final : public Component {
    // The named parts must exist below the card, since OnStarted uses them without a test.
    COMPONENT()
    std::string FIELD(title);
    std::string FIELD(item);
    std::string FIELD(tier, "T1");
    bool FIELD(isReached, true);
    std::string FIELD(price);  ///< empty: the player has it
    // Empty when there is no offer; the old price and the offer mark are then hidden.
    std::string FIELD(oldPrice);
    std::string FIELD(currency, "icons/cash");
    float FIELD(level);
    bool FIELD(isEquipped);

    Ref<Text> PART(nameText);
    Ref<Text> PART(tierText);
    Ref<Image> PART(picture);
    Ref<Text> PART(foot);
    Ref<Text> PART(old);
    Ref<Object> PART(offer);
    Ref<Object> PART(owned);
    Ref<Bar> PART(levelBar);
    Ref<Object> PART(equipped);

    // Copies the fields into the parts once, at the start, so a field that changes later doesn't
    // show. An empty price hides the foot and shows the owned mark instead. The texts are set even
    // where their object is then switched off.
    void OnStarted() override {
        nameText->SetText(title);
        tierText->SetText(tier);
        tierText->SetColor(GetStyles().GetColor(isReached ? "vis" : "red"));
        picture->SetDrawing("items/" + item);
        foot->SetText(price);
        foot->SetIcon(currency);
        foot->Owner().SetActive(!price.empty());
        offer->SetActive(!oldPrice.empty());
        old->SetText(oldPrice);
        old->Owner().SetActive(!oldPrice.empty());
        // Only a card with an offer gets this style; the others keep the one their template gives
        // them.
        if (!oldPrice.empty()) FindComponent<Panel>(foot->Owner())->SetStyle("goFoot");
        owned->SetActive(price.empty());
        levelBar->SetShare(level);
        equipped->SetActive(isEquipped);
    }
    const Styles& GetStyles() const { return GetWorld().Get<Widgets>().GetStyles(); }
};

/// Shows the town from above.
class Minimap final : public Component {
    COMPONENT()
    void OnStarted() override {
        // Looks below the first root of the permanent scene, so the town has to be copied there
        // before anything else, as main does.
        Camera* const camera = FindComponent<Camera>(*GetWorld().GetScenes().Permanent().Roots()[0]->Find("FromAbove"));
        const auto film = std::make_shared<const Texture>(352, 352);
        // The camera draws into the same texture that the image shows, so nothing has to be copied
        // between them.
        camera->SetTarget(film);
        FindComponent<Image>(Owner())->SetTexture(film);
    }
};

}  // namespace

// Sets up a world with its systems, lets it run, clicks, and paints the widgets over the last
// frame.
int main(int count, char** arguments) {
    // The program's own name and four arguments make 5; the widgets after them may be missing.
    if (count < 5) {
        std::fprintf(stderr, "bench_ScreenPicture TEMPLATE WIDTH HEIGHT PICTURE.png [WIDGET ...]\n");
        return 2;
    }
    WindowSettings settings;
    settings.width = std::atoi(arguments[2]);
    settings.height = std::atoi(arguments[3]);
    Window window("screen", settings, Window::Display::None);

    Files files("data");
    files.Mount("bench/data");
    World world(files);
    // Input comes before the widgets, which take it by reference.
    Input& input = world.AddSystem<Input>(world.GetTime());
    Widgets& widgets = world.AddSystem<Widgets>(world.GetTime(), input, files);
    widgets.SetScreenSize({settings.width * 1.0f, settings.height * 1.0f});
    world.AddSystem<Physics>();
    world.AddSystem<Graphics>(files, world.GetTime(), &window);
    Scene& scene = world.GetScenes().Permanent();
    // The town goes first, because the minimap looks for its camera below the first root.
    world.GetTemplates().Get("Town").Copy(scene);
    Object& canvas = scene.Create("Canvas");
    canvas.Add<Canvas>();
    world.GetTemplates().Get(arguments[1]).Copy(canvas);
    const auto run = [&] {
        // 60 frames of 1/60 s are one second of the world's time.
        for (int i = 0; i < 60; ++i) world.RunFrame(1 / 60.0f);
    };
    run();
    // Widgets are clicked in the order given, with a second after each, so a click can name a
    // widget that the one before it brought up.
    for (int i = 5; i < count; ++i) {
        ScreenProbe(world).Click(arguments[i]);
        run();
    }
    // Set after the clicks, so only the one frame below runs with it, and that frame is the
    // background of the picture.
    window.SetWatched(true);
    world.RunFrame(1 / 60.0f);
    WidgetPainter painter(widgets);
    PaintDevice device(painter.Stamps().Pixels());
    // Has to come after the last frame, which would draw over it, and before the picture is taken.
    device.Draw(painter.Paint(), settings.width, settings.height);
    window.TakePicture().WritePng(arguments[4]);
    return 0;
}
