/*
 * Fills and searches a container of beans. InitBeans prepares the pools, then gathers the
 * singletons, gives them their neighbours, starts them and moves stage from Empty over HasBeans to
 * Started; Complete and FindStarted depend on that stage. Injection and direct requests share
 * FindBean and FindBeans, which climb from a prototype through its masters to the singletons and
 * then to the global table. Injected members are reached by the marks in the class description,
 * and the names of missing neighbours are gathered in one text before ThrowMissing raises them.
 */
#include "core/container/BaseBindoraContext.h"

#include <algorithm>

#include "core/container/Contexts.h"
#include "core/container/Exceptions.h"
#include "core/container/Inject.h"
#include "core/container/PostResolve.h"
#include "engine/objects/Scene.h"

namespace Vontra::Bindora::Core {

void BaseBindoraContext::InitBeans() {
    InitPrototypeConfigs();
    InitSingletons();
}

void BaseBindoraContext::InitPrototypeConfigs() {
    for (const Template& prefab : PrototypeBeanPrefabs) prototypes.InitPoolingPrefab(prefab);
}

void BaseBindoraContext::InitSingletons() {
    std::vector<Object*> beanObjects;
    for (const Ref<Object>& preset : SingletonBeanPresetObjects) {
        if (preset) beanObjects.push_back(preset.Get());
    }
    for (const Template& prefab : SingletonBeanPrefabs) {
        beanObjects.push_back(&InstatiateGameObject(prefab, {}, {}, Owner()));
    }
    std::vector<Object*> others = Owner().GetScene().Roots();
    std::erase_if(others, [&](Object* root) {
        return root == &Owner() || std::find(beanObjects.begin(), beanObjects.end(), root) != beanObjects.end();
    });

    AddToSingletonContext(*this);
    for (const Object* object : beanObjects) {
        ForEachComponent<IBean>(*object, Inactive::Included,
                                [&](IBean& bean) { AddToSingletonContext(dynamic_cast<Component&>(bean)); });
    }
    const std::vector<Object*> scanned = ScanForSingletons(others);
    beanObjects.insert(beanObjects.end(), scanned.begin(), scanned.end());

    // One text for all beans, so that a single exception names every neighbour that wasn't found,
    // before PostResolve has begun.
    std::string missing;
    for (Component* bean : singletonBeans) InjectBeanFields(*bean, missing);
    ThrowMissing(missing);
    // From here on Complete does its work, so objects that are made while the beans start can get
    // neighbours at once. FindStarted still answers null until Started.
    stage = Stage::HasBeans;
    PostResolve(singletonBeans, GlobalTable());
    stage = Stage::Started;
    for (const Object* object : beanObjects) Complete(*object);
    for (Object* object : beanObjects) object->SetActive(true);
    for (const Object* object : others) Complete(*object);
}

void BaseBindoraContext::Complete(const Object& made) {
    if (stage == Stage::Empty || made.IsDestroyed() || prototypes.IsInStock(made)) return;
    // Collected first and handled in two passes: all have their neighbours before the first one
    // starts, and a missing one throws before any start.
    std::vector<Component*> waiting;
    ForEachComponent<Component>(made, Inactive::Included, [&](Component& each) {
        if (each.WaitsForNeighbours()) waiting.push_back(&each);
    });
    std::string missing;
    for (Component* each : waiting) InjectFields(*each, nullptr, missing);
    ThrowMissing(missing);
    for (Component* each : waiting) StartBean(*each, dynamic_cast<IPostResolved*>(each));
}

// Looks only at this context's own singletons, not at global beans or engine parts. A mock is
// asked for only in a test and only if no bean was found.
void* BaseBindoraContext::FindStarted(const std::type_info& type) const {
    if (stage != Stage::Started) return nullptr;
    const Neighbour found = singletonContext.Find(type);
    return found || !IsTestContext ? found.object : Contexts::Of(GetWorld()).mocks.GetMock(type);
}

std::vector<Object*> BaseBindoraContext::ScanForSingletons(const std::vector<Object*>& objects) {
    const auto isSingletonRoot = [](const Object& object) {
        for (const Component* component : object.Components()) {
            if (!component) throw BindoraException(object.Name() + " have some missing components");
            const auto* const bean = dynamic_cast<const IBean*>(component);
            // The class named must be the component's exact class. If Hen inherits from Bird and
            // only Bird has SINGLETON(), a Hen answers with Bird, so it doesn't make its object a
            // root to scan.
            if (bean && bean->SingletonClass() && *bean->SingletonClass() == typeid(*component)) return true;
        }
        return false;
    };
    std::vector<Object*> found;
    for (Object* object : objects) {
        if (!isSingletonRoot(*object)) continue;
        found.push_back(object);
        // Unlike below presets and copied prefabs, inactive parts of a scanned object are left
        // out.
        ForEachComponent<IBean>(*object, Inactive::Skipped,
                                [&](IBean& bean) { AddToSingletonContext(dynamic_cast<Component&>(bean)); });
        ScannedSingletonDestroyOnLoad(*object);
    }
    return found;
}

void BaseBindoraContext::AddToSingletonContext(Component& bean) {
    // One object may be named by the data and lie below another one that is.
    if (std::find(singletonBeans.begin(), singletonBeans.end(), &bean) != singletonBeans.end()) return;
    singletonContext.Add(bean);
    singletonBeans.push_back(&bean);
}

namespace {

/// `visit(injection, member)` for each injected member of a bean.
template <class Visit>
void ForEachInjection(Described& bean, Visit visit) {
    // Offsets count from the start of the complete object, and with virtual bases the Described
    // part may lie elsewhere, hence the cast to void.
    char* const whole = static_cast<char*>(dynamic_cast<void*>(&bean));
    for (const Mark& mark : bean.GetClass().GetDescription().Marks()) {
        visit(*static_cast<const Injection*>(mark.kind), static_cast<void*>(whole + mark.offset));
    }
}

}  // namespace

// Each entry starts with a line break, so the message needs no space after its colon: "Beans
// (Farmer): IHen" stands on a line of its own.
void BaseBindoraContext::ThrowMissing(const std::string& missing) {
    if (!missing.empty()) throw NoSuchBeanException("Couldn't resolve bean by type:" + missing);
}

void BaseBindoraContext::InjectBeanFields(Component& bean) {
    std::string missing;
    InjectBeanFields(bean, missing);
    ThrowMissing(missing);
}

void BaseBindoraContext::InjectBeanFields(Component& bean, std::string& missing) {
    InjectFields(bean, prototypes.GetOwnGameObject(dynamic_cast<IBean*>(&bean)), missing);
}

void BaseBindoraContext::InjectFields(Described& object) const {
    std::string missing;
    InjectFields(object, nullptr, missing);
    ThrowMissing(missing);
}

// The cast for each amount must match the content that Inject, InjectAll or InjectMission
// declares, and ClearBeanFields must use the same pairs. Only a single neighbour can be reported
// missing; a list may be empty, and a mission neighbour is looked up at each use.
void BaseBindoraContext::InjectFields(Described& object, const Object* from, std::string& missing) const {
    ForEachInjection(object, [&](const Injection& injection, void* member) {
        if (injection.amount == Injection::All) {
            static_cast<Injected<std::vector<Neighbour>>*>(member)->content = FindBeans(*injection.type, from);
            return;
        }
        if (injection.amount == Injection::OfMission) {
            const Contexts& contexts = Contexts::Of(GetWorld());
            // Only the global context hands out the contexts, so this kind of member stays null in
            // whatever a scene's container fills.
            static_cast<Injected<const Contexts*>*>(member)->content = contexts.global.Is(this) ? &contexts : nullptr;
            return;
        }
        const Neighbour found = FindBean(*injection.type, from);
        // A test may leave a neighbour out; it fails when it is used.
        if (!found && !IsTestContext) {
            const auto* const component = dynamic_cast<const Component*>(&object);
            missing += "\n" + (component ? ToText(*component) : object.GetClass().FullName()) + ": " +
                       TypeName(*injection.type);
        }
        // Stored even when empty; Use then throws at the first access.
        static_cast<Injected<Neighbour>*>(member)->content = found;
    });
}

void BaseBindoraContext::ClearBeanFields(Component& bean) {
    ForEachInjection(bean, [](const Injection& injection, void* member) {
        if (injection.amount == Injection::All) {
            static_cast<Injected<std::vector<Neighbour>>*>(member)->content.clear();
        } else if (injection.amount == Injection::OfMission) {
            static_cast<Injected<const Contexts*>*>(member)->content = nullptr;
        } else {
            static_cast<Injected<Neighbour>*>(member)->content = {};
        }
    });
}

void BaseBindoraContext::SetGlobalContext(const BaseBindoraContext& context) {
    if (!GlobalTable().IsEmpty()) throw BindoraException("GlobalContext is already set");
    globalContext = &context;
}

const BeanTable& BaseBindoraContext::GlobalTable() const {
    static const BeanTable none;
    return globalContext ? globalContext->singletonContext : none;
}

// Null stands for the singletons. An object must have a table of its own, or this throws instead
// of moving on to the next level.
const BeanTable& BaseBindoraContext::GetBeanLocalContext(const Object* ownBeanGameObject) const {
    if (!ownBeanGameObject) return singletonContext;
    if (const BeanTable* own = prototypes.BeansOf(*ownBeanGameObject)) return *own;
    throw BindoraException("No such context for gameObject: " + ownBeanGameObject->Path());
}

// The nearest bean wins. For a hen whose master is a barn without a master, the tables are asked
// in the order hen, barn, singletons, global; then come mocks, in a test only, and at last the
// parts of the engine.
Neighbour BaseBindoraContext::FindBean(const std::type_info& type, const Object* from) const {
    for (const Object* place = from;; place = prototypes.MasterOf(*place)) {
        if (const Neighbour found = GetBeanLocalContext(place).Find(type)) return found;
        if (!place) break;
    }
    if (const Neighbour found = GlobalTable().Find(type)) return found;
    if (IsTestContext) {
        if (void* mock = Contexts::Of(GetWorld()).mocks.GetMock(type)) return {mock, {}};
    }
    return {FindEnginePart(GetWorld(), type), {}};
}

void* BaseBindoraContext::GetBean(const std::type_info& type, const Object* from) const {
    const Neighbour found = FindBean(type, from);
    if (!found) ThrowNoSuchBean(type);
    return found.object;
}

std::vector<void*> BaseBindoraContext::GetBeans(const std::type_info& type, const Object* from) const {
    std::vector<void*> beans;
    for (const Neighbour& each : FindBeans(type, from)) beans.push_back(each.object);
    return beans;
}

// Walks the same levels as FindBean but gathers from all of them, nearest first. Mocks are added
// in any context, engine parts never.
std::vector<Neighbour> BaseBindoraContext::FindBeans(const std::type_info& type, const Object* from) const {
    std::vector<Neighbour> beans;
    const auto append = [&](const std::vector<Neighbour>& more) {
        beans.insert(beans.end(), more.begin(), more.end());
    };
    for (const Object* place = from;; place = prototypes.MasterOf(*place)) {
        append(GetBeanLocalContext(place).FindAll(type));
        if (!place) break;
    }
    append(GlobalTable().FindAll(type));
    for (void* mock : Contexts::Of(GetWorld()).mocks.GetMocksByKey(type)) beans.push_back({mock, {}});
    return beans;
}

// Each prototype in use makes its own climb, so shared levels come again: two hens in one barn, up
// to a master in the barn, give the beans of hen, barn, hen, barn. The level with the master is
// still included; without a master, each climb ends at the singletons.
std::vector<void*> BaseBindoraContext::FarBeans(const std::type_info& type, const IBean* closestMasterBean) const {
    if (!prototypes.Provides(type)) {
        throw NoSuchBeanException("Cannot find related pool config to bean type: " + TypeName(type));
    }
    const auto hasMaster = [&](const BeanTable& level) {
        // The table holds the address of the complete object under its exact class, so the
        // comparison works whatever interface the master came in by.
        return closestMasterBean &&
               level.Find(typeid(*closestMasterBean)).object == dynamic_cast<const void*>(closestMasterBean);
    };
    std::vector<void*> beans;
    for (const Object* prototype : prototypes.ItemsInUse()) {
        for (const Object* place = prototype;; place = prototypes.MasterOf(*place)) {
            const BeanTable& level = GetBeanLocalContext(place);
            for (const Neighbour& bean : level.FindAll(type)) beans.push_back(bean.object);
            if (!place || hasMaster(level)) break;
        }
    }
    return beans;
}

Object& BaseBindoraContext::InstatiateGameObject(const Template& prefab, Vec3 position, Quat rotation, Object& parent) {
    const Transform& above = parent.Pose();
    // Position and rotation are given in the world and converted to the parent's frame. If the
    // parent is turned by 90 degrees and the copy is to be turned by the same 90, the local
    // rotation comes out as none.
    return prefab.Copy(parent, above.PointToLocal(position), above.Rotation().Inverse() * rotation);
}

namespace {

std::string DescribeTree(const PrototypePools& prototypes, const Object& object, int depth) {
    std::string text = std::string(depth, '\t') + WithId(object.Name(), object) + "\n";
    for (const Object* slave : prototypes.SlavesOf(object)) text += DescribeTree(prototypes, *slave, depth + 1);
    return text;
}

}  // namespace

std::string BaseBindoraContext::DebugContext() const {
    const std::vector<const Object*> objects = prototypes.ItemsInUse();
    std::string text = "Singltones: \n" + singletonContext.Describe("\t", "\t \t") + "Prototypes: \n";
    for (const Object* object : objects) {
        text += "\t" + WithId(object->Name(), *object) + ": \n";
        text += prototypes.BeansOf(*object)->Describe("\t \t", "\t \t \t");
    }
    text += "Context tree: \n";
    for (const Object* object : objects) {
        const Object* const master = prototypes.MasterOf(*object);
        // A tree starts where there is no master with a table of beans; other objects appear
        // indented below their master.
        if (!master || !prototypes.BeansOf(*master)) text += DescribeTree(prototypes, *object, 1);
    }
    return text;
}

}  // namespace Vontra::Bindora::Core
