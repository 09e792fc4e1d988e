#include "ui/hud/InGameMessages.h"

#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Hud {

void InGameMessages::OnFrame() {
    if (!messageQueue.empty() && GetTime().Now() > lastMessageShowedTime + startedShowTime) ShowNext();
    for (const Ref<InGameMessage>& each : inGameMessages) {
        if (each) each->UpdateProcess(GetTime().Delta());
    }
    const bool tooMany = inGameMessages.size() > static_cast<size_t>(maxMessageCount);
    if (inGameMessages.empty() ||
        (!tooMany && inGameMessages[0] && inGameMessages[0]->CurrentLifeTime() < messageLifeTime)) {
        return;
    }
    poolManager->ReturnToPool(inGameMessages[0].Get());
    inGameMessages.erase(inGameMessages.begin());
}

void InGameMessages::ShowNext() {
    InGameMessage* const message = poolManager->GetFromPool<InGameMessage>(line, Owner());
    message->Setup(messageQueue.front().text, messageQueue.front().color, messageQueue.front().icon);
    inGameMessages.push_back(message);
    messageQueue.pop_front();
    lastMessageShowedTime = GetTime().Now();
}

}  // namespace Vontra::Zan::Mission::Hud
