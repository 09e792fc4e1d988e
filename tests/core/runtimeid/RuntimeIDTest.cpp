#include <doctest/doctest.h>

#include "core/runtimeid/RuntimeID.h"
#include "tests/TestContext.h"

using namespace Vontra;

TEST_CASE("ids count from 1; after the highest one a call fails, and they begin anew") {
    TestContext test;
    CHECK(test.Start<IRuntimeGeneratorID>().GetUniqueID() == 1);
    auto& old = test.Start<IRuntimeGeneratorID>("{Id: 2147483644}");
    CHECK(old.GetUniqueID() == 2147483645);
    CHECK_THROWS_WITH(old.GetUniqueID(), "ATTENTION! Read max id value!");
    CHECK(old.GetUniqueID() == 0);
    CHECK(old.GetUniqueID() == 1);
}
