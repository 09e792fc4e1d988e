#pragma once

#include "engine/base/DateTime.h"
#include "npc/camp/CampHelper.h"
#include "npc/camp/CampInfo.h"
#include "npc/camp/CampMarker.h"

namespace Vontra::Zan::Mission::Camp {

enum class CampState {
    NotActive,     // it isn't in this location
    InRedArea,     // the gang is too strong there
    WaitActivate,  // nobody is there yet
    Active,        // they stand about
    InAction,      // they fight
    Cleared        // nobody is there for a while
};

struct CampNPCInstance {
    int ID;
    const NPCInCamp* CampParametrs;
    bool Inited = false;  ///< this one fights
};

struct CampContainer {
    const CampInfo* Info;
    int ID;                     ///< of its mark on the map
    DateTime NextActivateTime;  ///< by the clock of this machine: until then it stays cleared
    CampObject Object = {};
    CampState State = CampState::NotActive;
    std::vector<CampNPCInstance> CampNPCs = {};
    bool PlayerWasInAction = false;
    int ReputationBefore = 0;         ///< in its area, as the fight began
    double LostTargetTime = NotLost;  ///< s: since when none of them has anyone to fight
    Ref<CampMarker> CampMarkerInstance = {};
    double LastCampMarkerActualTime = 0;  ///< s

    static constexpr double NotLost = -1;
    Vec3 Place() const { return Object.Place->Pose().Position(); }
};

}  // namespace Vontra::Zan::Mission::Camp
