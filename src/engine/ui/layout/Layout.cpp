/*
 * Queues the topmost rectangle that a change can affect, then arranges the tree below it, first
 * all widths and then all heights, since a height may depend on a width. Flags for each axis let
 * finished branches be skipped.
 */
#include "engine/ui/layout/Layout.h"

#include <utility>

#include "engine/ui/RectTransform.h"

namespace engine {

void Layout::Invalidate(RectTransform& rect) {
    RectTransform* top = &rect;
    while (true) {  // up to the last one that is arranged by the one above it
        for (const int axis : {0, 1}) top->measured[axis] = top->arranged[axis] = false;
        RectTransform* const above = top->Above();
        if (!above || above->Parts().arranges != Arranges::Children) break;
        top = above;
    }
    if (top->Parts().arranges != Arranges::Nothing) Enqueue(*top);
}

void Layout::Enqueue(RectTransform& top) {
    // One entry is enough, however many changes ask for it.
    if (std::exchange(top.waitsForLayout, true)) return;
    waiting.emplace_back(&top);
}

void Layout::Resized(RectTransform& rect, Axis axis) {
    if (!settling) return Invalidate(rect);
    rect.arranged[static_cast<int>(axis)] = false;
    if (axis == Axis::Horizontal) rect.measured[1] = rect.arranged[1] = false;  // a text may need more lines now
    const RectTransform* const above = rect.Above();
    // The running pass reaches these from above, so they need no entry of their own.
    const bool isReached = &rect == current || (above && above->Parts().arranges == Arranges::Children);
    if (!isReached && rect.Parts().arranges != Arranges::Nothing) Enqueue(rect);
}

void Layout::SettleWaiting() {
    settling = true;
    // What still waits after the last round stays queued for the next Settle.
    for (int round = 0; round < LongestChain && !waiting.empty(); ++round) {
        // Taking the list out lets arranging queue more for the next round without disturbing this
        // loop.
        for (const Ref<RectTransform>& each : std::exchange(waiting, {})) {
            current = each.Get();
            if (!current) continue;
            current->waitsForLayout = false;
            Arrange(*current, Axis::Horizontal);
            Arrange(*current, Axis::Vertical);
        }
    }
    current = nullptr;
    settling = false;
}

void Layout::Arrange(RectTransform& rect, Axis axis) {
    bool& arranged = rect.arranged[static_cast<int>(axis)];
    if (arranged) return;
    for (const Arranges what : {Arranges::Itself, Arranges::Children}) {  // its own length decides on the children's
        for (WidgetPart* part : rect.Parts().all) {
            if (part->WhatItArranges() == what) part->Arrange(axis);
        }
    }
    // Set after the parts have run, because resizing this rectangle in between clears the flag.
    arranged = true;
    for (RectTransform* below : rect.Below()) Arrange(*below, axis);
    for (WidgetPart* part : rect.Parts().all) part->OnArranged(axis);
}

}  // namespace engine
