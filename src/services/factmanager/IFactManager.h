#pragma once

#include "core/container/Bean.h"
#include "services/factmanager/Fact.h"

namespace Vontra::Zan::Common::FactManager {

/// Tells facts to all who count them: `factManager->SendEvent(QuestFinished{"GhettoLine/MainQuest", true});`.
class IFactManager : public virtual IBean {
public:
    /// Everyone has heard it when this returns: first those of the mission, then the global ones. A fact that one of
    /// them sends meanwhile reaches all before the next one hears this one. A failure ends it and reaches the sender.
    virtual void SendEvent(const Fact& fact) = 0;
};

/// A manager who hears all facts, and picks the kinds that it counts:
/// `if (const auto* quest = std::get_if<QuestFinished>(&fact)) ...`.
class IFactReceiver : public virtual IBean {
public:
    virtual void ReceiveEvent(const Fact& fact) = 0;
};

}  // namespace Vontra::Zan::Common::FactManager
