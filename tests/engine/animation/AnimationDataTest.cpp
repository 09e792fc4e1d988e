#include <doctest/doctest.h>

#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/Avatar.h"
#include "engine/data/Files.h"

using namespace engine;

TEST_CASE("the game's clips and animators are free of mistakes") {
    const Files files(GAME_DATA);
    Assets assets(files);
    for (const std::string& name : files.List("avatars")) assets.Get<Avatar>(name);
    for (const std::string& name : files.List("clips")) assets.Get<AnimationClip>(name);
    for (const std::string& name : files.List("animators")) assets.Get<AnimatorGraph>(name);
    for (const std::string& mistake : assets.Mistakes()) FAIL_CHECK(mistake);
}
