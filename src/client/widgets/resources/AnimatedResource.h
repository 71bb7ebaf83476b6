#pragma once

#include "widgets/resources/ResourceItem.h"

namespace korvadia {

// An amount of the header, which counts to its new value. A mark on its icon says that the island is rich or poor in
// it.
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
