/*
 * Gives tests a component whose callbacks all end up in one shared list, as "label callback" in
 * the order they came. The list and the hook are static, so they outlive a test and have to be
 * reset before the next one.
 */
#pragma once

#include "engine/objects/ObjectReader.h"

/// Writes down which of its callbacks were called, and may do something in them.
class Recorder final : public engine::Component {
    COMPONENT()
public:
    std::string FIELD(label);
    engine::Ref<Recorder> FIELD(partner);

    inline static std::vector<std::string> calls;
    inline static void (*onCall)(Recorder& self, const std::string& call) = nullptr;

    static std::string TakeCalls() {
        std::string all;
        for (const std::string& call : calls) all += (all.empty() ? "" : ", ") + call;
        calls.clear();
        return all;
    }

private:
    // The call is written down before the hook runs, so whatever the hook sets off stands after it
    // in the list.
    void Record(const char* callback) {
        calls.push_back(label + " " + callback);
        if (onCall) onCall(*this, calls.back());
    }
    void OnCreated() override { Record("created"); }
    void OnEnabled() override { Record("enabled"); }
    void OnStarted() override { Record("started"); }
    void OnStep() override { Record("step"); }
    void OnFrame() override { Record("frame"); }
    void OnDisabled() override { Record("disabled"); }
    void OnDestroyed() override { Record("destroyed"); }
};
