#pragma once

#include "controls/LayoutGroup.h"
#include "ui/navigation/TabData.h"

namespace korvadia {

// The tabs of a tab screen, across or down. At first the first tab is selected; another selection raises CHANGE.
class KorvaTabBar : public LayoutGroup {
public:
    static constexpr EventId<> TRIGGERED_INACTIVE{"TRIGGERED_INACTIVE"};  // bubbles: a disabled tab was tapped

    explicit KorvaTabBar(bool isHorizontal);

    void addTab(Ref<TabData> data);
    void removeTab(int index);
    const Ref<TabData>& get_selectedItem() const { return _selected; }
    void set_selectedItem(Ref<TabData> data);
    DisplayObject* get_selectedTab() const;

    // The width that horizontal tabs share. They take more if their labels need it.
    void set_room(double width) { change(_room, width, SIZE); }

protected:
    void draw() override;

private:
    class Tab;
    Tab& tabAt(int index) const;
    void onTapped(const Ref<TabData>& data);
    void shareRoom();

    const bool _isHorizontal;
    double _room = 0;
    Ref<TabData> _selected;
};

}  // namespace korvadia
