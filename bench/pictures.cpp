// bench_pictures FOLDER [NAME ...]: renders the views that show how the game looks.
#include <chrono>
#include <cstdio>
#include <string>
#include <vector>
#include <memory>

#include "engine/data/Files.h"
#include "engine/math/Random.h"
#include "engine/render/Models.h"
#include "engine/render/Renderer.h"
#include "engine/data/Value.h"
#include "engine/render/Stage.h"
#include "engine/render/scenery/Street.h"
#include "engine/window/Window.h"

using namespace engine;

struct Set {
    Stage stage;
    StageCamera camera{stage};
    Models& models;
    std::vector<std::unique_ptr<ModelInstance>> things;
    explicit Set(Models& models) : models(models) {}
    ModelInstance& Add(const std::string& name, Vec3 at, float yaw = 0) {
        things.push_back(std::make_unique<ModelInstance>(stage, models.Get(name)));
        things.back()->SetPlace(Matrix::From(at, Quat::Euler(0, yaw, 0)));
        return *things.back();
    }
    Scenery scenery;
    void Light(const std::string& sky, float heading) {
        Reader reader(sky);
        Sky light;
        TypeIo<Sky>::Read(Value::ParseFile("data/skies/" + sky + ".json5"), light, reader);
        reader.ThrowMistakes();
        light.sunHeading = heading;
        stage.SetSky(this, light);
    }
    void Build(const std::string& street) {
        Street plan;
        Reader reader(street);
        TypeIo<Street>::Read(Value::ParseFile("data/streets/" + street + ".json5"), plan, reader);
        reader.ThrowMistakes();
        scenery = plan.Build(models);
        size_t parts = 0;
        for (const Scenery::Thing& thing : scenery.things) {
            things.push_back(std::make_unique<ModelInstance>(stage, *thing.model));
            things.back()->SetPlace(thing.place);
            parts += thing.model->parts.size();
        }
        std::printf("%zu models, %zu parts\n", scenery.things.size(), parts);
    }
    void Look(Vec3 from, Vec3 to, float fov) {
        camera.view.position = from;
        camera.view.rotation = Quat::Look(to - from);
        camera.view.fieldOfView = fov;
        camera.view.farPlane = 2000;
    }
};

using Turns = std::vector<std::pair<const char*, Vec3>>;

void Pose(ModelInstance& figure, Vec3 at, float heading, const Turns& turns) {
    std::vector<Quat> pose(figure.GetModel().joints.size());
    for (const auto& [joint, turn] : turns) pose[figure.GetModel().FindJoint(joint)] = Quat::Euler(turn);
    figure.SetPose(Matrix::From(at, Quat::Euler(0, heading, 0)), pose);
}

/// `phase` in [0, 1): of two steps.
void Walk(ModelInstance& figure, Vec3 at, float heading, float phase) {
    const float swing = std::sin(phase * 6.2832f), lift = std::cos(phase * 6.2832f);
    Pose(figure, at, heading,
         {{"RightUpperLeg", {-30 * swing, 0, 0}}, {"LeftUpperLeg", {30 * swing, 0, 0}},
          {"RightLowerLeg", {std::fmax(0.0f, lift) * 45 + 5, 0, 0}}, {"LeftLowerLeg", {std::fmax(0.0f, -lift) * 45 + 5, 0, 0}},
          {"RightUpperArm", {28 * swing, 0, 4}}, {"LeftUpperArm", {-28 * swing, 0, -4}},
          {"RightLowerArm", {-18, 0, 0}}, {"LeftLowerArm", {-18, 0, 0}}});
}

void Vehicles(Set& set) {
    set.Add("ground", {0, 0, 0});
    set.Add("sedan", {-6.5f, 0, 0.5f}, 125);
    set.Add("police", {-2.5f, 0, 1.5f}, 125);
    set.Add("motorcycle", {-3.5f, 0, -2.5f}, 110);
    set.Add("tank", {4.5f, 0, 1.8f}, 110);
    set.Add("plane", {-3, 0, 10}, 140);
    set.Add("helicopter", {5, 3, 10}, 120);
    set.Add("player", {0, 0, -3}, 180);
    set.Light("Noon", 150);
    set.Look({0, 3.2f, -11.5f}, {0, 1.3f, 0}, 50);
}

void People(Set& set) {
    set.Add("ground", {0, 0, 0});
    const char* front[] = {"woman", "cop", "player", "thug", "boss"};
    const char* back[] = {"man", "suit", "docker", "riot", "heavy"};
    for (int i = 0; i < 5; ++i) {
        set.Add(front[i], {-2.2f + i * 1.1f, 0, 0}, 180);
        set.Add(back[i], {-1.9f + i * 1.0f, 0.4f, 1.6f}, 180);
    }
    set.Light("Noon", 150);
    set.Look({0, 1.8f, -5.5f}, {0, 1.2f, 0}, 35);
}

struct Crowd {
    Set& set;
    Random chance{5};
    const Color cars[6] = {Color::Hex(0xd24a3a), Color::Hex(0xe9e4d6), Color::Hex(0x2f5f8f), Color::Hex(0x3a3f47), Color::Hex(0xe0a030), Color::Hex(0x5d8f83)};
    const Color cloth[8] = {Color::Hex(0x5d8f83), Color::Hex(0xc9775c), Color::Hex(0x6a6fa8), Color::Hex(0xe6d8b8), Color::Hex(0xa83f4a), Color::Hex(0x8a5f8f), Color::Hex(0xd6a23c), Color::Hex(0x8b9297)};
    const Color skin[4] = {Color::Hex(0xeab98f), Color::Hex(0xd69a70), Color::Hex(0xa8704c), Color::Hex(0x7a4e36)};
    const Color hair[3] = {Color::Hex(0x2e2320), Color::Hex(0x5a3a26), Color::Hex(0xc99a50)};
    const Color trousers[4] = {Color::Hex(0x3d4656), Color::Hex(0x7d6f5c), Color::Hex(0x2f3138), Color::Hex(0x33507a)};

    void Car(Vec3 at, float heading, int color = -1) {
        ModelInstance& car = set.Add("sedan", at, heading);
        car.SetPaint('P', cars[color < 0 ? chance.Range(0, 6) : color]);
    }
    void Person(Vec3 at, float heading) {
        const char* const kinds[] = {"man", "woman", "man", "suit", "woman"};
        ModelInstance& figure = set.Add(kinds[chance.Range(0, 5)], at, heading);
        const Color top = cloth[chance.Range(0, 8)], bare = skin[chance.Range(0, 4)];
        if (figure.GetModel().name != "suit") {
            figure.SetPaint('T', top);
            figure.SetPaint('E', chance.Share() < 0.5f ? top : bare);
            figure.SetPaint('J', trousers[chance.Range(0, 4)]);
        }
        figure.SetPaint('S', bare);
        figure.SetPaint('H', hair[chance.Range(0, 3)]);
        Walk(figure, at, heading, chance.Share());
    }
    void Fill(float from, float to) {
        for (float z = from; z < to; z += chance.Range(9.0f, 22.0f)) {
            if (std::fmod(z, 96.0f) < 14 || std::fmod(z, 96.0f) > 82) continue;
            if (chance.Share() < 0.7f) Car({chance.Share() < 0.5f ? 1.7f : 5.1f, 0, z}, 0);
            if (chance.Share() < 0.7f) Car({chance.Share() < 0.5f ? -1.7f : -5.1f, 0, z + 4}, 180);
            if (chance.Share() < 0.6f) Car({7.9f, 0, z}, 0);
            if (chance.Share() < 0.6f) Car({-7.9f, 0, z}, 180);
            for (const float side : {-1.0f, 1.0f}) Person({side * chance.Range(10.6f, 12.4f), 0.15f, z}, chance.Share() < 0.5f ? 0 : 180);
        }
    }
};

void Noon(Set& set) {
    set.Build("Main");
    Crowd crowd{set};
    crowd.Fill(110, 460);
    for (int i = 0; i < 8; ++i) crowd.Person({-7.5f + i * 2.1f, 0, 87.5f + crowd.chance.Range(-1.0f, 1.0f)}, i % 2 ? 90 : -90);
    crowd.Person({-11, 0.15f, 76}, 200);
    crowd.Person({-11.8f, 0.15f, 81}, 10);
    crowd.Person({-10.4f, 0.15f, 82}, 190);
    set.Add("police", {5.1f, 0, 80}, 0);
    crowd.Car({8, 0, 83}, 0, 4);
    set.Light("Noon", 206);
    set.Look({-3.5f, 3, 67}, {0, 4.2f, 105}, 60);
}

void Golden(Set& set) {
    set.Build("Main");
    Crowd crowd{set};
    crowd.Fill(110, 460);
    ModelInstance& player = set.Add("player", {}, 0);
    Pose(player, {-2.6f, 0, 70}, 0, {{"RightUpperArm", {-85, 0, 0}}, {"LeftUpperArm", {-80, 20, 0}}, {"LeftLowerArm", {-20, 0, 0}}, {"RightUpperLeg", {-14, 0, 0}}, {"LeftUpperLeg", {12, 0, 0}}});
    set.Add("police", {-2.6f, 0, 86}, -80);
    set.Add("police", {3.4f, 0, 86}, 80);
    set.Add("cop", {0.5f, 0, 86}, 180);
    set.Add("cop", {-5, 0, 88}, 180);
    set.Add("riot", {6, 0, 88}, 180);
    crowd.Car({-7.6f, 0, 73}, 180, 2);
    crowd.Car({7.6f, 0, 73}, 0, 1);
    set.Add("helicopter", {6, 24, 130}, 150);
    set.Light("GoldenHour", -3);
    set.Look({-1.2f, 2.3f, 62}, {0, 3.9f, 92}, 60);
}

void Night(Set& set) {
    set.Build("Main");
    Crowd crowd{set};
    crowd.Fill(110, 460);
    for (int i = 0; i < 8; ++i) crowd.Person({-7.5f + i * 2.1f, 0, 87.5f + crowd.chance.Range(-1.0f, 1.0f)}, i % 2 ? 90 : -90);
    crowd.Car({-6, 0, 76}, 180, 4);
    crowd.Car({1.8f, 0, 78}, 0, 1);
    crowd.Car({-2.2f, 0, 82}, 180, 0);
    set.Light("Night", 206);
    set.Look({0.8f, 2.8f, 66}, {0.5f, 4, 100}, 60);
}

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : ".";
    const Files files("data");
    Models models(files);
    WindowSettings settings;
    Window window("pictures", settings, Window::Display::None);
    Renderer renderer;
    struct View {
        const char* name;
        void (*build)(Set&);
    };
    for (const View view : {View{"vehicles", Vehicles}, View{"people", People}, View{"noon", Noon}, View{"golden", Golden}, View{"night", Night}}) {
        Set set(models);
        view.build(set);
        renderer.Draw(set.stage, window);
        using Clock = std::chrono::steady_clock;
        double best = 1e9, sum = 0;
        for (int i = 0; i < 60; ++i) {
            const auto start = Clock::now();
            renderer.Draw(set.stage, window);
            window.Present();
            const double ms = std::chrono::duration<double, std::milli>(Clock::now() - start).count();
            best = std::min(best, ms);
            sum += ms;
        }
        std::printf("%s: best %.1f mean %.1f ms\n", view.name, best, sum / 60);
        renderer.Draw(set.stage, window);
        window.TakePicture().WritePng(folder + "/" + view.name + ".png");
    }
}
