// Renders the views that show how the game looks: bench/run pictures FOLDER [WIDTH HEIGHT [NAME]]
#include <cstdio>
#include <cstdlib>
#include <string>

#include "StreetSet.h"
#include "engine/render/Renderer.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

// Draws a fixed list of scenes and saves each as a PNG. A scene is a function that places models,
// people and cars in a StreetSet and ends with the light and the camera. For each scene main makes
// a new set, builds the street if the scene names one, calls the function, then draws and takes
// the picture. Scenes without a street build their own ground from painted boxes and plates, while
// those on a street start by filling it.
void Vehicles(StreetSet& set) {
    ModelBuilder apron("apron");
    const auto concrete = apron.AddPaint('P', Color::Hex(0xb3aeaa)), seam = apron.AddPaint('K', Color::Hex(0x93908e));
    const auto line = apron.AddPaint('Y', Color::Hex(0xe3b23c));
    apron.Box(concrete, {600, 1, 600}, {0, -1, 200}, 0);
    // One index lays both directions of a grid with 6 m between seams: x runs from -46 to 50 and z
    // from -6 to 90.
    for (int i = -8; i <= 8; ++i) {
        apron.Plate(seam, {0.05f, 200}, {static_cast<float>(i) * 6 + 2, 0, 80});
        apron.Plate(seam, {200, 0.05f}, {0, 0, static_cast<float>(i + 8) * 6 - 6});
    }
    apron.Plate(line, {200, 0.25f}, {0, 0, 27});
    set.Add(apron.Finish());
    set.Add("sedan", {-5.6f, 0, 0.4f}, 128);
    set.Add("police", {-2.1f, 0, 1.4f}, 122);
    set.Add("cruiser", {-2.9f, 0, -2.7f}, 108);
    set.Add("tank", {5, 0, 1.8f}, 118);
    set.Add("plane", {-1.6f, 0, 10.5f}, 128);
    set.Add("helicopter", {4.6f, 3.1f, 8.5f}, 128);
    set.Person("player", {0.25f, 0, -2.9f}, 176, "Idle", 0.1f,
               {{"RightUpperArm", {8, 0, 38}},
                {"RightLowerArm", {-20, 0, -78}},
                {"LeftUpperArm", {8, 0, -38}},
                {"LeftLowerArm", {-20, 0, 78}}});
    // Four hangars 33 m apart, at x = -46, -13, 20 and 53; the second and fourth stand 6 m further
    // back.
    for (int i = 0; i < 4; ++i)
        set.Add("hangar", {-46.0f + static_cast<float>(i) * 33, 0, 62.0f + static_cast<float>(i % 2) * 6}, 0);
    set.Add("hill", {-170, 0, 560}, 0);
    set.Add("hill", {180, 0, 600}, 12);
    set.Light("Noon", 214);
    set.Look({0.2f, 3.1f, -11.2f}, {0.2f, 1.85f, 0}, 50);
}

void People(StreetSet& set) {
    ModelBuilder yard("yard");
    const auto brick = yard.AddPaint('P', Color::Hex(0xc06a4c)), stone = yard.AddPaint('Q', Color::Hex(0xcfc5b4));
    const auto foot = yard.AddPaint('A', Color::Hex(0x9c5340)), floor = yard.AddPaint('K', Color::Hex(0xb9b0a8));
    const auto shutter = yard.AddPaint('T', Color::Hex(0x4f7f83)), slat = yard.AddPaint('E', Color::Hex(0x3d686c));
    yard.Box(floor, {60, 1, 60}, {0, -1, 0}, 0);
    // Two steps of 0.3 each raise the back row to 0.6, the height at which the wall, the shutter
    // and its people are placed. The upper step begins at z = 1.6, just before their feet at 1.7.
    for (int i = 0; i < 2; ++i)
        yard.Box(stone, {60, 0.3f, 8}, {0, static_cast<float>(i) * 0.3f, 5.1f + static_cast<float>(i) * 0.5f}, 0.03f);
    // The front of the wall lies at z = 2.6, and the parts on it come forward bit by bit: foot
    // 2.51, shutter 2.49, slats 2.445. No two fronts share a plane, where they would flicker.
    yard.Box(brick, {60, 9, 1}, {0, 0.6f, 3.1f}, 0);
    yard.Box(foot, {60, 0.42f, 0.12f}, {0, 0.6f, 2.57f}, 0.02f);
    yard.Box(shutter, {1.9f, 2.15f, 0.12f}, {-1.55f, 0.6f, 2.55f}, 0.02f);
    for (int i = 0; i < 8; ++i)
        yard.Box(slat, {1.76f, 0.07f, 0.05f}, {-1.55f, 0.75f + static_cast<float>(i) * 0.25f, 2.47f}, 0.01f);
    set.Add(yard.Finish());

    // Degrees for each bone. The left arm mirrors the right one: the first angle stays and the
    // third changes its sign.
    const StreetSet::Turns akimbo = {{"RightUpperArm", {14, 0, 42}},
                                     {"RightLowerArm", {-34, 0, -88}},
                                     {"LeftUpperArm", {14, 0, -42}},
                                     {"LeftLowerArm", {-34, 0, 88}}};
    // The forearms are no exact mirror images, -78 and -66 against -88 and 60, since those would
    // cross at the very same place.
    const StreetSet::Turns crossed = {{"RightUpperArm", {-28, 0, 14}},
                                      {"RightLowerArm", {-78, -66, 0}},
                                      {"LeftUpperArm", {-28, 0, -14}},
                                      {"LeftLowerArm", {-88, 60, 0}}};
    // Headings near 180 face the camera, which stands at z = -5.1 and looks towards larger z.
    ModelInstance& woman = set.Person("woman", {-2.05f, 0, 0}, 168, "Walk", 0.1f);
    woman.SetPaint('T', Color::Hex(0xe0b040));
    woman.SetPaint('E', Color::Hex(0xa8704c));
    woman.SetPaint('S', Color::Hex(0xa8704c));
    woman.SetPaint('J', Color::Hex(0xa8704c));
    woman.SetPaint('A', Color::Hex(0xc25560));
    woman.SetPaint('F', Color::Hex(0xc25560));
    set.Person("cop", {-1.05f, 0, 0}, 176, "Idle", 0, akimbo);
    // The reference is kept because GiveWeapon needs the person who is to hold the weapon.
    const ModelInstance& player = set.Person("player", {0, 0, -0.1f}, 196, "Aim", 0);
    set.GiveWeapon(player, "pistol1");
    ModelInstance& thug = set.Person("thug", {1.02f, 0, 0}, 186, "Idle", 0.3f,
                                     {{"RightUpperArm", {6, 0, 22}}, {"LeftUpperArm", {6, 0, -24}}});
    thug.SetPaint('S', Color::Hex(0xa8704c));
    set.GiveWeapon(thug, "melee1");
    set.Person("boss", {2.1f, 0, 0}, 184, "Idle", 0, crossed);

    ModelInstance& man = set.Person("man", {-1.8f, 0.6f, 1.7f}, 170, "Talk", 0.2f);
    man.SetPaint('T', Color::Hex(0x74a898));
    man.SetPaint('J', Color::Hex(0x9a8468));
    man.SetPaint('H', Color::Hex(0x8a5a36));
    man.SetPaint('F', Color::Hex(0x262930));
    set.Person("suit", {-0.9f, 0.6f, 1.75f}, 180, "Idle", 0.2f);
    set.Person("docker", {-0.02f, 0.6f, 1.7f}, 180, "Idle", 0, akimbo);
    const ModelInstance& riot = set.Person("riot", {0.95f, 0.6f, 1.75f}, 236, "Aim", 0.2f);
    set.GiveWeapon(riot, "smg1");
    set.Person("heavy", {1.95f, 0.6f, 1.7f}, 186, "Guard", 0,
               {{"RightUpperArm", {6, 0, 24}},
                {"RightLowerArm", {-24, 0, 0}},
                {"LeftUpperArm", {-20, 0, -30}},
                {"LeftLowerArm", {-50, 0, 0}}});
    set.Light("Noon", 216);
    set.Look({0, 1.75f, -5.1f}, {0, 1.28f, 0}, 36);
}

void Crossing(StreetSet& set) {
    for (int i = 0; i < 8; ++i) {
        // Taken from the set's own random numbers, so another draw before this one changes where
        // these people walk.
        const float away = set.chance.Range(-1.1f, 1.1f);
        // Eight people from x = -7.6 to 7.45, with neighbours walking in opposite directions.
        set.Passerby({-7.6f + static_cast<float>(i) * 2.15f, 0, 87.4f + away}, i % 2 ? 90 : -90);
    }
}

void Noon(StreetSet& set) {
    set.Fill(110, 470);
    Crossing(set);
    // The remainder scatters them across the pavement without a random number: z = 74.5 leaves
    // 1.4, so x = -12.0. The first two walk one way and the last two the other.
    for (const float z : {74.5f, 79.0f, 81.5f, 82.3f})
        set.Passerby({-10.6f - std::fmod(z, 1.7f), 0.15f, z}, z < 80 ? 190 : 10);
    set.Add("police", {4.9f, 0, 80.5f}, 0);
    set.Car({7.9f, 0, 83}, 0, 0xe0a030);
    set.Add("cruiser", {1.4f, 0, 96}, 180);
    set.Light("Noon", 195);
    set.Look({-3.6f, 3, 69}, {0, 4.4f, 105}, 60);
}

void GoldenHour(StreetSet& set) {
    set.Fill(110, 470);
    const ModelInstance& player = set.Person("player", {-2.5f, 0, 69.4f}, 4, "Aim", 0);
    set.GiveWeapon(player, "pistol1");
    // The two cars stand nearly across the street as a barrier, with the three officers behind it,
    // turned towards the player at z = 69.4.
    set.Add("police", {-2.5f, 0, 84}, -82);
    set.Add("police", {3.3f, 0, 84}, 82);
    set.Person("cop", {0.5f, 0, 84.5f}, 180, "Idle", 0);
    set.Person("cop", {-5.2f, 0, 85.5f}, 170, "Aim", 0);
    set.Person("riot", {6.2f, 0, 85.5f}, 190, "Aim", 0.5f);
    set.Car({-7.2f, 0, 71.5f}, 180, 0x2f5f8f);
    set.Car({7.4f, 0, 72}, 0, 0xc9c4c0);
    // The right side is shifted by 1.5 m, so that the people on the two pavements don't stand in
    // pairs.
    for (const float z : {75.0f, 77.0f, 82.0f}) {
        set.Passerby({-11.4f, 0.15f, z}, 180);
        set.Passerby({11.2f, 0.15f, z + 1.5f}, 0);
    }
    set.Add("helicopter", {6.5f, 22, 118}, 208);
    set.Light("GoldenHour", 358);
    set.Look({-0.9f, 2.2f, 62.5f}, {0, 4, 92}, 60);
}

void Night(StreetSet& set) {
    set.Fill(110, 470);
    Crossing(set);
    // Cars at negative x come towards the camera, those at positive x drive away from it.
    set.Car({-6.2f, 0, 76}, 180, 0xe0a030);
    set.Car({1.7f, 0, 78.5f}, 0, 0xe9e4d6);
    set.Car({-1.9f, 0, 82}, 180, 0xd24a3a);
    for (const float z : {75.5f, 77.5f, 80.0f}) set.Passerby({11.2f, 0.15f, z}, 180);
    set.Light("Night", 206);
    set.Look({1.2f, 2.9f, 67}, {0.6f, 4.1f, 100}, 60);
}

struct Scene {
    // Both the name of the picture and the NAME to ask for on the command line.
    const char* name;
    const char* street;  ///< null: none
    // Called once the street stands. It has to set the light and the camera itself, as main sets
    // neither.
    void (*build)(StreetSet&);
};
constexpr Scene Scenes[] = {{"noon", "Main", Noon},
                            {"golden-hour", "Main", GoldenHour},
                            {"night", "Main", Night},
                            {"people", nullptr, People},
                            {"vehicles", nullptr, Vehicles}};

}  // namespace

int main(int count, char** arguments) {
    // NAME is the fourth argument, so it can't be given without a width and a height.
    const std::string folder = count > 1 ? arguments[1] : "build", wanted = count > 4 ? arguments[4] : "";
    WindowSettings settings;
    // Both or neither: a width alone is ignored and the default size stays.
    if (count > 3) settings.width = std::atoi(arguments[2]), settings.height = std::atoi(arguments[3]);
    const Files files("data");
    Assets assets(files);
    Models models(files);
    Window window("pictures", settings, Window::Display::None);
    Renderer renderer;
    for (const Scene& scene : Scenes) {
        // A name that fits no scene draws nothing and is not reported.
        if (!wanted.empty() && wanted != scene.name) continue;
        // A new set for each scene, so nothing of the last one shows up in the next; assets and
        // models are shared by all.
        StreetSet set(assets, models);
        if (scene.street) set.Build(*assets.Get<Street>(scene.street));
        scene.build(set);
        renderer.Draw(set.stage, window);
        window.TakePicture().WritePng(folder + "/" + scene.name + ".png");
        std::printf("%s/%s.png: %zu parts\n", folder.c_str(), scene.name, set.PartCount());
    }
}
