/*
 * Reads data into described types, writes it back, and checks the messages for wrong data. The
 * types in city declare their fields with FIELD, and TypeIo reads and writes by that description,
 * while a Reader gathers the mistakes until ThrowMistakes is called. Police can also be found and
 * built by its name. The last test goes through all registered classes of the program.
 */
#include <doctest/doctest.h>

#include "engine/data/Class.h"
#include "engine/data/Enum.h"
#include "engine/data/TypeName.h"
#include "engine/data/Value.h"
#include "engine/math/Curve.h"
#include "engine/math/Vec3.h"

using namespace engine;

namespace city {

// KillCar has no number of its own and follows KillNPC, so it is 61. Data holds the names, not the
// numbers.
ENUM(Criminal, MeleeHitNPC = 0, MeleeHitCar = 10, KillNPC = 60, KillCar)

struct CriminalAction {
    Criminal FIELD(criminalType);
    int FIELD(criminalPoints);
    int FIELD(policemanMultiplier, 1);
};

class Base : public Described {
public:
    std::string FIELD(title, "none");
};

namespace {
// With a virtual base no static_cast leads back down to Police, hence the dynamic_cast in the
// test.
class Police final : public virtual Base {
    RECORD()
public:
    // The range is enforced when data is read: 501 becomes a mistake below.
    float FIELD(radius, 125, "m", {0, 500});
    std::vector<CriminalAction> FIELD(actions);
    Vec3 FIELD(station, {1, 2, 3});
    // Data calls this field "Curve", with a capital letter, unlike the member.
    Curve FIELD_AS(curve, "Curve");

    CriminalAction last;  // state, not data
};
}  // namespace

}  // namespace city

using namespace city;

TEST_CASE("data fills the fields of a class that it names") {
    const Class* type = Class::Find("Police");
    REQUIRE(type);
    CHECK(type->FullName() == "city.Police");
    auto* police = dynamic_cast<Police*>(type->Create());
    Reader reader("Police.json5");
    const Value data = Value::Parse(R"({title: "Central", radius: 80, station: [4, 5, 6], Curve: [[0, 0], [10, 5]],
        actions: [{criminalType: "KillCar", criminalPoints: 200}]})", "Police.json5");
    TypeIo<Police>::Read(data, *police, reader);
    reader.ThrowMistakes();
    CHECK(police->title == "Central");
    CHECK(police->radius == 80);
    CHECK(police->station == Vec3(4, 5, 6));
    CHECK(police->curve.Evaluate(5) == 2.5f);
    REQUIRE(police->actions.size() == 1);
    CHECK(static_cast<int>(police->actions[0].criminalType) == 61);
    CHECK(police->actions[0].policemanMultiplier == 1);

    Value saved;
    TypeIo<Police>::Write(*police, saved);
    // Fields of the base come first, then the others as declared. Defaults are written too, like
    // the multiplier that the data left out. The curve's keys gain two slopes each; between them
    // it is 5 / 10 = 0.5.
    CHECK(saved.Write() ==
          R"({"title":"Central","radius":80.0,"actions":[{"criminalType":"KillCar","criminalPoints":200,)"
          R"("policemanMultiplier":1}],"station":[4.0,5.0,6.0],"Curve":[[0.0,0.0,0.0,0.5],[10.0,5.0,0.5,0.0]]})");
    // The object that Create builds belongs to the caller.
    delete police;
}

TEST_CASE("all mistakes of a file are reported at once, with place and remedy") {
    const Value data = Value::Parse(R"({radus: 80,
        radius: 501,
        actions: [{criminalType: "KillNpc"}, {criminalPoints: "many"}],
        station: [1, 2]})", "Police.json5");
    Police police;
    Reader reader("Police.json5");
    TypeIo<Police>::Read(data, police, reader);
    // Reading goes on after each mistake, so one exception lists all five in the order of the
    // file.
    CHECK_THROWS_WITH_AS(reader.ThrowMistakes(),
                         "Police.json5:1: no field \"radus\", did you mean \"radius\"?\n"
                         "Police.json5:2: radius: must lie between 0.0 and 500.0\n"
                         "Police.json5:3: actions.criminalType: unknown name \"KillNpc\", did you mean \"KillNPC\"?\n"
                         "Police.json5:3: actions.criminalPoints: expected a whole number, found a text\n"
                         "Police.json5:4: station: expected [x, y, z], found a list",
                         DataError);
    // With AreSkipped a field that no longer exists is passed over, where the reader above
    // complains about "radus".
    Reader save("save", Reader::UnknownFields::AreSkipped);
    TypeIo<Police>::Read(Value::Parse("{gone: 1}", "save"), police, save);
    CHECK(save.Mistakes().empty());
}

TEST_CASE("kinds are known through every path of inheritance") {
    CHECK(IsKindOf(typeid(Police), typeid(Described)));
    CHECK_FALSE(IsKindOf(typeid(Base), typeid(Police)));
}

TEST_CASE("every registered class can be built and described") {
    Class::RefuseDoubles();
    for (const Class* type : Class::All()) {
        // Abstract classes can't be built. There is no CHECK here: an exception that escapes fails
        // the test.
        if (!type->IsAbstract()) type->GetDescription();
    }
}
