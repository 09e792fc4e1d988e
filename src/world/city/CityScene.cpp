#include <deque>
#include <functional>
#include <future>
#include <map>
#include <thread>

#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Search.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "world/city/CityLayout.h"
#include "world/city/scenery/BlockHouses.h"
#include "world/city/scenery/BlockMarks.h"
#include "world/city/scenery/BlockProps.h"
#include "world/city/scenery/CityPiece.h"
#include "world/city/scenery/GroundBuilder.h"
#include "world/city/scenery/RaisedStreets.h"
#include "world/city/scenery/Slope.h"
#include "world/city/scenery/StreetFurniture.h"
#include "world/city/scenery/StreetMarks.h"
#include "world/staticbatching/SemiStaticBatchingHelper.h"

namespace Vontra::Zan::Mission::City {

/// Makes all of its scene that follows from the plan of the city: ground, streets, houses and what stands about.
class CityScene final : public Component, public PieceLoader {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    Ref<Object> FIELD(props);       ///< above all that can be knocked over
    ByName<Template> FIELD(loose);  ///< what that is, by the names of models
    Template FIELD(estate);         ///< a villa with a large garden
    Template FIELD(villa);          ///< and with a small one
    float FIELD(patch, 50, "m, of ground that is made at once");

    /// Ground, marks and houses take long to form, so a thread does it, in the order in which they are wanted.
    struct Work {
        std::packaged_task<void()> form;
        std::future<void> done = form.get_future();
    };
    std::deque<Work> works;
    std::jthread former;

    struct Piece {
        std::function<void()> add;
        const Work* work = nullptr;  ///< that has to be done before
        int size = 1;                ///< some tenths of a millisecond
    };
    std::deque<Piece> pieces;

    Ref<SemiStaticBatchingHelper> batching;  // on the same object, if it has one

    void OnCreated() override {
        batching = FindComponent<SemiStaticBatchingHelper>(Owner());
        const CityLayout& layout = plan->Layout();
        for (const auto& [name, quarter] : plan->quarters) {
            if (quarter.scene == Owner().GetScene().Name()) AddQuarter(layout, quarter);
        }
        former = std::jthread([this](const std::stop_token& stop) {
            for (Work& work : works) {
                if (stop.stop_requested()) return;
                work.form();
            }
        });
    }
    bool LoadPiece() override {
        constexpr int AtOnce = 4;
        for (int size = 0; size < AtOnce && !pieces.empty();) {
            const Work* const work = pieces.front().work;
            if (work && !GetTime().IsSimulated() &&
                work->done.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
                return true;
            }
            RunLogged("a piece of the city can't be made", pieces.front().add);
            size += pieces.front().size;
            pieces.pop_front();
        }
        return !pieces.empty();
    }

    void AddQuarter(const CityLayout& layout, const Quarter& quarter) {
        const StreetLook& look = *quarter.look;
        for (const PlanBox& box : CityLayout::PatchesOf(quarter, patch)) {
            Form([=, &layout, &quarter] { return GroundBuilder(layout, box, quarter).Build(); });
        }
        for (const StreetPiece& piece : layout.SlopesIn(quarter)) Form([=, &look] { return BuildSlope(piece, look); });
        for (const StreetPiece& piece : layout.TracksIn(quarter)) {
            const float from = Max(piece.from, layout.StartOf(*piece.street));
            Form([=, &look] { return BuildTrack(piece, from, look); });
        }
        for (const StreetPiece& piece : layout.FootwaysIn(quarter)) {
            Form([=, &layout, &look] { return BuildPaving(piece, layout, look); });
        }
        for (const StreetRun& run : layout.runs) {
            if (run.quarter != &quarter) continue;
            Form([&run] { return BuildMarks(run); },
                 [this, &layout, &run](Model marks) {
                     Show(std::move(marks));
                     Place(PropsAlong(run, layout));
                 });
        }
        pieces.push_back({[this, &quarter] { AddThings(quarter); }});
        for (const CityBlock& block : layout.blocks) {
            if (block.quarter != &quarter) continue;
            Form([this, &layout, &block] { return FormBlock(layout, block); },
                 [this](FormedBlock formed) { AddBlock(std::move(formed)); });
            pieces.back().size = 2;
        }
    }
    template <class Former>
    void Form(Former form) {
        Form(std::move(form), [this](Model model) { Show(std::move(model)); });
    }
    /// `form` runs on the thread; `add` gets what it has made.
    template <class Former, class Adder>
    void Form(Former form, Adder add) {
        const auto made = std::make_shared<std::invoke_result_t<Former>>();
        Work& work = works.emplace_back(std::packaged_task<void()>([=] { *made = form(); }));
        pieces.push_back({[=, &work] {
                              work.done.get();
                              add(std::move(*made));
                          },
                          &work});
    }

    void AddThings(const Quarter& quarter) {
        std::vector<CityProp> things;
        for (const auto& [model, spots] : plan->things) {
            for (const PlanSpot& spot : spots) {
                if (plan->QuarterAt(spot.at) == &quarter)
                    things.push_back({model, OnGround(spot.at, spot.height), spot.heading});
            }
        }
        Place(things);
    }

    struct FormedBlock {
        std::vector<PlacedHouse> villas;  ///< that are copies of templates
        Scenery houses;
        Model marks;
        std::vector<CityProp> props;
    };
    FormedBlock FormBlock(const CityLayout& layout, const CityBlock& block) const {
        BlockHouses rows(layout, block);
        FormedBlock formed;
        for (const PlacedHouse& house : rows.Build()) {
            if (house.isVilla && estate) {
                formed.villas.push_back(house);
            } else {
                formed.houses.Add(house.Build(), house.at, house.Heading());
            }
        }
        if (block.kind == BlockKind::deck) formed.houses.Add(BuildDeck(block, layout), {}, 0);
        formed.marks = BuildBlockMarks(block, layout);
        formed.props = PropsIn(block, layout, rows.Taken());
        return formed;
    }
    void AddBlock(FormedBlock formed) {
        for (const PlacedHouse& house : formed.villas) {
            (house.garden > 15 ? estate : villa).Copy(Owner(), house.at, Quat::Euler(0, house.Heading(), 0));
        }
        ShowLarge(std::move(formed.houses));
        Show(std::move(formed.marks));
        Place(formed.props);
    }

    Models& GetModels() const { return GetWorld().Get<Graphics>().GetModels(); }
    void Show(Model model) {
        if (model.parts.empty() && model.solids.empty() && model.hulls.empty()) return;
        Scenery scenery;
        scenery.Add(std::move(model), {}, 0);
        ShowLarge(std::move(scenery));
    }
    /// Seen from afar, so it is always there.
    void ShowLarge(Scenery scenery) {
        if (scenery.things.empty()) return;
        Object& piece = CityPiece::Show(std::move(scenery), Owner());
        if (batching) batching->StaticGlobal.emplace_back(&piece);
    }
    /// What can be knocked over becomes an object with a life of its own; the rest is scenery. Small things come and go
    /// with their sector.
    void Place(const std::vector<CityProp>& things) {
        constexpr float Small = 1.7f, Cell = 50;  // m; sectors are made of whole cells
        Scenery large;
        std::map<std::pair<int, int>, Scenery> cells;
        for (const CityProp& thing : things) {
            const Template* const own = loose.Find(thing.model);
            if (own && props) {
                own->Copy(*props, thing.at, Quat::Euler(0, thing.heading, 0));
                continue;
            }
            const Model& model = GetModels().Get(thing.model);
            const std::pair place(static_cast<int>(std::floor(thing.at.x / Cell)),
                                  static_cast<int>(std::floor(thing.at.z / Cell)));
            (model.bounds.half.Length() < Small ? cells[place] : large).Add(model, thing.at, thing.heading);
        }
        ShowLarge(std::move(large));
        for (auto& [place, scenery] : cells) {
            Object& piece = CityPiece::Show(std::move(scenery), Owner());
            if (batching) batching->SectorStaticObjects.emplace_back(&piece);
        }
    }
};

}  // namespace Vontra::Zan::Mission::City
