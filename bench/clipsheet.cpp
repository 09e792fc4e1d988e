// Draws clips as rows of figures, to see whether a movement reads: bench/run clipsheet OUT.png Walk Run ...
// Without names it draws all of them, eight on a sheet. "Swing:melee1" puts that model into the right hand.
#include <algorithm>
#include <cstdio>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Avatar.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/render/Renderer.h"
#include "engine/render/Stage.h"
#include "engine/render/camera/StageCamera.h"
#include "engine/render/models/ModelInstance.h"
#include "engine/render/models/Models.h"
#include "engine/render/sky/Sky.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

// Each moment is drawn twice, so a row has 14 figures.
constexpr int Moments = 7, RowsOnSheet = 8;

class Sheet {
public:
    explicit Sheet(const Files& files) : assets(files), models(files), avatar(assets.Get<Avatar>("Human")) {}

    void Draw(const std::string& path, const std::vector<std::string>& clips) {
        Picture sheet;
        for (const std::string& name : clips) {
            // "Swing:melee1" is cut at 5 into the clip "Swing" and the model "melee1". Without a
            // colon find gives npos, and substr(0, npos) is the whole name.
            const size_t colon = name.find(':');
            const Asset<AnimationClip> clip = assets.Get<AnimationClip>(name.substr(0, colon));
            std::printf("%s: %.2f s\n", name.c_str(), clip->Length());
            const Picture row = DrawRow(*clip, colon == std::string::npos ? "" : name.substr(colon + 1));
            // Rows are put below each other by adding their pixels at the end, which works only
            // because all come from the same window and are equally wide.
            sheet.width = row.width;
            sheet.height += row.height;
            sheet.pixels.insert(sheet.pixels.end(), row.pixels.begin(), row.pixels.end());
        }
        sheet.WritePng(path);
        std::printf("-> %s\n", path.c_str());
    }

private:
    /// The clip's moments from the front left, and again from the side.
    Picture DrawRow(const AnimationClip& clip, const std::string& weapon) {
        Stage stage;
        stage.SetSky(this, *assets.Get<Sky>("Noon"));
        ModelInstance ground(stage, models.Get("ground"));
        StageCamera camera(stage);
        // From 30 m away through a narrow angle the view is almost parallel, so the outer figures
        // look the same as those in the middle.
        camera.view.position = {0, 4, -30};
        camera.view.rotation = Quat::Look(Vec3(0, 0.95f, 0) - camera.view.position);
        camera.view.fieldOfView = 4.6f;
        // They live on the stage until the end of the function, as it is drawn only after the
        // loop.
        std::vector<std::unique_ptr<ModelInstance>> figures, weapons;
        for (int i = 0; i < 2 * Moments; ++i) {
            const int moment = i % Moments;
            // The end of a loop is its beginning again, so it is cut into 7 parts and the last
            // figure is at 6/7. Other clips are cut into 6, and the last figure shows their very
            // end, at 1.
            const float time = static_cast<float>(moment) / static_cast<float>(clip.Loops() ? Moments : Moments - 1);
            const float turn = i < Moments ? 145.0f : 90.0f;
            figures.push_back(std::make_unique<ModelInstance>(stage, models.Get("player")));
            // Columns are 1.2 m apart and centred: figure 0 stands at (0 - 7 + 0.5) * 1.2 = -7.8
            // m, figure 13 at 7.8 m.
            Pose(*figures.back(), clip, time,
                 Matrix::From({(static_cast<float>(i) - Moments + 0.5f) * 1.2f, 0, 0}, Quat::Euler(0, turn, 0)));
            if (weapon.empty()) continue;
            const ModelInstance& holder = *figures.back();
            // Read only after Pose, which moves the hand. The shift and turn below are multiplied
            // from the right, so they count in the hand's own space and follow it.
            const Matrix& hand = holder.JointPlace(holder.GetModel().FindJoint("RightHand"));
            weapons.push_back(std::make_unique<ModelInstance>(stage, models.Get(weapon)));
            weapons.back()->SetPlace(hand * Matrix::From({0, -0.07f, 0.02f}, Quat::Euler(90, 0, 0)));
        }
        renderer.Draw(stage, window);
        return window.TakePicture();
    }

    void Pose(ModelInstance& figure, const AnimationClip& clip, float time, const Matrix& place) {
        const HumanPose pose = clip.PoseAt(time);
        // What swims is shown above the ground, and what goes its way stays in its column.
        const float sunk = Max(0, 0.6f - HumanJoints(clip.PoseAt(0), *avatar).PlaceOf(HumanBone::Hips).y);
        // sunk is above 0.6 only if the hips begin below the ground: at -0.5 m it is 1.1, and the
        // figure is raised by that. Hips at 0.3 m give 0.3, and one who crouches or lies stays
        // where he is. It is measured at the clip's start, so bobbing up and down still shows.
        const Vec3 hips = HumanJoints(pose, *avatar).PlaceOf(HumanBone::Hips) + Vec3(0, sunk > 0.6f ? sunk : 0, 0);
        std::vector<Quat> turns(figure.GetModel().joints.size());
        for (int i = 0; i < HumanBoneCount; ++i) {
            // Joints are found by the names of the bones, so the model may order them in its own
            // way; those that are no human bone keep the turn they began with.
            turns[figure.GetModel().FindJoint(ToText(static_cast<HumanBone>(i)))] = pose.turns[i];
        }
        // The place is a shift from where the avatar's hips are at rest, so that height is taken
        // off.
        figure.SetPose(place * Matrix::From(hips - avatar->Joint(HumanBone::Hips), {}), turns);
    }

    // Must come before avatar, which is loaded from it.
    Assets assets;
    Models models;
    const Asset<Avatar> avatar;
    // Never shown. 1680 px for 14 figures leave 120 px for each.
    Window window{"clips", {.width = 1680, .height = 240}, Window::Display::None};
    Renderer renderer;
};

}  // namespace

int main(int count, char** arguments) {
    const Files files("data");
    Sheet sheet(files);
    const std::string path = count > 1 ? arguments[1] : "/tmp/zan-clips.png";
    // The names begin after the path. The min keeps the start from passing the end when not even a
    // path is given.
    std::vector<std::string> names(arguments + std::min(count, 2), arguments + count);
    if (!names.empty()) {
        sheet.Draw(path, names);
        return 0;
    }
    names = files.List("clips");
    for (size_t i = 0; i < names.size(); i += RowsOnSheet) {
        const size_t end = std::min(i + RowsOnSheet, names.size());
        // The number goes before the ending: 20 clips to "clips.png" make clips1.png and
        // clips2.png with eight each and clips3.png with four.
        sheet.Draw(path.substr(0, path.rfind('.')) + std::to_string(i / RowsOnSheet + 1) + ".png",
                   {names.begin() + i, names.begin() + end});
    }
}
