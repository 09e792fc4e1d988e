#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec2.h"
#include "engine/objects/System.h"
#include "engine/paint/DrawingSet.h"
#include "engine/render/Outlines.h"
#include "engine/render/Stage.h"
#include "engine/render/models/Models.h"

namespace engine {

class PictureQuality;
class Renderer;
class StagePart;
class Time;
class Window;

/// What a world looks like. Without a window everything works the same, only that nobody looks.
class Graphics final : public System {
public:
    /// The window, if there is one, must live longer. Without a quality everything is drawn as well as possible.
    Graphics(const Files& files, const Time& time, Window* window, const PictureQuality* quality = nullptr);
    ~Graphics() override;

    Models& GetModels() { return models; }
    const DrawingSet& GetDrawings() { return drawings; }
    Stage& GetStage() { return stage; }
    Outlines& GetOutlines() { return outlines; }
    /// Of the window, or what a window would have.
    Vec2 ScreenSize() const;  ///< px

    /// Without a window somebody may still look at the stage, as tests do. When nobody does, models needn't follow what
    /// moves, which is a quarter of the work.
    void SetSeen(bool value) { isSeen = value; }

    void RefreshLater(StagePart& part);
    void ForgetRefresh(StagePart& part);

private:
    void Frame() override { outlines.Clear(); }
    void Draw() override;
    std::vector<StagePart*>& ListOf(const StagePart& part);
    static void Refresh(std::vector<StagePart*>& list);

    const Time& time;
    Window* const window;
    const PictureQuality* const quality;
    std::unique_ptr<Renderer> renderer;
    Models models;
    const DrawingSet drawings;
    Stage stage;
    Outlines outlines{stage};
    std::vector<StagePart*> living, looks;  // that have changed
    bool isSeen = true;                     // without a window
};

}  // namespace engine
