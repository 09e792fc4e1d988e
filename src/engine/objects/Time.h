#pragma once

namespace engine {

/// The clocks of one world, in seconds since its start. Within a physics step, Now and Delta are those of the step.
class Time {
public:
    static constexpr float Step = 0.02f;  ///< s, the length of each physics step

    double Now() const { return inStep ? stepNow : now; }
    float Delta() const { return inStep ? Step : delta; }
    double SinceSceneLoad() const { return Now() - sceneStart; }  ///< the last single load
    double UnscaledNow() const { return unscaledNow; }
    float UnscaledDelta() const { return unscaledDelta; }
    float SmoothDelta() const { return smoothDelta; }  ///< Delta without its jitter
    int Frame() const { return frame; }
    bool InStep() const { return inStep; }
    int Steps() const { return steps; }  ///< physics steps begun so far
    /// How far pictures have got from the last step but one to the last, 0 to 1; within a step they play no part.
    float StepShare() const { return inStep ? 1 : static_cast<float>((now - stepNow) / Step); }

    /// Whether frames have their length by rule and not by the machine, as in scripts and tests. What comes from outside
    /// the frame loop, such as the answers of other threads, then has to come in a frame that is fixed beforehand.
    bool IsSimulated() const { return simulated; }
    void SetSimulated(bool value) { simulated = value; }

    float Scale() const { return scale; }
    /// 0 stops physics steps and all scaled time; frames go on.
    void SetScale(float value) { scale = value < 0 ? 0 : value; }

private:
    friend class World;

    void BeginFrame(float realDelta);
    /// Whether another step of this frame is due.
    bool BeginStep();
    void EndStep() { inStep = false; }

    double now = 0, unscaledNow = 0, stepNow = 0, sceneStart = 0;
    float delta = 0, unscaledDelta = 0, smoothDelta = 0;
    float scale = 1;
    int frame = 0, steps = 0;
    bool inStep = false;
    bool simulated = true;
};

}  // namespace engine
