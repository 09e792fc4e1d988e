#include <doctest/doctest.h>

#include "core/topologies/SpatialBounds.h"
#include "tests/TestContext.h"

using namespace Vontra;

TEST_CASE("a region follows its object") {
    TestContext test;
    const SpatialBounds& bounds = test.scene.Create("Region").Add<SpatialBounds>();
    CHECK(bounds.ContainsWorldPoint({0.4f, 0.4f, 0.4f}));
    CHECK_FALSE(bounds.ContainsWorldPoint({0.6f, 0, 0}));
    bounds.Pose().SetLocal({10, 0, 0}, Quat::Euler(0, 45, 0), {2, 2, 2});
    CHECK(bounds.ContainsWorldPoint({11.3f, 0, 0}));
    CHECK_FALSE(bounds.ContainsWorldPoint({10.9f, 0, 0.9f}));
    CHECK_FALSE(bounds.ContainsWorldPoint({0, 0, 0}));
}
