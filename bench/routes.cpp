// Ways over 5,000 crossings of a city. Beside them, where it is installed (libboost-dev), Boost's A* over the same
// ones.
#include <benchmark/benchmark.h>

#include "engine/math/Random.h"
#include "world/gps/AlgorithmAStar.h"

#if __has_include(<boost/graph/astar_search.hpp>)
#include <boost/graph/adjacency_list.hpp>
#include <boost/graph/astar_search.hpp>
#define HAS_PEER
#endif

using namespace Vontra;
using namespace Vontra::Zan::Mission::GPS;

namespace {

constexpr int Side = 71, Count = Side * Side;

/// Blocks of uneven size, and one street in six is missing.
const GpsMap& Streets() {
    static const GpsMap map = [] {
        Random random(7);
        std::vector<GpsPoint> points(Count);
        for (int i = 0; i < Count; ++i) {
            points[i].Point = {static_cast<float>(i % Side) * 60 + random.Range(-20.0f, 20.0f), 0,
                               static_cast<float>(i / Side) * 60 + random.Range(-20.0f, 20.0f)};
            if (i % Side > 0 && random.Share() > 0.17f) points[i].LinkedPointIndexes.push_back(i - 1);
            if (i >= Side && random.Share() > 0.17f) points[i].LinkedPointIndexes.push_back(i - Side);
        }
        GpsMap made;
        for (GpsPoint& point : points) made.Add(std::move(point));
        made.FixLinks();
        return made;
    }();
    return map;
}

/// The same trips for everybody.
struct Trips {
    Random random{11};
    std::pair<int, int> Next() { return {random.Range(0, Count), random.Range(0, Count)}; }
};

struct AStar {
    Math::AlgorithmAStar search{Streets()};

    size_t Go(int from, int to) {
        const auto* const path = search.GetPath(Streets()[from], Streets()[to]);
        return path ? path->size() : 0;
    }
};

#ifdef HAS_PEER
struct Boost {
    using Graph = boost::adjacency_list<boost::vecS, boost::vecS, boost::directedS, boost::no_property,
                                        boost::property<boost::edge_weight_t, float>>;
    struct Arrived {};
    struct Heuristic : boost::astar_heuristic<Graph, float> {
        int goal;
        explicit Heuristic(int goal) : goal(goal) {}
        float operator()(int node) const { return Distance(Streets()[node].Point, Streets()[goal].Point); }
    };
    struct Visitor : boost::default_astar_visitor {
        int goal;
        explicit Visitor(int goal) : goal(goal) {}
        void examine_vertex(int node, const Graph&) const {
            if (node == goal) throw Arrived();
        }
    };

    Graph graph{Count};
    std::vector<int> cameFrom = std::vector<int>(Count);

    Boost() {
        for (const GpsPoint& point : Streets()) {
            for (const int next : point.LinkedPointIndexes) {
                add_edge(point.MapIndex, next, Distance(point.Point, Streets()[next].Point), graph);
            }
        }
    }
    size_t Go(int from, int to) {
        try {
            astar_search(graph, from, Heuristic(to), boost::predecessor_map(cameFrom.data()).visitor(Visitor(to)));
        } catch (Arrived) {
            size_t length = 1;
            for (int node = to; node != from; node = cameFrom[node]) ++length;
            return length;
        }
        return 0;
    }
};
#endif

template <class Search>
void Route(benchmark::State& state) {
    Search search;
    Trips trips;
    size_t points = 0;
    for (auto _ : state) {
        const auto [from, to] = trips.Next();
        points += search.Go(from, to);
    }
    state.counters["points"] = benchmark::Counter(static_cast<double>(points), benchmark::Counter::kAvgIterations);
}
BENCHMARK(Route<AStar>)->Unit(benchmark::kMicrosecond);
#ifdef HAS_PEER
BENCHMARK(Route<Boost>)->Unit(benchmark::kMicrosecond);
#endif

}  // namespace

BENCHMARK_MAIN();
