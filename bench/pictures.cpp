// bench_pictures FOLDER [NAME ...]: renders the views that show how the game looks.
#include <cstdio>
#include <string>
#include <vector>
#include <memory>

#include "engine/data/Files.h"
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

void Vehicles(Set& set) {
    set.Add("ground", {0, 0, 0});
    set.Add("sedan", {-6.5f, 0, 0.5f}, 125);
    set.Add("police", {-2.5f, 0, 1.5f}, 125);
    set.Add("motorcycle", {-3.5f, 0, -2.5f}, 110);
    set.Add("tank", {4.5f, 0, 1.8f}, 110);
    set.Add("plane", {-3, 0, 10}, 140);
    set.Add("helicopter", {5, 3, 10}, 120);
    set.Add("player", {0, 0, -3}, 180);
    set.stage.sky.sunHeading = 150;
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
    set.stage.sky.sunHeading = 150;
    set.Look({0, 1.8f, -5.5f}, {0, 1.2f, 0}, 35);
}

void Noon(Set& set) {
    set.Build("Main");
    set.stage.sky.sunHeading = 240;
    set.Look({-3.5f, 3, -18}, {0, 4.2f, 20}, 60);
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
    for (const View view : {View{"vehicles", Vehicles}, View{"people", People}, View{"noon", Noon}}) {
        Set set(models);
        view.build(set);
        renderer.Draw(set.stage, window);
        window.TakePicture().WritePng(folder + "/" + view.name + ".png");
    }
}
