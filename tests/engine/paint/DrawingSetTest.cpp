#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/paint/DrawingSet.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

namespace {

DrawingSet Read(const std::string& text) {
    const TestFolder folder;
    std::filesystem::create_directory(folder / "drawings");
    folder.Write("drawings/test.json5", text);
    return DrawingSet(Files(folder.path));
}

}  // namespace

TEST_CASE("one drawing lies on another in colours of its own") {
    const DrawingSet drawings = Read(R"({tones: [{tone: "a", color: "FF0000"}], drawings: [
        {name: "bust", shape: "aaaeaee.eaeeee"},
        {name: "face", on: "bust", tones: [{tone: "a", color: "00FF00"}], shape: "aaaeaee"}]})");
    CHECK(drawings.Find("test/bust")->polygons[0].color == Color(1, 0, 0));
    REQUIRE(drawings.Find("test/face")->polygons.size() == 3);
    CHECK(drawings.Find("test/face")->polygons[0].color == Color(0, 1, 0));
    CHECK(drawings.Find("test/face")->polygons[1].color == Color());
    CHECK(drawings.Find("test/nose") == nullptr);
}

TEST_CASE("large drawings have numbers in place of letters") {
    const DrawingSet drawings = Read(R"({width: 1720, height: 810, tones: [{tone: "a", color: "FF0000"}], drawings: [
        {name: "sea", shape: "a0,800,1720,800,1720,810.5,0,9,0,9,7"}]})");
    const auto& polygons = drawings.Find("test/sea")->polygons;
    REQUIRE(polygons.size() == 2);
    CHECK(polygons[0].color == Color(1, 0, 0));
    CHECK(polygons[0].points == std::vector<Vec2>{{0, 800}, {1720, 800}, {1720, 810}});
    CHECK(polygons[1].points == std::vector<Vec2>{{5, 0}, {9, 0}, {9, 7}});
}

TEST_CASE("wrong shapes are reported by name") {
    CHECK_THROWS_WITH_AS(Read(R"({width: 8, drawings: [{name: "line", shape: "aabb"},
                                  {name: "wide", shape: "aaiaii.aajaii"},
                                  {name: "half", shape: "0,0,8,0,8"},
                                  {name: "tone", shape: "xaaiaii"},
                                  {name: "on", on: "later", shape: "aaiaii"}]})"),
                         "drawings/test.json5:1: line: \"aabb\" is no polygon in its bounds\n"
                         "drawings/test.json5:2: wide: \"aajaii\" is no polygon in its bounds\n"
                         "drawings/test.json5:3: half: \"0,0,8,0,8\" is no polygon in its bounds\n"
                         "drawings/test.json5:4: tone: no tone \"x\"\n"
                         "drawings/test.json5:5: on: \"later\" must come before the drawing that is drawn on it",
                         DataError);
}

TEST_CASE("the game's drawings can be read") { CHECK(DrawingSet(Files(GAME_DATA)).Find("icons/heart")); }
