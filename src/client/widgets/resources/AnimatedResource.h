#pragma once

#include "widgets/resources/ResourceItem.h"

namespace korvadia {

// An amount in the header, which counts up or down to its new value. A mark on the icon shows that the island is rich
// or poor in this resource.
class AnimatedResource : public ResourceItem {
public:
    static constexpr const char* ANIMATED_HEADER_STYLE = "ANIMATED_HEADER_STYLE";

    explicit AnimatedResource(const std::string& type);

    void instantUpdateAmountText(int amount);
    void updateAmountTextWithAnimation(int amount);

    enum class Marker { none, plus, minus };
    void set_marker(Marker marker) { change(_marker, marker, STATE); }
    Marker get_marker() const { return _marker; }

protected:
    void draw() override;

private:
    void showAmount(double amount) { set_text(std::to_string(std::lround(amount))); }

    int _goal = 0;
    Marker _marker = Marker::none;
    Container* _sign = add<Container>();
};

}  // namespace korvadia
