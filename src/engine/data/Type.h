#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/Reader.h"

namespace engine {

class Curve;
class DateTime;
class Description;
class EnumNames;
class Gradient;
class TimeSpan;
struct Bounds;
struct Color;
struct Quat;
struct Rect;
struct Vec2;
struct Vec3;

/// How values of one C++ type are read from data, written to saves and copied.
struct Type {
    void (*read)(const Value& from, void* to, Reader& reader);
    void (*write)(const void* from, Value& to);
    void (*copy)(const void* from, void* to);
};

/// Read and Write for one type; without a specialisation, T is a record that describes its fields. A type that only
/// data files hold needs no Write.
template <class T>
struct TypeIo;

template <class T>
const Type& TypeOf() {
    static constexpr Type ThisType{
        [](const Value& from, void* to, Reader& reader) { TypeIo<T>::Read(from, *static_cast<T*>(to), reader); },
        [](const void* from, Value& to) {
            const T& value = *static_cast<const T*>(from);
            if constexpr (requires { TypeIo<T>::Write(value, to); }) TypeIo<T>::Write(value, to);
        },
        [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); }};
    return ThisType;
}

#define DECLARE_TYPE_IO(T)                                          \
    template <>                                                     \
    struct TypeIo<T> {                                              \
        static void Read(const Value& from, T& to, Reader& reader); \
        static void Write(const T& from, Value& to);                \
    };
/// For a type that only data files hold.
#define DECLARE_TYPE_READ(T)                                        \
    template <>                                                     \
    struct TypeIo<T> {                                              \
        static void Read(const Value& from, T& to, Reader& reader); \
    };
DECLARE_TYPE_IO(bool)
DECLARE_TYPE_IO(int)
DECLARE_TYPE_IO(int64_t)
DECLARE_TYPE_IO(float)
DECLARE_TYPE_IO(double)
DECLARE_TYPE_IO(std::string)
DECLARE_TYPE_IO(DateTime)  // "2030-01-31", "2030-01-31 12:00", "2030-01-31T12:00:00Z"
DECLARE_TYPE_IO(TimeSpan)  // "12:30:00", "3.12:30:00" with days
DECLARE_TYPE_IO(Vec2)      // [x, y]
DECLARE_TYPE_IO(Vec3)      // [x, y, z]
DECLARE_TYPE_IO(Quat)      // [pitch, yaw, roll] in degrees
DECLARE_TYPE_IO(Color)     // "ff8800" or "ff880080"
DECLARE_TYPE_IO(Rect)      // [x, y, width, height]
DECLARE_TYPE_IO(Bounds)    // {center: [..], size: [..]}
DECLARE_TYPE_IO(Curve)     // 5, or [[time, value], ...], or [[time, value, slopeIn, slopeOut], ...]
DECLARE_TYPE_IO(Gradient)  // "ff8800", or [[time, "ff8800"], ...]

// The parts that are the same for all types stand in Type.cpp: it keeps them out of 300 object files.
int ReadEnum(const Value& from, int current, const EnumNames& names, Reader& reader);
void WriteEnum(int value, const EnumNames& names, Value& to);
void ReadRecord(const Value& from, void* to, const Description& description, Reader& reader);
void WriteRecord(const void* from, const Description& description, Value& to);
void ReadList(const Value& from, void* list, const Type& item, void* (*resize)(void* list, size_t size),
              size_t itemSize, Reader& reader);
void WriteList(const void* items, size_t size, const Type& item, size_t itemSize, Value& to);

template <class T>
const Description& DescriptionOf();

template <class T>
struct TypeIo {
    static void Read(const Value& from, T& to, Reader& reader) {
        if constexpr (std::is_enum_v<T>) {
            to = static_cast<T>(ReadEnum(from, static_cast<int>(to), NamesOf(T()), reader));
        } else {
            ReadRecord(from, &to, DescriptionOf<T>(), reader);
        }
    }
    static void Write(const T& from, Value& to) {
        if constexpr (std::is_enum_v<T>) {
            WriteEnum(static_cast<int>(from), NamesOf(T()), to);
        } else {
            WriteRecord(&from, DescriptionOf<T>(), to);
        }
    }
};

template <class T>
class Ref;
template <class T>
struct TypeIo<Ref<T>>;  // defined in engine/objects/ObjectReader.h

template <class T>
struct TypeIo<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>, "a list of flags has no addresses: use an enumeration or a record");
    static void Read(const Value& from, std::vector<T>& to, Reader& reader) {
        const auto resize = [](void* list, size_t size) -> void* {
            auto& items = *static_cast<std::vector<T>*>(list);
            items.clear();
            items.resize(size);
            return items.data();
        };
        ReadList(from, &to, TypeOf<T>(), resize, sizeof(T), reader);
    }
    static void Write(const std::vector<T>& from, Value& to) {
        WriteList(from.data(), from.size(), TypeOf<T>(), sizeof(T), to);
    }
};

}  // namespace engine
