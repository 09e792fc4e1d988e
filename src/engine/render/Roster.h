#pragma once

#include <cstddef>
#include <vector>

namespace engine {

template <class T>
class Member;

/// A list that things are in from their making to their end.
template <class T>
class Roster {
public:
    Roster() = default;
    Roster(const Roster&) = delete;

    auto begin() const { return members.begin(); }
    auto end() const { return members.end(); }
    size_t Size() const { return members.size(); }

private:
    friend class Member<T>;
    std::vector<T*> members;
};

/// Base of what is in a Roster<T>.
template <class T>
class Member {
public:
    Member(const Member&) = delete;

protected:
    explicit Member(Roster<T>& roster) { Enter(roster); }
    ~Member() { Leave(); }
    void MoveTo(Roster<T>& other) {
        Leave();
        Enter(other);
    }

private:
    void Enter(Roster<T>& entered) {
        roster = &entered;
        index = roster->members.size();
        roster->members.push_back(static_cast<T*>(this));
    }
    void Leave() {
        T* const last = roster->members.back();
        static_cast<Member*>(last)->index = index;
        roster->members[index] = last;
        roster->members.pop_back();
    }

    Roster<T>* roster;
    size_t index;
};

}  // namespace engine
