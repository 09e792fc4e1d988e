#include <benchmark/benchmark.h>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/paint/DrawingSet.h"
#include "engine/paint/FontSet.h"
#include "engine/paint/Painter.h"
#include "engine/paint/StampSet.h"
#include "engine/paint/TextLayout.h"

using namespace engine;

namespace {

/// A screen full of rows: 200 plates with an icon and some 22 letters each, in ten lists with edges of their own.
struct Rows {
    static constexpr int Count = 200;

    Files files{"data"};
    FontSet fonts{files.Read("fonts.json5"), "fonts.json5"};
    DrawingSet drawings{files};
    StampSet stamps;
    std::vector<TextLayout> texts;

    Rows() {
        for (int i = 0; i < Count; ++i) {
            texts.emplace_back("Blow up 5 cars, " + std::to_string(1000 + i * 37) + " points",
                               TextStyle{&fonts.Get("body"), 13});
        }
    }

    Rect PlaceOf(int row) const { return {row / 20 * 320.0f, row % 20 * 36.0f, 310, 34}; }
    void Paint(DrawList& list, int row) {
        Painter painter(list, stamps, 1);
        const Rect place = PlaceOf(row);
        painter.Shape(Plate(place), Color::Hex(0x1B2130));
        painter.Draw(*drawings.Find("icons/star"), {place.x, place.y, 16, 16}, Color());
        painter.Write(texts[static_cast<size_t>(row)], place, Color());
    }
};

void PaintRows(benchmark::State& state) {
    Rows rows;
    DrawList list;
    for (auto _ : state) {
        list.Clear();
        for (int row = 0; row < Rows::Count; ++row) rows.Paint(list, row);
        benchmark::DoNotOptimize(list.Quads().data());
    }
    state.counters["shapes"] = static_cast<double>(list.Quads().size());
}
BENCHMARK(PaintRows)->Unit(benchmark::kMicrosecond);

/// What a frame costs when nothing but the place of the rows has changed.
void JoinPaintedRows(benchmark::State& state) {
    Rows rows;
    std::vector<DrawList> pieces(Rows::Count);
    for (int row = 0; row < Rows::Count; ++row) rows.Paint(pieces[static_cast<size_t>(row)], row);
    DrawList list;
    for (auto _ : state) {
        list.Clear();
        for (int row = 0; row < Rows::Count; ++row) {
            const Rect column{row / 20 * 320.0f, 10, 310, 700};
            list.Append(pieces[static_cast<size_t>(row)], {.transform = Transform2D::Move({0, 3}), .clip = column});
        }
        benchmark::DoNotOptimize(list.Quads().data());
    }
}
BENCHMARK(JoinPaintedRows)->Unit(benchmark::kMicrosecond);

void SetText(benchmark::State& state, const char* text) {
    Rows rows;
    const TextStyle style{&rows.fonts.Get("display"), 28};
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout(text, style));
}
BENCHMARK_CAPTURE(SetText, Latin, "Defend the depot")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(SetText, Korean, "우리말로 된 문장입니다")->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
