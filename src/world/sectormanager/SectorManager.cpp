#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::SectorManager {

namespace {

using Sectors = std::vector<int>;

bool Has(const Sectors& sectors, int sector) { return std::ranges::find(sectors, sector) != sectors.end(); }
void AddMissing(Sectors& to, const Sectors& more) {
    for (const int sector : more) {
        if (!Has(to, sector)) to.push_back(sector);
    }
}
Sectors Without(const Sectors& sectors, const Sectors& others) {
    Sectors rest;
    std::ranges::copy_if(sectors, std::back_inserter(rest), [&](int sector) { return !Has(others, sector); });
    return rest;
}

}  // namespace

/// The grid lies round its object. Active are the nine sectors round the one that the camera follows, some more where
/// he is heading for when he is fast, and those round others who are tracked.
class SectorManager final : public Component, public virtual ISectorManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float VelocityEpsilon = 0.1f;        // m/s, below which one stands
    static constexpr float ExtraSectorsAtVelocity = 15;   // m/s
    static constexpr float LeastShareOfDirection = 0.3f;  // for a look ahead along an axis
    static constexpr float Fastest = 150;                 // m/s: who is faster was put elsewhere

    int FIELD(sectorLineCount, 10, nullptr, {1, 1000});  // along each side
    float FIELD(sectorSize, 100, "m", {1, 1e4});
    float FIELD(sectorUpdateTime, 2, "s", {0.02, 60});  // of one who stands
    float FIELD(sectorUpdateTimeSpeedFactor, 0.2f);     // how much each m/s shortens that

    Inject<ICameraManager> cameraManager;

    Sectors activeSectors;  // the main block with its centre last, then the others as they came
    int centerActiveSector = OutOfNet;
    Vec3 dynamicWorldCenterOld, dynamicCenterVelocity;
    Vec3 lastSeen;  // in the last step
    bool forceUpdateSectors = false;
    std::vector<Ref<Object>> additionalTrackedTransforms;
    SlowUpdateProc sectorUpdateProc{[this] { SectorStatusUpdate(); }, 1};

    void PostResolved() override {
        dynamicWorldCenterOld = lastSeen = GetDynamicWorldCenter();
        centerActiveSector = FindSector(dynamicWorldCenterOld);
        activeSectors = GetAroundSectors(centerActiveSector);
    }

    void OnStep() override {
        LeaveOutJump();
        sectorUpdateProc.ProceedOnFixedUpdate(Time::Step);
    }
    void UpdateActiveSectorsNow() override {
        LeaveOutJump();
        sectorUpdateProc.CallTickAndReset();
    }
    /// Who wakes up elsewhere after his death has not become fast by that.
    void LeaveOutJump() {
        const Vec3 now = GetDynamicWorldCenter(), way = now - lastSeen;
        if (way.Length() > Fastest * Time::Step) dynamicWorldCenterOld += way;
        lastSeen = now;
    }

    void SectorStatusUpdate() {
        UpdateSpeed();
        const int sector = FindSector(GetDynamicWorldCenter());
        const bool isOld = sector == centerActiveSector && !forceUpdateSectors && additionalTrackedTransforms.empty();
        if (sector != OutOfNet && !isOld) Activate(sector);
        dynamicWorldCenterOld = GetDynamicWorldCenter();
    }
    void UpdateSpeed() {
        const float passed = sectorUpdateProc.DeltaTime();
        if (passed > 0) dynamicCenterVelocity = (GetDynamicWorldCenter() - dynamicWorldCenterOld).Flat() / passed;
        if (dynamicCenterVelocity.Length() < VelocityEpsilon) dynamicCenterVelocity = {};
        sectorUpdateProc.SetUpdateTime(sectorUpdateTime /
                                       (1 + dynamicCenterVelocity.Length() * sectorUpdateTimeSpeedFactor));
    }
    /// While it is announced who falls asleep and who wakes up, the old ones still are the active ones.
    void Activate(int sector) {
        Sectors sectors = GetAroundSectors(sector);
        if (dynamicCenterVelocity.Length() > ExtraSectorsAtVelocity)
            AddMissing(sectors, GetAroundSectors(Ahead(sector)));
        for (const Ref<Object>& tracked : additionalTrackedTransforms) {
            if (tracked) AddMissing(sectors, GetAroundSectors(FindSector(tracked->Pose().Position())));
        }
        forceUpdateSectors = false;
        centerActiveSector = sector;
        RaiseEvent<SectorDeactivateEvent>({Without(activeSectors, sectors)});
        RaiseEvent<SectorActivateEvent>({Without(sectors, activeSectors)});
        activeSectors = std::move(sectors);
    }
    int Ahead(int sector) const {
        const Vec3 direction = dynamicCenterVelocity.Normalized();
        const auto step = [](float share) {
            return std::fabs(share) > LeastShareOfDirection ? (share > 0 ? 1 : -1) : 0;
        };
        return SectorAt(Column(sector) + step(direction.x), Row(sector) + step(direction.z));
    }

    // The grid

    int Column(int sector) const { return sector % sectorLineCount; }
    int Row(int sector) const { return sector / sectorLineCount; }
    int SectorAt(int column, int row) const {
        const bool isInside = column >= 0 && column < sectorLineCount && row >= 0 && row < sectorLineCount;
        return isInside ? column + row * sectorLineCount : OutOfNet;
    }
    Vec3 StartCorner() const {
        const float half = static_cast<float>(sectorLineCount) * sectorSize / 2;
        return Pose().Position() - Vec3(half, 0, half);
    }
    int FindSector(Vec3 position) const override {
        const Vec3 cell = (position - StartCorner()) / sectorSize;
        const auto count = static_cast<float>(sectorLineCount);
        const bool isInside = cell.x >= 0 && cell.x < count && cell.z >= 0 && cell.z < count;  // not if it is no number
        return isInside ? SectorAt(static_cast<int>(cell.x), static_cast<int>(cell.z)) : OutOfNet;
    }
    /// The far edges belong to no sector, but still to the net.
    int GetSector(Vec3 position) const override {
        const Vec3 inside = position - StartCorner();
        const float size = static_cast<float>(sectorLineCount) * sectorSize;
        const bool isInNet = inside.x >= 0 && inside.x <= size && inside.z >= 0 && inside.z <= size;
        if (!isInNet) throw std::out_of_range("Out of sector net");
        return FindSector(position);
    }
    int GetSectorCount() const override { return sectorLineCount * sectorLineCount; }
    float GetSectorSize() const override { return sectorSize; }
    Vec3 GetSectorCenter(int sectorId) const override {
        return StartCorner() +
               Vec3(static_cast<float>(Column(sectorId)) + 0.5f, 0, static_cast<float>(Row(sectorId)) + 0.5f) *
                   sectorSize;
    }
    float DistanceBetweenSectors(int sector1, int sector2) const override {
        return std::hypot(static_cast<float>(Column(sector2) - Column(sector1)),
                          static_cast<float>(Row(sector2) - Row(sector1)));
    }
    Sectors GetAroundSectors(int centerSector) const override {
        Sectors around;
        if (centerSector < 0 || centerSector >= GetSectorCount()) return around;
        for (int x = -1; x <= 1; ++x) {
            for (int z = -1; z <= 1; ++z) {
                const int sector = SectorAt(Column(centerSector) + x, Row(centerSector) + z);
                if (sector != OutOfNet && sector != centerSector) around.push_back(sector);
            }
        }
        around.push_back(centerSector);
        return around;
    }

    bool IsInActiveSector(Vec3 pos) const override { return Has(activeSectors, FindSector(pos)); }
    Sectors GetAllActiveSectors() const override { return activeSectors; }
    /// Where he was last, if the camera follows nobody.
    Vec3 GetDynamicWorldCenter() const override {
        const Object* const target = cameraManager->GetFollowTarget();
        return target ? target->Pose().Position() : dynamicWorldCenterOld;
    }

    void AddAdditionalTrackTransform(Object& trackTransform) override {
        additionalTrackedTransforms.emplace_back(&trackTransform);
    }
    void RemoveAdditionalTrackTransform(Object& trackTransform) override {
        const auto found = std::ranges::find_if(additionalTrackedTransforms,
                                                [&](const Ref<Object>& each) { return each.Is(&trackTransform); });
        if (found != additionalTrackedTransforms.end()) additionalTrackedTransforms.erase(found);
        forceUpdateSectors = true;
    }
};

}  // namespace Vontra::Zan::Mission::SectorManager
