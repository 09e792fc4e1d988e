#include "vehicles/preset/CarPreset.h"

#include "engine/data/Value.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

struct Corner {
    std::string_view name, axle;
    SuspensionPreset CarPreset::*strut;
    WheelPreset CarPreset::*wheel;

    bool IsMeantBy(std::string_view word) const { return word.empty() || word == name || word == axle; }
};
constexpr Corner Corners[] = {{"FL", "Front", &CarPreset::SuspensionFL, &CarPreset::WheelFL},
                              {"FR", "Front", &CarPreset::SuspensionFR, &CarPreset::WheelFR},
                              {"RL", "Rear", &CarPreset::SuspensionRL, &CarPreset::WheelRL},
                              {"RR", "Rear", &CarPreset::SuspensionRR, &CarPreset::WheelRR}};

/// "SuspensionFront": whether it says something about struts, and then about which.
template <class Part>
bool ReadCorners(std::string_view kind, const Value::Member& from, CarPreset& to, Part CarPreset::*Corner::*part,
                 Reader& reader) {
    const std::string_view name = from.name;
    if (!name.starts_with(kind)) return false;
    bool any = false;
    for (const Corner& corner : Corners) {
        if (!corner.IsMeantBy(name.substr(kind.size()))) continue;
        TypeIo<Part>::Read(from.value, to.*(corner.*part), reader);
        any = true;
    }
    return any;
}

}  // namespace

}  // namespace Vontra::Zan::Mission::Vehicle

namespace engine {

using Vontra::CarPreset;
using namespace Vontra::Zan::Mission::Vehicle;

void TypeIo<CarPreset>::Read(const Value& from, CarPreset& to, Reader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "what it sets up");
    for (const Value::Member& member : *from.AsMap()) {
        const auto read = [&](auto& part) {
            TypeIo<std::remove_reference_t<decltype(part)>>::Read(member.value, part, reader);
        };
        const Reader::Place place(reader, member.name);
        if (member.name == "like") {
            Asset<CarPreset> base;
            read(base);
            if (base) to = *base;
        } else if (member.name == "CarVehicleParent") {
            read(to.carVehicleParent);
        } else if (member.name == "VehicleAssist") {
            read(to.vehicleAssist);
        } else if (member.name == "GasMotor") {
            read(to.gasMotor);
        } else if (member.name == "SteeringControl") {
            read(to.steeringControl);
        } else if (member.name == "GearboxTransmission") {
            read(to.gearboxTransmission);
        } else if (member.name == "VehicleBalance") {
            read(to.vehicleBalance ? *to.vehicleBalance : to.vehicleBalance.emplace());
        } else if (!ReadCorners("Suspension", member, to, &Corner::strut, reader) &&
                   !ReadCorners("Wheel", member, to, &Corner::wheel, reader)) {
            reader.Mistake(member.value, "there is nothing of that name to set up");
        }
    }
}

}  // namespace engine
