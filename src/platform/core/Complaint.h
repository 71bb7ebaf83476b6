#pragma once

#include <string>
#include <string_view>

namespace korvadia {

class EventSource;

// Hears of the mistakes that the program survives. Tests and tools have one; the player's program has none.
class Critic {
public:
    static inline Critic* current = nullptr;

    virtual void complain(const std::string& complaint) = 0;
    // The theme is about to give a control its look. A token that the theme has not read by the time the control has
    // entered the display tree is unknown.
    virtual void styleIsDue(EventSource& view, std::string_view tokens) = 0;
    virtual void styleWasRead(std::string_view tokens) = 0;
    virtual void textIsOurs(std::string_view text) = 0;
    virtual void textWasCropped(std::string_view whole, std::string_view left) = 0;

protected:
    ~Critic() = default;
};

//     complain("Unknown sound: ", name);
template <class... Words>
void complain(const Words&... words) {
    if (!Critic::current) return;
    std::string complaint;
    ((complaint += words), ...);
    Critic::current->complain(complaint);
}

}  // namespace korvadia
