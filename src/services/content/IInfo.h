#pragma once

#include "core/Names.h"
#include "engine/data/Class.h"

namespace Vontra::Zan::Global::Content {

class IDatabaseManager;

/// A piece of content, named by its key: "Weapon/Pistol/Pistol1". Files below data/content say what it is; while the
/// game runs it never changes.
class IInfo : public Described {
public:
    const std::string& GetName() const { return name; }
    /// The name of a drawing; empty when there is none.
    virtual std::string GetIcon() const { return {}; }
    /// What is wrong with it beside all others, for the check of all data; empty when nothing is. Fields that can't be
    /// read and names that lead nowhere are told without it.
    virtual std::string Complaint(const IDatabaseManager& /*others*/) const { return {}; }

private:
    friend class ContentReader;
    std::string name;
};

}  // namespace Vontra::Zan::Global::Content

namespace Vontra {
using namespace Zan::Global::Content;
}
