/*
 * Plays cutscenes from the test data on a small stage and checks what they have done after a given
 * number of frames. LineTrack writes the life of its clips into the shared text said: "+" for a
 * start, "." for a frame at full length, "-" for an end. The tests take that text out with
 * TakeSaid. Fixture builds a new world for each test and clears said and stopAt, because both
 * outlive it. Time moves only through Run, in frames of 0.1 seconds.
 */
#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/animation/Animators.h"
#include "engine/base/Log.h"
#include "engine/cutscene/TrackOf.h"
#include "engine/data/Files.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/particles/ParticleEmitter.h"

using namespace engine;
using doctest::Approx;

namespace {

struct LineClip : CutsceneClip {
    std::string FIELD(line);
};

std::string said, stopAt;

class LineTrack final : public TrackOf<LineClip> {
    RECORD()
    void OnClipStart(LineClip& clip) override {
        said += "+" + clip.line + " ";
        if (clip.line == stopAt) Player().Stop();
    }
    void OnClipFrame(LineClip& clip, float time) override {
        // A clip that is cut short by a jump or a stop gets its "-" without this "." before it.
        if (time >= clip.length) said += "." + clip.line + " ";
    }
    void OnClipEnd(LineClip& clip) override { said += "-" + clip.line + " "; }
};

struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    Scene& scene = world.GetScenes().Permanent();
    Object& stage = scene.Create("Stage");
    Object &speaker = scene.Create("Speaker", &stage), &camera = scene.Create("Camera", &stage);
    Object& door = scene.Create("Door", &stage);
    CutscenePlayer* player;
    int stops = 0;

    Fixture() {
        world.AddSystem<Animators>();
        speaker.Add<Animator>();
        player = &stage.Add<CutscenePlayer>();
        player->cutscene = world.GetAssets().Get<Cutscene>("Meeting");
        player->stopped.Listen(stage, [this] { ++stops; });
        said.clear();
        stopAt.clear();
    }
    void Run(float seconds) {
        // The sum of many 0.1f may end a hair below the wanted seconds; the 0.001 keeps that from
        // adding a frame.
        for (float time = 0; time < seconds - 0.001f; time += 0.1f) world.RunFrame(0.1f);
    }
    std::string TakeSaid() {
        std::string result;
        std::swap(result, said);
        return result;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "clips begin and end in real time, and the cutscene with the last of them") {
    // Game time stands still from here on, so whatever moves does so by real time.
    world.GetTime().SetScale(0);
    player->Play();
    CHECK(player->IsPlaying());
    CHECK(player->Duration() == 4);
    // Twelve frames, the first of them at 0, lead to 11 * 0.1 = 1.1.
    Run(1.2f);
    CHECK(player->Time() == Approx(1.1));  // its first frame shows its start
    CHECK(TakeSaid() == "+one ");
    CHECK(door.IsActive());
    CHECK(camera.Pose().LocalPosition().x > 1);
    Run(1);
    CHECK(TakeSaid() == ".one -one +two +three ");
    CHECK_FALSE(door.IsActive());
    CHECK(camera.Pose().LocalPosition().x == Approx(4));
    Run(2);
    CHECK(TakeSaid() == ".two -two .three -three ");
    CHECK_FALSE(player->IsPlaying());
    // A cutscene that ran out keeps its last time, while a stopped one goes back to 0. Play starts
    // at 0 either way.
    CHECK(player->Time() == 4);
    CHECK(stops == 1);
    CHECK(door.IsActive());
    player->Play();
    Run(0.2f);
    CHECK(player->Time() == Approx(0.1));
}

TEST_CASE_FIXTURE(Fixture, "a jump or a stop ends running clips; a jump to the end ends the cutscene") {
    player->Play();
    Run(2.3f);
    TakeSaid();
    // SetTime alone tells the clips nothing. The next frame does, and it ends the old clips before
    // it starts the new one.
    player->SetTime(0.6);
    CHECK(TakeSaid() == "");
    Run(0.1f);
    CHECK(TakeSaid() == "-two -three +one ");
    player->SetTime(3.2);
    Run(0.1f);
    CHECK(TakeSaid() == "-one +three ");
    CHECK(camera.Pose().LocalPosition().x == 9);
    player->Stop();
    CHECK(TakeSaid() == "-three ");
    CHECK(stops == 1);
    // Stopping what stands still raises no second signal.
    player->Stop();
    CHECK(stops == 1);

    player->Play();
    Run(0.8f);
    // Beyond the duration of 4 the next frame ends the cutscene. The clips that were jumped over
    // are neither started nor ended.
    player->SetTime(100);
    Run(0.1f);
    CHECK(TakeSaid() == "+one -one ");
    CHECK_FALSE(player->IsPlaying());
    CHECK(stops == 2);

    player->Play();
    Run(0.8f);
    // Switching off the object that carries the player stops it at once, without waiting for a
    // frame.
    stage.SetActive(false);
    CHECK(TakeSaid() == "+one -one ");
    CHECK(stops == 3);
}

TEST_CASE_FIXTURE(Fixture, "a clip may stop the cutscene that it is in") {
    stopAt = "two";
    player->Play();
    // Stop comes from within OnClipStart: "two" still gets its end, and "three" never starts,
    // though Run goes on beyond its time.
    Run(3);
    CHECK(TakeSaid() == "+one .one -one +two -two ");
    CHECK(door.IsActive());
    CHECK(player->Time() == 0);
    CHECK(stops == 1);
}

TEST_CASE_FIXTURE(Fixture, "a looping cutscene goes on at its start") {
    player->loops = true;
    player->Play();
    // 48 frames lead to 4.7, which is 0.7 in the second round. Going round is no stop, so the
    // signal stays silent.
    Run(4.8f);
    CHECK(player->Time() == Approx(0.7));
    CHECK(TakeSaid().ends_with("-three +one "));
    CHECK(stops == 0);
}

TEST_CASE_FIXTURE(Fixture, "a figure plays the cutscene's movements, then its own again") {
    const Asset<Avatar> avatar = world.GetAssets().Get<Avatar>("Human");
    HumanFigure::AddBones(speaker, *avatar);
    Animator& animator = *FindComponent<Animator>(speaker);
    animator.SetAvatar(avatar);
    const auto lean = [&] { return animator.Bone(HumanBone::Spine)->Pose().LocalRotation().EulerAngles().x; };
    player->Play();
    Run(1);
    CHECK(lean() == Approx(0));
    player->SetTime(2.25);
    Run(0.1f);
    CHECK(lean() == Approx(15));
    Run(1);
    CHECK(lean() == Approx(30));
    // The controller changes while the cutscene still moves the figure; its own movement has to
    // show only after the stop.
    animator.SetController(AnimatorController(world.GetAssets(), "Walker"));
    player->Stop();
    Run(0.3f);  // one movement goes over into the next
    CHECK(lean() == Approx(0));
}

TEST_CASE_FIXTURE(Fixture,
                  "a camera films shot after shot, a figure goes as far as its steps bring it, steam comes and goes") {
    camera.Add<Camera>();
    auto& steam = door.Add<ParticleEmitter>();
    // Away from the origin, a camera placed in the world instead of on the stage would be noticed.
    stage.Pose().SetPosition({100, 0, 0});
    // Turned by 90 degrees, the figure's steps forward lead along x, which is what the checks
    // below read.
    speaker.Pose().SetLocalRotation(Quat::Euler(0, 90, 0));
    player->cutscene = world.GetAssets().Get<Cutscene>("Arrival");
    const auto from = [&] { return camera.Pose().Position() - stage.Pose().Position(); };

    player->Play();
    Run(0.6f);
    CHECK(from().z == Approx(-10 + 4 * 0.125));  // half of the way to its greatest speed
    CHECK(steam.IsPlaying());
    // At 1.0 seconds the camera has gone 2, four times the 0.5 that it had gone at half that time,
    // as it does when speed grows evenly.
    Run(0.5f);
    CHECK(from().z == Approx(-8));
    CHECK(FindComponent<Camera>(camera)->FieldOfView() == Approx(40));
    CHECK(speaker.Pose().LocalPosition().x == Approx(2));
    Run(1.1f);
    CHECK_FALSE(steam.IsPlaying());
    CHECK(from().x == Approx(10));
    CHECK(camera.Pose().DirectionToWorld(Vec3::Forward()).x == Approx(-1));
    CHECK(speaker.Pose().LocalPosition().x == Approx(3));  // he stands there

    player->Stop();
    CHECK(speaker.Pose().LocalPosition().x == Approx(3));
    // Stop left the figure at 3; a new start puts it back to where it began.
    player->Play();
    Run(0.1f);
    CHECK(speaker.Pose().LocalPosition().x == Approx(0));
}
