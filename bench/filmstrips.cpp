// Films effects, a row for each, into OUT1.png, OUT2.png ...: bench/run filmstrips OUT.png [SKY [EFFECT ...]]
// Without names it films all of them, some on a sheet.
#include <algorithm>
#include <cmath>
#include <cstdio>

#include "StreetSet.h"
#include "core/pool/IPoolManager.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "engine/render/Graphics.h"
#include "engine/window/Window.h"
#include "tests/TestContext.h"
#include "tests/services/vfx/ShowEffect.h"

using namespace Vontra;

namespace {

// Plays each wanted effect in a Studio and puts its pictures as a row on a Sheet. A Studio builds
// its world, sets up a model and a camera, then runs the frames and returns the chosen moments.
// The window is shared by all studios, while the world lasts for one film. Full sheets are written
// at once and numbered; what remains is written at the end.
constexpr int Pictures = 8, RowsOnSheet = 5;
// Window and Sheet both build on this size: a picture of another size would break the rows.
constexpr int Width = 240, Height = 260;  // px
constexpr float Frame = 1.0f / 60;        // s

struct Film {
    const char* effect;
    const char* model;  ///< of what it happens to
    Vec3 at;            ///< m, seen from there
    Vec3 direction;     ///< zero: as the model looks
    float distance;     ///< m, of the camera
    float seconds;
    float heading = 180;  ///< of the model; 180: it looks at us
    float speed = 0;      ///< m/s; what moves shows the effect anew in each frame
    float radius = 5;     ///< m, of explosions and the like
};

// Values go by position, so a later one needs those before it: Explosion/Fire spells out heading
// 180 and speed 0 to reach its radius of 6. Each name has to equal the effectType of an effect in
// the settings, since Show dereferences what the Studio has found.
constexpr Film Films[] = {
    {"Hit/Blood", "man", {0.05f, 1.25f, 0.15f}, {0.4f, 0.2f, 1}, 4, 0.9f},
    {"Hit/HeadBlood", "man", {0, 1.65f, 0.12f}, {0.4f, 0.3f, 1}, 4, 0.9f},
    {"Hit/Sparks", "sedan", {0.5f, 0.9f, 1.6f}, {0.3f, 1, 0.5f}, 6, 0.5f},
    {"Hit/DirectedSparks", "sedan", {0.9f, 0.5f, 0.9f}, {2, 1, 4}, 8, 0.7f},
    {"Hit/Dust", "container", {1.22f, 1.2f, 0}, {1, 0, 0}, 4.5f, 0.9f, 60},
    {"Hit/Fire", "container", {1.22f, 1.2f, 0}, {1, 0, 0}, 4.5f, 0.9f, 60},
    {"Muzzle fire/Bullet/Medium", "pistol1", {0, 0.07f, 0.26f}, {}, 2.5f, 0.2f, 90},
    {"Muzzle fire/Bullet/Heavy", "smg1", {0, 0.07f, 0.5f}, {}, 4, 0.3f, 90},
    {"Muzzle fire/Bullet/BulletShell", "pistol1", {0, 0.1f, 0.05f}, {}, 2.5f, 0.7f, 90},
    {"Shot tracer/Bullet/Light", "man", {0.3f, 1.35f, 0.6f}, {0, 0, 1}, 20, 0.2f, 80},
    {"Explosion/Fire", "sedan", {0, 0.5f, 0}, {}, 17, 2.4f, 180, 0, 6},
    {"Explosion/Dust", "man", {1.5f, 0, 0}, {}, 15, 2},
    {"Explosion/Impulse", "man", {0, 0.2f, 0}, {}, 15, 0.9f},
    {"Explosion/AerostatProjectileExplosion", "man", {0, 3, 0}, {}, 11, 1.2f, 180, 0, 3},
    {"Death/Robot/Explosion", "heavy", {0, 1.1f, 0}, {}, 8, 1.8f},
    {"Death/Robot/Head explosion", "heavy", {0, 1.7f, 0}, {}, 5, 1.4f},
    {"Damaged/Robot/Sparks", "heavy", {0, 1.3f, 0}, {}, 4, 1.5f},
    {"Damaged/Vehicle/LightSmoke", "sedan", {0, 0.95f, 1.6f}, {}, 8, 3},
    {"Damaged/Vehicle/MediumSmoke", "sedan", {0, 0.95f, 1.6f}, {}, 8, 3},
    {"Damaged/Vehicle/FireAndSmoke", "sedan", {0, 0.95f, 1.6f}, {}, 8, 3},
    {"Vehicle/TireSmoke", "sedan", {0.8f, 0.1f, -1.4f}, {}, 14, 1.2f, 110, 7},
    {"Vehicle/TireSmokeNpc", "sedan", {0.8f, 0.1f, -1.4f}, {}, 14, 1.2f, 110, 7},
    {"Damaged/PDO/RedBarrel", "bin", {0, 0.9f, 0}, {}, 5, 2},
    {"Damaged/NPC/Flame", "thug", {0, 0, 0}, {}, 5, 1.5f},
    {"Damaged/NPC/Freeze", "thug", {0, 0, 0}, {}, 5, 1.5f},
    {"LevelUp/Player", "player", {0, 0, 0}, {}, 6, 2.4f},
    {"Buff/Player/QuadDamage", "player", {0, 0, 0}, {}, 5, 2},
    {"Buff/Player/Adrenaline", "player", {0, 0, 0}, {}, 5, 2},
    {"Inventory/MedKit", "player", {0, 0, 0}, {}, 5, 1.8f},
    {"Inventory/Armor", "player", {0, 0, 0}, {}, 5, 1.8f},
    {"Inventory/RepairKit", "sedan", {0, 0, 0}, {}, 8, 1.8f},
    {"Environment/ElectricSparks", "lamp", {0, 0.5f, 0}, {0, 1, 0}, 4.5f, 1.2f},
    {"Environment/WaterStream", "bin", {0, 0, 0}, {0, 1, 0}, 9, 2},
    {"Environment/WaterSplash", "bin", {0.8f, 0, 0}, {0, 1, 0}, 7, 1},
    {"Environment/Garbage", "bin", {0, 0.9f, 0}, {0, 1, 0}, 5, 1.6f},
    {"Environment/Papers", "bin", {0, 0.9f, 0}, {0, 1, 0}, 5, 2.4f},
    {"Other/Swim", "man", {0, 0.9f, 0}, {0, 0, 1}, 5, 1.5f, 0},
    {"Other/RopeBreak", "man", {0.3f, 1.4f, 0.4f}, {0.5f, 0.5f, 1}, 5, 0.9f},
    {"Other/LootableCrate", "bin", {0, 0, 0}, {}, 5, 2.4f},
    {"Other/LootableDrop", "bin", {0, 0.9f, 0}, {0, 1, 0}, 5, 1.4f},
    {"Other/BoxShield", "sedan", {0, 0.6f, 0}, {}, 10, 1.6f, 180, 0, 2.7f},
    {"Other/JetpackEngine", "player", {0.12f, 1.1f, -0.25f}, {}, 5, 0.8f, 30},
    {"VoidZone/Acid", "man", {1, 0, 1}, {}, 9, 3, 180, 0, 2.5f},
    {"BossEffects/GrenadeDelay", "bin", {0, 1, 0}, {}, 4, 1.2f},
};

/// One effect on the street, in a world of its own.
class Studio {
public:
    Studio(const Film& film, const char* sky, Window& window) : film(film), window(window) {
        for (const Value& each : *settings.Find("effects")->AsList()) {
            const BaseVFX* const known = test.world.GetTemplates().Get(*each.AsText()).Find<BaseVFX>();
            if (known->effectType == film.effect) effect = known;
        }
        street.Build(*test.world.GetAssets().Get<Street>("Main"));
        street.Light(sky, 195);
        const Model& model = test.world.Get<Graphics>().GetModels().Get(film.model);
        const bool isPerson = model.FindJoint("Head") >= 0;
        // Has to come before the model is added, which takes its place from here.
        if (model.bounds.High().y < 0.5f) place.origin.y = 1.3f;  // what is held in a hand
        thing =
            isPerson ? &street.Person(film.model, place.origin, film.heading, "Idle", 0) : &street.Add(model, place);
        // Aims a little above the effect, in proportion to the distance: 0.2 m at 5 m.
        Vec3 aim = place.Point(film.at) + Vec3(0, film.distance * 0.04f, 0);
        // Effects at the feet would otherwise leave much of the person out of the picture:
        // LevelUp/Player would aim at 0.24 m, and aims at 1.
        if (isPerson) aim.y = Max(aim.y, 1);
        // Seen from the side of smaller z, which a model with heading 180 faces.
        street.Look(aim + Vec3(0.35f, 0.22f, -1).Normalized() * film.distance, aim, 32);
    }

    /// Its moments side by side, early ones closer together.
    std::vector<Picture> Shoot() {
        std::vector<Picture> moments;
        const int frames = static_cast<int>(film.seconds / Frame);
        for (int i = 0; i <= frames; ++i) {
            // Frame 0 runs without the effect. One that stands still is shown once, in frame 1;
            // for a moving one Show is also what moves it, so it is called in each frame from then
            // on.
            if (i == 1 || (i > 0 && film.speed > 0)) Show();
            // Goes from 0 for the first picture to 1 for the eighth, and rises only when a picture
            // has been taken.
            const float share = static_cast<float>(moments.size()) / (Pictures - 1);
            // The power above 1 draws the early moments together. With 100 frames the pictures
            // fall on frames 1, 7, 18, 31 and so on, and the last on 100. An eighth picture lifts
            // the share above 1, so no ninth follows.
            const bool isMoment =
                i > 0 && i >= 1 + static_cast<int>(std::pow(share, 1.4f) * static_cast<float>(frames - 1));
            // Set before the frame runs, because the picture is taken right after it.
            window.SetWatched(isMoment);
            test.world.RunFrame(Frame);
            if (isMoment) moments.push_back(window.TakePicture());
        }
        return moments;
    }

private:
    void Show() {
        // Moves along the model's own forward axis: 7 m/s are about 0.12 m a frame. Done first, so
        // that the owner below is put at the new place.
        if (film.speed > 0) thing->SetPlace(place = place * Matrix::From({0, 0, film.speed * Frame}, {}));
        const bool isDirected = film.direction.Length() > 0;
        // Both the point and the direction are given in the model's space and turned with it, so a
        // film keeps its look under another heading.
        owner.Pose().SetPose(place.Point(film.at),
                             Quat::Look(isDirected ? place.Direction(film.direction) : place.forward));
        ShowEffect(vfx, *effect, owner, film.radius);
    }

    const Film& film;
    Window& window;
    TestContext test;
    // Members are built in the order in which they stand here. Graphics is added by this line, and
    // street asks for it in the next.
    Stage& stage = test.world.AddSystem<Graphics>(test.files, test.world.GetTime(), &window).GetStage();
    StreetSet street{test.world.GetAssets(), test.world.Get<Graphics>().GetModels(), &stage};
    Object& owner = test.scene.Create("Owner");
    // Reads film, which therefore stands above it.
    Matrix place = Matrix::From({0, 0, 75}, Quat::Euler(0, film.heading, 0));
    ModelInstance* thing = nullptr;
    // Has to precede vfx, which is started from its text, and is read again in the constructor for
    // the list of effects.
    const Value settings = *test.files.Read("templates/Mission/Effects.json5").Find("VFXManager");
    IPoolManager& pools = test.Start<IPoolManager>();
    IVFXManager& vfx = test.Start<IVFXManager>(settings.Write().c_str());
    const BaseVFX* effect = nullptr;
};

class Sheet {
public:
    void Add(const std::vector<Picture>& row) {
        all.width = Width * Pictures;
        all.height += Height;
        for (int y = 0; y < Height; ++y) {
            for (const Picture& picture : row) {
                all.pixels.insert(all.pixels.end(), picture.At(0, y),
                                  picture.At(0, y) + static_cast<size_t>(Width) * 4);
            }
        }
    }
    void Write(const std::string& path) {
        all.WritePng(path);
        std::printf("-> %s\n", path.c_str());
        // Empties the sheet, so Rows is 0 again and the next film starts a new one.
        all = {};
    }
    int Rows() const { return all.height / Height; }

private:
    Picture all;
};

}  // namespace

int main(int count, char** arguments) {
    const std::string path = count > 1 ? arguments[1] : "/tmp/zan-effects.png";
    const char* const sky = count > 2 ? arguments[2] : "Noon";
    // The min keeps the start within the arguments: with one or two given the list is empty, and
    // with four it holds the last two.
    const std::vector<std::string> wanted(arguments + std::min(count, 3), arguments + count);
    Window window("effects", {.width = Width, .height = Height}, Window::Display::None);
    Sheet sheet;
    int sheets = 0;
    // Puts the number before the ending, counting from 1: out.png becomes out1.png, out2.png.
    const auto write = [&] { sheet.Write(path.substr(0, path.rfind('.')) + std::to_string(++sheets) + ".png"); };
    for (const Film& film : Films) {
        if (!wanted.empty() && std::find(wanted.begin(), wanted.end(), film.effect) == wanted.end()) continue;
        std::printf("%s\n", film.effect);
        // The Studio is a temporary and ends with this statement, so its world is gone before the
        // next film builds one. The pictures are returned by value and outlast it.
        sheet.Add(Studio(film, sky, window).Shoot());
        if (sheet.Rows() == RowsOnSheet) write();
    }
    // Seven films make one sheet of five and this one of two; after exactly five nothing is left
    // to write.
    if (sheet.Rows() > 0) write();
}
