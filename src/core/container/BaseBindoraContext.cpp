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

    for (Component* bean : singletonBeans) InjectBeanFields(*bean);
    PostResolve(singletonBeans, GlobalTable());
    for (Object* object : beanObjects) object->SetActive(true);
}

std::vector<Object*> BaseBindoraContext::ScanForSingletons(const std::vector<Object*>& objects) {
    const auto isSingletonRoot = [](const Object& object) {
        for (const Component* component : object.Components()) {
            if (!component) throw BindoraException(object.Name() + " have some missing components");
            const auto* const bean = dynamic_cast<const IBean*>(component);
            if (bean && bean->SingletonClass() && *bean->SingletonClass() == typeid(*component)) return true;
        }
        return false;
    };
    std::vector<Object*> found;
    for (Object* object : objects) {
        if (!isSingletonRoot(*object)) continue;
        found.push_back(object);
        ForEachComponent<IBean>(*object, Inactive::Skipped,
                                [&](IBean& bean) { AddToSingletonContext(dynamic_cast<Component&>(bean)); });
        ScannedSingletonDestroyOnLoad(*object);
    }
    return found;
}

void BaseBindoraContext::AddToSingletonContext(Component& bean) {
    // One object may be named by the data and lie below another one that is.
    if (std::find(singletonBeans.begin(), singletonBeans.end(), &bean) != singletonBeans.end()) return;
    Register(bean, singletonContext);
    singletonBeans.push_back(&bean);
}

namespace {

/// `visit(injection, member)` for each injected member of a bean.
template <class Visit>
void ForEachInjection(Component& bean, Visit visit) {
    char* const whole = static_cast<char*>(dynamic_cast<void*>(&bean));
    for (const Mark& mark : bean.GetClass().GetDescription().Marks()) {
        visit(*static_cast<const Injection*>(mark.kind), static_cast<void*>(whole + mark.offset));
    }
}

}  // namespace

void BaseBindoraContext::InjectBeanFields(Component& bean) {
    const Object* const from = prototypes.GetOwnGameObject(dynamic_cast<IBean*>(&bean));
    ForEachInjection(bean, [&](const Injection& injection, void* member) {
        if (injection.amount == Injection::All) {
            static_cast<Injected<std::vector<void*>>*>(member)->content = GetBeans(*injection.type, from);
            return;
        }
        void* const found = FindBean(*injection.type, from);
        // A test may leave a neighbour out; it fails when it is used.
        if (!found && !IsTestContext) ThrowNoSuchBean(*injection.type);
        static_cast<Injected<void*>*>(member)->content = found;
    });
}

void BaseBindoraContext::ClearBeanFields(Component& bean) {
    ForEachInjection(bean, [](const Injection& injection, void* member) {
        if (injection.amount == Injection::All) {
            static_cast<Injected<std::vector<void*>>*>(member)->content.clear();
        } else {
            static_cast<Injected<void*>*>(member)->content = nullptr;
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

const BeanTable& BaseBindoraContext::GetBeanLocalContext(const Object* ownBeanGameObject) const {
    if (!ownBeanGameObject) return singletonContext;
    if (const BeanTable* own = prototypes.BeansOf(*ownBeanGameObject)) return *own;
    throw BindoraException("No such context for gameObject: " + ownBeanGameObject->Path());
}

void* BaseBindoraContext::FindBean(const std::type_info& type, const Object* from) const {
    for (const Object* place = from;; place = prototypes.MasterOf(*place)) {
        if (const BeanEntry* entry = GetBeanLocalContext(place).Find(&type)) return entry->object;
        if (!place) break;
    }
    if (const BeanEntry* entry = GlobalTable().Find(&type)) return entry->object;
    if (IsTestContext) {
        if (void* mock = Contexts::Of(GetWorld()).mocks.GetMock(type)) return mock;
    }
    return FindEnginePart(GetWorld(), type);
}

void* BaseBindoraContext::GetBean(const std::type_info& type, const Object* from) const {
    void* const found = FindBean(type, from);
    if (!found) ThrowNoSuchBean(type);
    return found;
}

std::vector<void*> BaseBindoraContext::GetBeans(const std::type_info& type, const Object* from) const {
    std::vector<void*> beans;
    const auto append = [&](const BeanTable& table) {
        for (const BeanEntry& entry : table.ValuesByKey(&type)) beans.push_back(entry.object);
    };
    for (const Object* place = from;; place = prototypes.MasterOf(*place)) {
        append(GetBeanLocalContext(place));
        if (!place) break;
    }
    append(GlobalTable());
    for (void* mock : Contexts::Of(GetWorld()).mocks.GetMocksByKey(type)) beans.push_back(mock);
    return beans;
}

std::vector<void*> BaseBindoraContext::FarBeans(const std::type_info& type, const IBean* closestMasterBean) const {
    if (!prototypes.Provides(type)) {
        throw NoSuchBeanException("Cannot find related pool config to bean type: " + TypeName(type));
    }
    const auto* const master = dynamic_cast<const Component*>(closestMasterBean);
    const auto hasMaster = [&](const BeanTable& level) {
        const BeanEntry* const first = master ? level.Find(&typeid(*master)) : nullptr;
        return first && first->bean == master;
    };
    std::vector<void*> beans;
    for (const Object* prototype : prototypes.ItemsInUse()) {
        for (const Object* place = prototype;; place = prototypes.MasterOf(*place)) {
            const BeanTable& level = GetBeanLocalContext(place);
            for (const BeanEntry& entry : level.ValuesByKey(&type)) beans.push_back(entry.object);
            if (!place || hasMaster(level)) break;
        }
    }
    return beans;
}

Object& BaseBindoraContext::InstatiateGameObject(const Template& prefab, Vec3 position, Quat rotation, Object& parent) {
    const Transform& above = parent.Pose();
    return prefab.Copy(parent, above.PointToLocal(position), above.Rotation().Inverse() * rotation);
}

namespace {

std::string WithId(const std::string& text, const Object& object) {
    return text + " (id = " + std::to_string(object.Id()) + "),";
}

void AppendTable(const BeanTable& table, const std::string& typeIndent, const std::string& beanIndent,
                 std::string& text) {
    for (const auto& [type, entries] : table) {
        text += typeIndent + TypeName(*type) + ": \n";
        for (const BeanEntry& entry : entries)
            text += beanIndent + WithId(ToText(*entry.bean), entry.bean->Owner()) + "\n";
    }
}

void AppendTree(const PrototypePools& prototypes, const Object& object, int depth, std::string& text) {
    text.append(depth, '\t').append(WithId(object.Name(), object)).append("\n");
    for (const Object* slave : prototypes.SlavesOf(object)) AppendTree(prototypes, *slave, depth + 1, text);
}

}  // namespace

std::string BaseBindoraContext::DebugContext() const {
    std::string text = "Singltones: \n";
    AppendTable(singletonContext, "\t", "\t \t", text);
    text += "Prototypes: \n";
    for (const Object* object : prototypes.ItemsInUse()) {
        text += "\t" + WithId(object->Name(), *object) + ": \n";
        AppendTable(*prototypes.BeansOf(*object), "\t \t", "\t \t \t", text);
    }
    text += "Context tree: \n";
    for (const Object* object : prototypes.ItemsInUse()) {
        const Object* const master = prototypes.MasterOf(*object);
        if (!master || !prototypes.BeansOf(*master)) AppendTree(prototypes, *object, 1, text);
    }
    return text;
}

}  // namespace Vontra::Bindora::Core
