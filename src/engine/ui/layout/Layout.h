#pragma once

#include <vector>

#include "engine/base/Tracked.h"

namespace engine {

class RectTransform;
enum class Axis;

/// Lays out what changed since the last time, and only that.
class Layout {
public:
    /// What the rectangle needs, or what lies in it, changed.
    void Invalidate(RectTransform& rect);
    void Resized(RectTransform& rect, Axis axis);
    /// Does all that is due.
    void Settle() {
        if (!waiting.empty() && !settling) SettleWaiting();
    }

private:
    static constexpr int LongestChain = 20;  ///< of layouts that cause each other; a ring of them ends there

    void Enqueue(RectTransform& top);
    void SettleWaiting();
    void Arrange(RectTransform& rect, Axis axis);

    std::vector<Ref<RectTransform>> waiting;
    RectTransform* current = nullptr;
    bool settling = false;
};

}  // namespace engine
