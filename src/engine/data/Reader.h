#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Value;

/// Knows the names that texts may hold, by the kinds that their fields ask for: `FIELD(weaponName, "", "Weapon, Item")`.
class KnownNames {
public:
    virtual ~KnownNames() = default;
    /// What is wrong with the name, or nothing.
    virtual std::string Complaint(std::string_view kinds, const std::string& name) const = 0;
};

/// Reads values into fields and collects all mistakes of a file, so that they can be reported at once.
class Reader {
public:
    /// Unknown fields are mistakes in data files, but not in saved values: an older save stays readable.
    enum class UnknownFields { AreMistakes, AreSkipped };

    explicit Reader(std::string file, UnknownFields unknown = UnknownFields::AreMistakes);
    virtual ~Reader();

    void Mistake(const Value& at, const std::string& text);
    /// "expected a number, found a text"
    void WrongKind(const Value& at, const char* expected);
    const std::vector<std::string>& Mistakes() const { return mistakes; }
    /// Adds what another reader met in the same file.
    void TakeMistakes(const Reader& other);
    /// Throws a DataError with all mistakes, one a line.
    void ThrowMistakes() const;

    const KnownNames* names = nullptr;  ///< null: any name will do

    bool SkipsUnknownFields() const { return unknown == UnknownFields::AreSkipped; }
    const std::string& File() const { return file; }

    /// Names what is being read, for messages: an object, a component, a field.
    class Place {
    public:
        Place(Reader& reader, std::string_view name);
        ~Place();
        Place(const Place&) = delete;

    private:
        Reader& reader;
    };

private:
    const std::string file;
    const UnknownFields unknown;
    std::vector<std::string_view> places;
    std::vector<std::string> mistakes;
};

/// ", did you mean "searchRadius"?", or nothing when no name is near.
std::string DidYouMean(std::string_view name, const std::vector<std::string_view>& known);

}  // namespace engine
