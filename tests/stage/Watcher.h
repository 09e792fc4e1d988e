#pragma once

#include "engine/objects/Component.h"

/// A camera that keeps its distance to something that moves.
class Watcher final : public engine::Component {
    COMPONENT()
public:
    void Watch(engine::Object& object, engine::Vec3 from) {
        watched = &object;
        distance = from;
    }

private:
    void OnAfterFrame() override {
        if (!watched) return;
        Pose().SetPosition(watched->Pose().Seen().origin + distance);
        Pose().SetForward(-distance);
    }

    engine::Ref<engine::Object> watched;
    engine::Vec3 distance;
};
