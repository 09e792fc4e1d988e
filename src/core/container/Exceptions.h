#pragma once

#include <stdexcept>

namespace Vontra::Bindora::Core {

/// A container can't do what it is asked to.
class BindoraException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// The game mustn't go on, and the player can do something about it: the text is for him.
class PlayersMatter : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Nobody provides that type.
class NoSuchBeanException : public BindoraException {
public:
    using BindoraException::BindoraException;
};

/// There is no global context yet.
class NotInitializedException : public BindoraException {
public:
    using BindoraException::BindoraException;
};

}  // namespace Vontra::Bindora::Core
