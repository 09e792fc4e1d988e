// What a screen of 200 widgets costs a frame: its layout and its draw list, without drawing.
#include <benchmark/benchmark.h>

#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/graphics/WidgetPainter.h"
#include "engine/ui/layout/LayoutGroup.h"

using namespace engine;

namespace {

/// Rows of a panel, two texts, a picture with a text and a bar: five widgets each.
struct Screen {
    Files files{"data"};
    World world{files};
    Input& input = world.AddSystem<Input>(world.GetTime());
    Widgets& widgets = world.AddSystem<Widgets>(world.GetTime(), input, files);
    WidgetPainter painter{widgets};
    RectTransform* list = nullptr;
    ScrollRect* scroll = nullptr;
    std::vector<Text*> texts;
    std::vector<Bar*> bars;

    explicit Screen(int rows) {
        Object& canvas = world.GetScenes().Permanent().Create("Canvas");
        canvas.Add<Canvas>();
        RectTransform& view = Make(canvas, 0, 0, 1280, 720);
        view.Owner().Add<Mask>();
        list = &Make(view.Owner(), 0, 0, 1280, 720);
        list->Owner().Add<VerticalGroup>();
        list->Owner().Add<SizeFitter>().SetFits(false, true);
        for (int i = 0; i < rows; ++i) MakeRow();
        scroll = &view.Owner().Add<ScrollRect>();
        scroll->SetContent(*list);
        painter.Paint();
    }
    static RectTransform& Make(Object& parent, float x, float y, float width, float height) {
        RectTransform& rect = parent.GetScene().Create("Widget", &parent).Add<RectTransform>();
        rect.SetInset(Edge::Left, x, width);
        rect.SetInset(Edge::Top, y, height);
        return rect;
    }
    void MakeRow() {
        Object& row = Make(list->Owner(), 0, 0, 640, 17).Owner();
        row.Add<Panel>().SetStyle("row");
        row.Add<Button>();
        for (int i = 0; i < 3; ++i) {
            Text& text = Make(row, 10.0f + 150 * i, 0, 140, 17).Owner().Add<Text>();
            text.SetStyle("small");
            text.SetText("Vulture AR");
            if (i == 2) text.SetIcon("icons/cash");
            texts.push_back(&text);
        }
        bars.push_back(&Make(row, 470, 4, 160, 8).Owner().Add<Bar>());
    }
    void Change(int step) {
        for (Text* text : texts) text->SetText("Player " + std::to_string(step));
        for (Bar* bar : bars) bar->SetShare(static_cast<float>(step % 100) / 100);
    }
};

void NothingChanges(benchmark::State& state) {
    Screen screen(40);
    for (auto _ : state) benchmark::DoNotOptimize(&screen.painter.Paint());
}
BENCHMARK(NothingChanges);

/// Everything is laid out and painted anew, as after a change of the window's size; the texts stay.
void EverythingResized(benchmark::State& state) {
    Screen screen(40);
    float width = 1280;
    for (auto _ : state) {
        width = width == 1280 ? 1270 : 1280;
        screen.widgets.SetScreenSize({width, 720});
        benchmark::DoNotOptimize(&screen.painter.Paint());
    }
}
BENCHMARK(EverythingResized)->Unit(benchmark::kMicrosecond);

/// All texts and bars get new values.
void EverythingChanges(benchmark::State& state) {
    Screen screen(40);
    int step = 0;
    for (auto _ : state) {
        screen.Change(++step);
        benchmark::DoNotOptimize(&screen.painter.Paint());
    }
}
BENCHMARK(EverythingChanges)->Unit(benchmark::kMicrosecond);

/// A list of 2,500 widgets, of which 210 are seen, moves.
void ScrollLongList(benchmark::State& state) {
    Screen screen(500);
    float at = 0;
    for (auto _ : state) {
        at = at < 0.9f ? at + 0.001f : 0;
        screen.scroll->SetNormalizedPosition({0, at});
        benchmark::DoNotOptimize(&screen.painter.Paint());
    }
}
BENCHMARK(ScrollLongList)->Unit(benchmark::kMicrosecond);

void OneTextInLongList(benchmark::State& state) {
    Screen screen(500);
    int step = 0;
    for (auto _ : state) {
        screen.texts[3]->SetText(std::to_string(++step));
        benchmark::DoNotOptimize(&screen.painter.Paint());
    }
}
BENCHMARK(OneTextInLongList)->Unit(benchmark::kMicrosecond);

void PointAtLongList(benchmark::State& state) {
    Screen screen(500);
    for (auto _ : state) benchmark::DoNotOptimize(screen.widgets.Hit({100, 100}));
}
BENCHMARK(PointAtLongList)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
