#pragma once

#include "core/container/BeanTable.h"
#include "core/container/BindoraContext.h"
#include "core/container/PrototypePools.h"
#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Template.h"

namespace Vontra::Bindora::Core {

/// What the containers of the game and of a scene share: finding their beans, giving them neighbours, starting them.
class BaseBindoraContext : public Component, public virtual BindoraContext {
public:
    const BeanTable& SingletonContext() const { return singletonContext; }

    Object* GetOwnGameObject(const IBean* bean) const override { return prototypes.GetOwnGameObject(bean); }
    PrototypePools& Prototypes() override { return prototypes; }
    void InjectFields(Described& object) const override;
    /// Gives neighbours to all components in it that wait for them, and starts these. What is made before the beans are
    /// known waits until they have started.
    void Complete(const Object& made);
    /// One of its own beans, once all have started, or null.
    void* FindStarted(const std::type_info& type) const;
    bool IsTest() const override { return IsTestContext; }

    /// All beans and prototypes, for people.
    std::string DebugContext() const;

protected:
    friend class PrototypePools;

    enum class Stage { Empty, HasBeans, Started } stage = Stage::Empty;

    std::vector<Template> FIELD(SingletonBeanPrefabs);           // copied when it starts
    std::vector<Ref<Object>> FIELD(SingletonBeanPresetObjects);  // activated when all beans have started
    std::vector<Template> FIELD(PrototypeBeanPrefabs);
    bool FIELD(IsTestContext);  // test doubles stand in for missing beans

    /// The whole start. A failure ends it where it is.
    void InitBeans();
    void SetGlobalContext(const BaseBindoraContext& context);

    void AddToSingletonContext(Component& bean);
    /// Adds "Beans (Farmer): IHen" for each neighbour that can't be found.
    void InjectBeanFields(Component& bean, std::string& missing);
    /// Throws what is missing, if anything is.
    void InjectBeanFields(Component& bean);
    static void ThrowMissing(const std::string& missing);
    void ClearBeanFields(Component& bean);

    Object& InstatiateGameObject(const Template& prefab, Vec3 position, Quat rotation, Object& parent);
    virtual void ScannedSingletonDestroyOnLoad(Object&) {}

    void* GetBean(const std::type_info& type, const Object* from) const override;
    std::vector<void*> GetBeans(const std::type_info& type, const Object* from) const override;
    std::vector<void*> FarBeans(const std::type_info& type, const IBean* closestMasterBean) const override;

private:
    void InitPrototypeConfigs();
    void InitSingletons();
    std::vector<Object*> ScanForSingletons(const std::vector<Object*>& objects);
    /// Empty when there is none.
    Neighbour FindBean(const std::type_info& type, const Object* from) const;
    std::vector<Neighbour> FindBeans(const std::type_info& type, const Object* from) const;
    const BeanTable& GetBeanLocalContext(const Object* ownBeanGameObject) const;
    const BeanTable& GlobalTable() const;
    void InjectFields(Described& object, const Object* from, std::string& missing) const;

    BeanTable singletonContext;
    std::vector<Component*> singletonBeans;
    Ref<const BaseBindoraContext> globalContext;
    PrototypePools prototypes{*this};
};

}  // namespace Vontra::Bindora::Core
