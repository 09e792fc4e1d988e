/*
 * Damages texts for tests that feed broken files to a reader; the same text and the same state of
 * the Random give the same damage.
 */
#pragma once

#include <fstream>
#include <string>

#include "engine/math/Random.h"

/// A text as a broken disk or a careless hand may leave it.
inline std::string Mangled(std::string text, engine::Random& random) {
    // Range leaves out its upper end, so this makes one to four changes, fewer if nothing is left
    // to index.
    for (int changes = random.Range(1, 5); changes > 0 && !text.empty(); --changes) {
        const size_t at = random.Range(0, static_cast<int>(text.size()));
        const size_t length = random.Range(0, 30);
        switch (random.Range(0, 5)) {
            case 0: text.resize(at); break;
            case 1: text[at] = static_cast<char>(random.Range(0, 256)); break;
            case 2: text.erase(at, length); break;
            case 3: text.insert(at, text.substr(random.Range(0, static_cast<int>(text.size())), length)); break;
            // Sixteen characters, indices 0 to 15; the closing zero is never picked.
            case 4: text[at] = "{}[]:,\"'0-.eE/*n"[random.Range(0, 16)]; break;
        }
    }
    return text;
}

inline std::string ReadText(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string((std::istreambuf_iterator<char>(file)), {});
}
