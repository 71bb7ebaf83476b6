#pragma once

#include <string>

namespace korvadia {

// A server's version: the first "major.minor.revision" in a text.
class Version {
public:
    Version(std::string text);

    // Two versions without numbers are only compared for equality. If only one has numbers, the answer is always true.
    bool isGreaterOrEqualThan(const Version& other) const;

    const std::string& toString() const { return _text; }
    unsigned get_major() const { return _major; }
    unsigned get_minor() const { return _minor; }
    unsigned get_revision() const { return _revision; }
    bool get_isNumber() const { return _major > 0 || _minor > 0 || _revision > 0; }

private:
    std::string _text;
    unsigned _major = 0;
    unsigned _minor = 0;
    unsigned _revision = 0;
};

}  // namespace korvadia
