#pragma once

namespace engine {

/// A component that must know when a clip has moved one of its fields, such as one that draws itself anew only then.
class AnimationListener {
public:
    virtual ~AnimationListener() = default;
    virtual void OnFieldAnimated() = 0;
};

}  // namespace engine
