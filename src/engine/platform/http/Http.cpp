/*
 * Finds a response header regardless of case; equal sizes are required so that a mere prefix
 * doesn't match, and the search goes on so that the last one wins.
 */
#include "engine/platform/http/Http.h"

#include <strings.h>

namespace engine {

const std::string* HttpResponse::Header(std::string_view name) const {
    const std::string* found = nullptr;
    for (const HttpHeader& header : headers) {
        if (header.name.size() == name.size() && strncasecmp(header.name.data(), name.data(), name.size()) == 0) {
            found = &header.value;
        }
    }
    return found;
}

}  // namespace engine
