#pragma once

#include "traffic/streetsignals/StreetSignalLine.h"

namespace Vontra::Zan::Mission::StreetSignals {

/// Single: a zebra across one street. Multi: a crossing whose lines have green one after the other.
ENUM(IntersectionType, Single = 0, Multi = 1)

class StreetIntersection final : public Component {
    COMPONENT()

    IntersectionType FIELD(intersection, IntersectionType::Multi);
    std::vector<Ref<StreetSignalLine>> FIELD(lines);

    int currentActiveLineIndex = 0;  // -1: no cars

public:
    void AddLine(StreetSignalLine& line) { lines.emplace_back(&line); }
    /// `change` counts them for the whole city: so neighbours keep step, although some stand still for a while.
    void ChangeLine(int change) {
        if (intersection == IntersectionType::Single) {
            currentActiveLineIndex = change % 2 == 0 ? 0 : -1;
        } else if (!lines.empty()) {
            currentActiveLineIndex = change % static_cast<int>(lines.size());
        }
        for (int i = 0; i < static_cast<int>(lines.size()); ++i) lines[i]->SetState(i == currentActiveLineIndex);
    }
};

}  // namespace Vontra::Zan::Mission::StreetSignals

namespace Vontra {
using namespace Zan::Mission::StreetSignals;
}
