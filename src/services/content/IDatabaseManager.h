#pragma once

#include "core/container/Bean.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Content {

/// The catalogue: every piece of content by its key.
class IDatabaseManager : public virtual IBean {
public:
    /// Throws when there is none of that name, or one of another kind.
    template <class T>
    const T& GetInfo(std::string_view infoName) const {
        const IInfo* const info = Find(infoName);
        if (!info) ThrowNoSuchInfo(infoName, typeid(T));
        if constexpr (std::is_base_of_v<IInfo, T>) {
            if (typeid(*info) == typeid(T)) return static_cast<const T&>(*info);
        }
        if (const T* const found = dynamic_cast<const T*>(info)) return *found;
        ThrowOtherKind(*info, typeid(T));
    }
    /// Null where GetInfo throws.
    template <class T>
    const T* FindInfo(std::string_view infoName) const {
        return dynamic_cast<const T*>(Find(infoName));
    }
    /// All that have a class or an interface, in the order of the catalogue. Not for every frame: keep what you get.
    template <class T>
    std::vector<const T*> GetAllInfoByType() const {
        std::vector<const T*> all;
        for (const IInfo* info : All()) {
            if (const T* const found = dynamic_cast<const T*>(info)) all.push_back(found);
        }
        return all;
    }

protected:
    /// Null when there is none.
    virtual const IInfo* Find(std::string_view infoName) const = 0;
    virtual const std::vector<const IInfo*>& All() const = 0;

private:
    [[noreturn]] static void ThrowNoSuchInfo(std::string_view infoName, const std::type_info& type);
    [[noreturn]] static void ThrowOtherKind(const IInfo& info, const std::type_info& type);
};

}  // namespace Vontra::Zan::Global::Content
