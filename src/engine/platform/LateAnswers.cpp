#include "engine/platform/LateAnswers.h"

#include "engine/base/Log.h"
#include "engine/objects/Time.h"

namespace engine {

void LateAnswers::Add(float seconds, Action<void()> answer) {
    const double due = time.UnscaledNow() + seconds;
    auto place = answers.end();
    while (place != answers.begin() && (place - 1)->due > due) --place;
    answers.insert(place, {due, std::move(answer)});
}

void LateAnswers::Give() {
    // An answer may lead to another request, whose answer has to wait for the next frame.
    std::vector<Answer> due;
    while (!answers.empty() && answers.front().due <= time.UnscaledNow()) {
        due.push_back(std::move(answers.front()));
        answers.erase(answers.begin());
    }
    for (const Answer& answer : due) RunLogged("an answer was taken badly", [&] { answer.give(); });
}

}  // namespace engine
