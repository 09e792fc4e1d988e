#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

/// A folder that is there for one test.
class TestFolder {
public:
    TestFolder() {
        std::string made = (std::filesystem::temp_directory_path() / "zan-test-XXXXXX").string();
        path = mkdtemp(made.data());
    }
    ~TestFolder() { std::filesystem::remove_all(path); }
    TestFolder(const TestFolder&) = delete;

    std::string operator/(const std::string& name) const { return path + "/" + name; }
    std::string Read(const std::string& name) const {
        std::ifstream file(*this / name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    void Write(const std::string& name, const std::string& text) const {
        std::ofstream(*this / name, std::ios::binary) << text;
    }
    int CountFiles() const { return static_cast<int>(std::distance(std::filesystem::directory_iterator(path), {})); }

    std::string path;
};
