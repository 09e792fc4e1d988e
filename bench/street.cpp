// How fast streets are drawn: bench/run street [FRAMES]
// Machines differ and are shared: the plain load at the end tells how fast this one was at this hour.
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "StreetSet.h"
#include "engine/render/Renderer.h"
#include "engine/render/gl/Program.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

constexpr int Runs = 12;

/// ms a frame, of the best run.
template <class Frame>
double Measure(int frames, Frame frame) {
    using Clock = std::chrono::steady_clock;
    double best = 1e9;
    for (int run = 0; run < Runs; ++run) {
        frame(0);
        glFinish();
        const auto start = Clock::now();
        for (int i = 1; i <= frames; ++i) frame(i);
        glFinish();
        best = std::min(best, std::chrono::duration<double, std::milli>(Clock::now() - start).count() / frames);
    }
    return best;
}

void Report(const char* name, double ours, const char* unit) {
    std::printf("%-46s %8.1f %8s %s\n", name, ours, "-", unit);
}

/// People walk along a street, and the camera runs after them.
void MeasureStreet(const char* name, int blocks, int cars, Assets& assets, Models& models, Renderer& renderer,
                   Window& window, int frames) {
    StreetSet set(assets, models);
    Street street = *assets.Get<Street>("Main");
    street.blocks = blocks;
    set.Build(street);
    const size_t standing = set.PartCount();
    std::vector<ModelInstance*> people;
    for (int i = 0; i < 60; ++i) {
        const float side = i % 2 ? 1.0f : -1.0f;
        people.push_back(
            &set.Passerby({side * set.chance.Range(9.8f, 12.5f), 0.15f, 70.0f + static_cast<float>(i) * 1.5f}, 0));
    }
    for (int i = 0; i < cars; ++i) {
        const float side = i % 2 ? 1.0f : -1.0f;
        set.Car({side * (i % 4 < 2 ? 1.7f : 7.9f), 0, 80.0f + static_cast<float>(i) * 5}, side > 0 ? 0 : 180);
    }
    set.Light("Noon", 195);
    const double time = Measure(frames, [&](int frame) {
        const float seconds = static_cast<float>(frame) / 60;
        for (size_t i = 0; i < people.size(); ++i) {
            const Vec3 at = people[i]->Place().origin.Flat() + Vec3(0, 0.15f, 1.4f / 60);
            set.Pose(*people[i], at, 0, "Walk", std::fmod(seconds + static_cast<float>(i) * 0.13f, 1.0f));
        }
        set.stage.time = seconds;
        set.Look({-3.6f, 3, 66 + seconds * 5}, {0, 4.4f, 105 + seconds * 5}, 60);
        renderer.Draw(set.stage, window);
        window.Present();
        glFinish();
    });
    std::printf("%s: %zu parts, %zu of them on the move\n", name, set.PartCount(), set.PartCount() - standing);
    Report(name, 1000 / time, "frames/s");
}

/// One lit picture without textures, and 100,000 small triangles.
double MeasurePlainLoad(int frames) {
    const gl::Program lit("plain light", {R"(
        out vec3 normal;
        void main() {
            vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
            normal = vec3(corner, 1.0);
            gl_Position = vec4(corner, 0.5, 1.0);
        })"},
                          {R"(
        in vec3 normal;
        out vec4 pixel;
        void main() {
            vec3 n = normalize(normal);
            float light = max(dot(n, vec3(0.5, 0.6, 0.62)), 0.0);
            pixel = vec4(sqrt(vec3(0.5, 0.4, 0.3) * (light + 0.3 * n.y + 0.4) + pow(light, 16.0)), 1.0);
        })"});
    const gl::Program small("small triangles", {R"(
        void main() {
            int triangle = gl_VertexID / 3, corner = gl_VertexID % 3;
            vec2 place = vec2(triangle % 400, triangle / 400) / vec2(200.0, 125.0) - 1.0;
            gl_Position = vec4(place + vec2(corner & 1, corner >> 1) * vec2(0.004, 0.007), 0.0, 1.0);
        })"},
                            {"out vec4 pixel; void main() { pixel = vec4(1.0); }"});
    unsigned layout = 0;
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    const double time = Measure(frames, [&](int) {
        lit.Use();
        glDrawArrays(GL_TRIANGLES, 0, 3);
        small.Use();
        glDrawArrays(GL_TRIANGLES, 0, 300'000);
    });
    glDeleteVertexArrays(1, &layout);
    return time;
}

}  // namespace

int main(int count, char** arguments) {
    const int frames = count > 1 ? std::atoi(arguments[1]) : 30;
    const Files files("data");
    Assets assets(files);
    Models models(files);
    Window window("street", {}, Window::Display::None);
    Renderer renderer;
    std::printf("%s\n", reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
    MeasureStreet("street with 60 walkers", 3, 0, assets, models, renderer, window, frames);
    MeasureStreet("busy street", 4, 40, assets, models, renderer, window, frames);
    Report("plain load", MeasurePlainLoad(frames), "ms");
}
