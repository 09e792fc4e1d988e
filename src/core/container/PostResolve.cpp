/*
 * Starts a batch of beans in waves, so that a bean's PostResolved runs after at least one bean of
 * each type that it waits for. Batch first notes the beans under their types, and only then sorts
 * them into those that can start at once and two lists of waiting ones. Run starts a wave, counts
 * down what the others miss, and takes those that miss nothing as the next wave. When no bean is
 * ready but some still wait, they wait for each other, and the exception names them and one loop.
 */
#include "core/container/PostResolve.h"

#include <algorithm>
#include <unordered_map>

#include "core/container/Bean.h"
#include "core/container/Exceptions.h"
#include "core/container/Inject.h"
#include "engine/data/TypeName.h"
#include "engine/objects/Component.h"

namespace Vontra::Bindora::Core {

namespace {

struct Bean;

/// A type that beans of this batch have.
struct Provided {
    bool started = false;  // at least one of its beans has
    std::vector<Bean*> waiting;
};

struct Bean {
    Component* component;
    IPostResolved* start = nullptr;  // null: it needs none
    std::vector<Provided*> types;
    std::vector<Provided*> dependencies;
    // Counts the entries of `dependencies` whose `started` is still false. The bean may start once
    // this is 0.
    int missing = 0;  // of these
};

class Batch {
public:
    Batch(const std::vector<Component*>& components, const BeanTable& globalContext);
    void Run();

private:
    void Classify(Bean& bean, const BeanTable& globalContext);
    void Wait(Bean& bean, const TypeList& dependencies, std::vector<Bean*>& list);
    void StartWave();
    /// Moves those that miss nothing any more to the next wave.
    void TakeReady(std::vector<Bean*>& list);
    [[noreturn]] void ThrowLeftOver() const;
    /// "A -> B -> A"
    std::string DescribeLoop() const;
    const Bean& FirstMissedBy(const Bean& bean) const;

    std::vector<Bean> beans;
    // An unordered_map keeps its elements in place while it grows; the Provided pointers in the
    // beans rely on that.
    std::unordered_map<const std::type_info*, Provided> types;
    std::vector<Bean*> ready, declared, byFields;  // the last two wait, by their own list or for their neighbours
};

TypeList InjectedTypes(const Component& bean) {
    TypeList types;
    for (const Mark& mark : bean.GetClass().GetDescription().Marks()) {
        // The cast takes it for granted that the kind of each mark on a bean's class is an
        // Injection.
        const auto& injection = *static_cast<const Injection*>(mark.kind);
        if (injection.amount == Injection::One) types.push_back(injection.type);
    }
    return types;
}

Batch::Batch(const std::vector<Component*>& components, const BeanTable& globalContext) {
    beans.reserve(components.size());
    for (Component* component : components) {
        Bean& bean = beans.emplace_back(Bean{component});
        void* const whole = dynamic_cast<void*>(component);
        for (const TypedPointer& each : AsEachType(whole, typeid(*component), typeid(Component))) {
            bean.types.push_back(&types[each.type]);
            // each.object already points at the IPostResolved part of the bean, which a
            // static_cast from void* needs.
            if (each.type == &typeid(IPostResolved)) bean.start = static_cast<IPostResolved*>(each.object);
        }
    }
    // Needs the finished `types`: a bean classified earlier would overlook dependencies on beans
    // that come later in the batch. From here on `beans` must not grow either, since the lists
    // keep pointers into it.
    for (Bean& bean : beans) Classify(bean, globalContext);
}

void Batch::Classify(Bean& bean, const BeanTable& globalContext) {
    // A bean without a start goes into the first wave whatever is injected into it, as there is no
    // PostResolved that could need its neighbours.
    if (!bean.start || globalContext.Has(typeid(*bean.component))) {
        ready.push_back(&bean);
    } else if (const TypeList* list = bean.start->PostResolveDependency()) {
        // A declared list, even an empty one, takes precedence over the injected fields. With an
        // empty one the bean misses nothing, but starts in the second wave, because it is taken
        // from `declared`.
        Wait(bean, *list, declared);
    } else if (bean.component->GetClass().GetDescription().Marks().empty()) {
        ready.push_back(&bean);
    } else {  // it doesn't wait for those of which it collects all
        Wait(bean, InjectedTypes(*bean.component), byFields);
    }
}

void Batch::Wait(Bean& bean, const TypeList& dependencies, std::vector<Bean*>& list) {
    list.push_back(&bean);
    for (const std::type_info* type : dependencies) {
        const auto provided = types.find(type);
        // A type that no bean of this batch has would never be marked as started, so waiting for
        // it would look like a loop.
        if (provided == types.end()) continue;
        std::vector<Bean*>& waiting = provided->second.waiting;
        // Wait deals with one bean at a time, so if this type was named before, the bean is still
        // the last one in its list.
        if (!waiting.empty() && waiting.back() == &bean) continue;  // named twice
        waiting.push_back(&bean);
        bean.dependencies.push_back(&provided->second);
        ++bean.missing;
    }
}

void Batch::Run() {
    do {
        // The first wave may be empty. Beans whose dependencies all lie outside the batch miss
        // nothing and follow in the second.
        StartWave();
        ready.clear();
        TakeReady(declared);
        TakeReady(byFields);
    } while (!ready.empty());
    if (!declared.empty() || !byFields.empty()) ThrowLeftOver();
}

void Batch::StartWave() {
    for (const Bean* bean : ready) {
        StartBean(*bean->component, bean->start);
    }
    for (const Bean* bean : ready) {
        for (Provided* type : bean->types) {
            // Only the first bean of a type releases those that wait for it. If X waits for a type
            // that two beans of one wave have, X misses 1 and then 0; a second countdown would
            // make it -1, and TakeReady, which looks for exactly 0, would leave X behind.
            if (std::exchange(type->started, true)) continue;
            for (Bean* waiting : type->waiting) --waiting->missing;
        }
    }
}

void Batch::TakeReady(std::vector<Bean*>& list) {
    const auto isReady = [](const Bean* bean) { return bean->missing == 0; };
    std::copy_if(list.begin(), list.end(), std::back_inserter(ready), isReady);
    std::erase_if(list, isReady);
}

void Batch::ThrowLeftOver() const {
    std::string text = "Can not post resolve beans: [";
    for (const Bean* bean : declared.empty() ? byFields : declared) text += ToText(*bean->component) + ", ";
    throw BindoraException(text + "].\nDependencies loop found.\n" + DescribeLoop());
}

std::string Batch::DescribeLoop() const {
    // Whoever is left waits for another one that is left, so the way comes back to where it was.
    std::vector<const Bean*> way;
    const Bean* next = declared.empty() ? byFields.front() : declared.front();
    // Follows the first unmet dependency until a bean comes up twice. The beans before the loop
    // are then left out: a way of A, B, C that leads back to B gives "B -> C -> B".
    while (std::find(way.begin(), way.end(), next) == way.end()) {
        way.push_back(next);
        next = &FirstMissedBy(*next);
    }
    std::string text;
    for (auto each = std::find(way.begin(), way.end(), next); each != way.end(); ++each) {
        text += ToText(*(*each)->component) + " -> ";
    }
    return text + ToText(*next->component);
}

const Bean& Batch::FirstMissedBy(const Bean& bean) const {
    // A bean that is left over misses at least one type, so the search finds one. As that type
    // hasn't started, none of its beans has, and the bean returned is a left-over one too.
    const Provided* const missed = *std::find_if(bean.dependencies.begin(), bean.dependencies.end(),
                                                 [](const Provided* type) { return !type->started; });
    return *std::find_if(beans.begin(), beans.end(), [&](const Bean& other) {
        return std::find(other.types.begin(), other.types.end(), missed) != other.types.end();
    });
}

}  // namespace

// NeighboursArrived follows only when PostResolved has returned, or when there is none to call.
// PlayersMatter passes through unchanged, while other standard exceptions become a
// BindoraException that names the bean.
void StartBean(Component& bean, IPostResolved* start) {
    try {
        if (start) start->PostResolved();
    } catch (const PlayersMatter&) {
        throw;
    } catch (const std::exception& failure) {
        throw BindoraException(ToText(bean) + " can't start: " + failure.what());
    }
    bean.NeighboursArrived();
}

void PostResolve(const std::vector<Component*>& beans, const BeanTable& globalContext) {
    Batch(beans, globalContext).Run();
}

}  // namespace Vontra::Bindora::Core
