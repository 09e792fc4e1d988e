#pragma once

#include "core/container/Bean.h"

namespace engine {
class Described;
}

namespace Vontra::Bindora::Core {

class PrototypePools;

/// A container: the beans of the game, or of one scene, by type.
///
/// Managers get their neighbours by Inject. This is for all others, and for beans that come later:
/// `SceneContext::Instance(GetWorld()).GetBean<IQuestManager>()`.
///
/// Searches start at a prototype and go on to its masters, or right at the context's own beans, and then to the global
/// ones.
class BindoraContext : public virtual IBean {
public:
    /// The first one. Throws a NoSuchBeanException when there is none.
    template <class T>
    T& GetBean(const IBean* contextBean = nullptr) const {
        return GetBean<T>(GetOwnGameObject(contextBean));
    }
    template <class T>
    T& GetBean(const engine::Object* ownBeanGameObject) const {
        return *static_cast<T*>(GetBean(typeid(T), ownBeanGameObject));
    }

    /// All of them, possibly none.
    template <class T>
    std::vector<T*> GetBeans(const IBean* contextBean = nullptr) const {
        return GetBeans<T>(GetOwnGameObject(contextBean));
    }
    template <class T>
    std::vector<T*> GetBeans(const engine::Object* ownBeanGameObject) const {
        return As<T>(GetBeans(typeid(T), ownBeanGameObject));
    }

    /// What the prototypes in use meet on their way up, each in turn, until they have met that master.
    template <class T>
    std::vector<T*> FarBeans(const IBean* closestMasterBean = nullptr) const {
        return As<T>(FarBeans(typeid(T), closestMasterBean));
    }
    /// The first of them, or null.
    template <class T>
    T* FarBean(const IBean* closestMasterBean = nullptr) const {
        const std::vector<T*> all = FarBeans<T>(closestMasterBean);
        return all.empty() ? nullptr : all.front();
    }

    /// Gives neighbours to something that is no bean itself, but has injected members.
    virtual void InjectFields(engine::Described& object) const = 0;

    /// The prototype that a bean is part of; null for none and for beans of the context itself.
    virtual engine::Object* GetOwnGameObject(const IBean* contextBean) const = 0;
    virtual PrototypePools& Prototypes() = 0;
    /// Whether missing beans are replaced by test doubles.
    virtual bool IsTest() const = 0;

protected:
    virtual void* GetBean(const std::type_info& type, const engine::Object* from) const = 0;
    virtual std::vector<void*> GetBeans(const std::type_info& type, const engine::Object* from) const = 0;
    virtual std::vector<void*> FarBeans(const std::type_info& type, const IBean* closestMasterBean) const = 0;

private:
    template <class T>
    static std::vector<T*> As(const std::vector<void*>& beans) {
        std::vector<T*> typed;
        for (void* bean : beans) typed.push_back(static_cast<T*>(bean));
        return typed;
    }
};

}  // namespace Vontra::Bindora::Core
