/*
 * Reads layer masks and the game's physics files and looks at the mistakes that the readers
 * collect. The names and numbers expected here come from GAME_DATA, so renumbering a layer there
 * changes the results.
 */
#include <doctest/doctest.h>

#include "engine/data/Assets.h"
#include "engine/data/Files.h"
#include "engine/data/LayerNames.h"
#include "engine/data/Value.h"
#include "engine/physics/CollisionMatrix.h"
#include "engine/physics/PhysicsMaterial.h"

using namespace engine;

TEST_CASE("masks are lists of layers, by name or number") {
    const Files files(GAME_DATA);
    Assets assets(files);
    // Compares the first mistake, or "" if there is none, with the expected one, so a call with
    // the text alone also demands that it is read without mistakes.
    const auto read = [&](const char* text, std::string mistake = "") {
        AssetReader reader("masks.json5", assets);
        LayerMask mask;
        TypeIo<LayerMask>::Read(Value::Parse(text, "masks.json5"), mask, reader);
        CHECK((reader.Mistakes().empty() ? "" : reader.Mistakes()[0]) == mistake);
        return mask;
    };
    CHECK(read("['World', 4]") == LayerMask{0, 4});
    CHECK(read("[]") == LayerMask{});
    CHECK(read("'All'") == ~LayerMask{});
    CHECK(read("'Climbable'") == LayerMask{0, 1, 5});
    CHECK(read("['Climbable', 'Person']") == LayerMask{0, 1, 5, 15});
    CHECK(read("{allBut: ['Climbable']}") == ~LayerMask{0, 1, 5});
    read("['World', 'Persn']", "masks.json5:1: no layer \"Persn\", did you mean \"Person\"?");
    read("[32]", "masks.json5:1: expected a layer from 0 to 31 or its name, found a whole number");

    Value written;
    TypeIo<LayerMask>::Write(LayerMask{3, 31}, written);
    CHECK(written.Write() == "[3,31]");
}

TEST_CASE("the game's physics files have no mistakes") {
    const Files files(GAME_DATA);
    Assets assets(files);
    for (const std::string& name : files.List("surfaces")) assets.Get<PhysicsMaterial>(name);
    const CollisionMatrix matrix(assets.Get<PhysicsSettings>("Game")->apart);
    AssetReader reader("masks", assets);
    // Reads the name of each mask as a file would use it; what can't be resolved ends up among the
    // reader's mistakes.
    for (const LayerNames::Mask& each : assets.Get<LayerNames>("Game")->masks) ReadLayers(Value(each.name), reader);
    CHECK(reader.Mistakes().empty());
    CHECK(assets.Mistakes().empty());
    CHECK(matrix.Collide(0, 15));
    CHECK(!matrix.Collide(15, 28));
    // Asked both ways round, since the order of the two layers must not matter.
    CHECK(!matrix.Collide(28, 15));
}
