#pragma once

#include "world/city/CityStreet.h"

namespace Vontra::Zan::Mission::City {

/// Where a street leads away from a junction.
struct Arm {
    int street = 0;  ///< index into StreetNet::streets
    int way = 1;     ///< 1: away along its path, -1: against it
    float at = 0;    ///< m, where on that street the junction lies
    Vec3 away;
    float reach = 0;  ///< m from the junction's middle: there the kerbs of the other streets have ended
    float stop = 0;   ///< m from the junction's middle, to the line where cars wait
};

/// A place where streets meet.
struct Junction {
    Vec3 at;
    bool hasLights = false;
    bool hasZebras = false;
    std::vector<Arm> arms;  ///< clockwise

    bool HasZebraOver(const CityStreet& street) const {
        return hasZebras && street.kind.HasTraffic() && (hasLights || !street.IsThroughRoad());
    }
};

/// All streets of the city, and where they meet.
class StreetNet {
public:
    static constexpr float ZebraDepth = 3.2f;                    // m
    static constexpr float ZebraGap = 0.4f, StopLineGap = 0.8f;  // m, before and behind it

    explicit StreetNet(const CityPlan& plan);

    std::vector<CityStreet> streets;
    std::vector<Junction> junctions;

    const CityStreet& StreetOf(const Arm& arm) const { return streets[arm.street]; }
    /// On the arm's street, so far away from its junction and to the right of who looks away from there.
    Vec3 PlaceOn(const Arm& arm, float away, float aside) const {
        return StreetOf(arm).At(arm.at + static_cast<float>(arm.way) * away, static_cast<float>(arm.way) * aside);
    }

    /// What closes the outer corner where two streets only touch with their ends; empty elsewhere.
    Outline CornerOf(const Junction& junction, bool withPavement) const;
    /// Whether cars can change from one street to another there.
    bool IsForCars(const Junction& junction) const;
    /// Whether an arm's street has a further junction where they can.
    bool LeadsOn(const Arm& arm) const;

    /// A junction that a street passes, starts or ends at.
    struct Stop {
        int junction = 0;
        const Arm* on = nullptr;    ///< the arm along the street's path; null at its end
        const Arm* back = nullptr;  ///< the one against it; null at its start
        float at = 0;
    };
    /// In their order along the street; `counts(junction)` chooses.
    template <class Counts>
    std::vector<Stop> StopsOf(int street, Counts counts) const {
        std::vector<Stop> stops;
        for (size_t i = 0; i < junctions.size(); ++i) {
            if (counts(junctions[i])) AddStop(street, static_cast<int>(i), stops);
        }
        return stops;
    }

private:
    void Meet(int one, int other);
    void AddMeeting(int one, int other, Vec3 at);
    void AddArms(Junction& junction, int street);
    void Measure(Junction& junction);
    void AddStop(int street, int junction, std::vector<Stop>& stops) const;
};

}  // namespace Vontra::Zan::Mission::City
