/*
 * Shows how TestContext tests one real component between fakes. The fakes are handed to the
 * context, Start() creates the component behind an interface with the given settings, and Run()
 * lets time pass. Doorman serves as the example: it uses injected beans, settings, a scene object,
 * steps and an event. The second test checks the messages for a wrongly set up test.
 */
#include "tests/TestContext.h"

#include <doctest/doctest.h>

#include "core/Manager.h"
#include "core/events/IEventController.h"
#include "engine/objects/ObjectReader.h"
#include "tests/Heard.h"

using namespace Vontra;

namespace {

class IPurse : public virtual IBean {
public:
    virtual int Money() const = 0;
};

class IGuard : public virtual IBean {
public:
    virtual int Fee() const = 0;
};

struct DoorEvent : BaseEvent {};
struct DoorOpenEvent : DoorEvent {};
struct DoorEventParametrs {
    int price = 0;
};

class IDoorman : public virtual IBean, public virtual IEventController<DoorEvent, DoorEventParametrs> {
public:
    virtual bool LetIn() = 0;
};

// No component itself: its injected field is filled because it is a member of one.
struct Cashier {
    Inject<IPurse> purse;

    bool CanPay(int price) const { return purse->Money() >= price; }
};

class Doorman final : public Component, public virtual IDoorman, public virtual IPostResolved {
    COMPONENT()

    InjectAll<IGuard> guards;

    int         FIELD(price, 5);
    Ref<Object> FIELD(door);

    Cashier cashier;
    float waited = 0;

    // Runs after the settings were read, so a price of 20 becomes 40.
    void PostResolved() override { price *= 2; }
    void OnStep() override { waited += Time::Step; }

    bool LetIn() override {
        int whole = price;
        for (const IGuard& guard : guards) whole += guard.Fee();
        // Time is checked first, so the purse isn't touched before 0.9 seconds have passed.
        if (waited < 0.9f || !cashier.CanPay(whole)) return false;
        RaiseEvent<DoorOpenEvent>({whole});
        door->SetActive(false);
        return true;
    }
};

}  // namespace

TEST_CASE("a test starts one real manager between fakes") {
    struct Purse : IPurse {
        int money = 50;
        int Money() const override { return money; }
    } purse;
    struct Guard : IGuard {
        int Fee() const override { return 1; }
    } first, second;
    TestContext test(purse, first, second);
    // Must exist before Start(), since the settings refer to it by name.
    Object& door = test.scene.Create("Door");
    auto& doorman = test.Start<IDoorman>("{price: 20, door: 'Door'}");
    auto opened = Hear<DoorOpenEvent>(doorman);

    CHECK_FALSE(doorman.LetIn());
    test.Run(1);
    CHECK(doorman.LetIn());
    CHECK_FALSE(door.IsActive());
    REQUIRE(opened.all.size() == 1);
    // Twice 20, and 1 for each of the two guards.
    CHECK(opened.all[0].price == 42);
    // One less than the 42 asked for; the doorman sees the change because it uses this very purse.
    purse.money = 41;
    CHECK_FALSE(doorman.LetIn());
}

TEST_CASE("a test tells what is wrong with it") {
    TestContext test;
    auto& doorman = test.Start<IDoorman>();
    // Without the wait LetIn() would return early and not reach the missing purse.
    test.Run(1);
    CHECK_THROWS_WITH(doorman.LetIn(), "Couldn't resolve bean by type: IPurse");
    CHECK_THROWS_WITH(test.Start<IPurse>(), "a test needs one IPurse, and there are 0");
    CHECK_THROWS_WITH(test.Start<IDoorman>("{prise: 3}"), "settings:1: no field \"prise\", did you mean \"price\"?");
}
