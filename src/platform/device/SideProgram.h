#pragma once

#include <string>
#include <vector>

namespace korvadia {

// Another program that runs as long as this object lives, and is told to end with it.
class SideProgram {
public:
    SideProgram(const std::string& program, const std::vector<std::string>& arguments);
    ~SideProgram();
    SideProgram(const SideProgram&) = delete;

    // What it says, up to the end of this text. Throws when it ends before.
    std::string readUntil(const std::string& end);

private:
    int _process = -1;
    int _output = -1;
};

}  // namespace korvadia
