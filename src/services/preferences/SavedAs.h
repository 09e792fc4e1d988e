#pragma once

/// `SAVED_AS(ActorTrack, "Tracking.ActorTrack")`, beside a record or an enumeration that is saved: its name in saves, which
/// stays when the class is renamed or moved.
#define SAVED_AS(T, name) \
    constexpr const char* SavedNameOf(const T*) { return name; }
