#pragma once

#include "controls/LayoutGroup.h"
#include "server/time/HeartbeatSignal.h"
#include "stage/Color.h"

namespace korvadia {

class Label;
class ProgressBarWithDualBar;
class TextRenderer;

// One resource beside its maximum, with the amount that is still under way.
class ResourceBar : public LayoutGroup {
public:
    ResourceBar(std::string resourceType, const char* icon, std::string caption, const char* barStyle, Color color);

    const std::string& get_resourceType() const { return _resourceType; }
    int get_currentAmount() const { return _currentAmount; }
    void set_currentAmount(int amount) { change(_currentAmount, amount); }
    int get_maximumAmount() const { return _maximumAmount; }
    void set_maximumAmount(int amount) { change(_maximumAmount, amount); }
    int get_offset() const { return _offset; }
    void set_offset(int amount) { change(_offset, amount); }
    int get_yTotal() const { return static_cast<int>(get_height()); }

protected:
    void draw() override;
    virtual void refreshData();
    void colorAmount(Color color);

    LayoutGroup* _lines;
    ProgressBarWithDualBar* _bar;

private:
    std::string _resourceType;
    int _currentAmount = 0, _maximumAmount = 0, _offset = 0;
    TextRenderer *_amountLabel, *_offsetLabel, *_maximumLabel;
};

// One resource of the warehouse: how much is safe from looters, and when the warehouse is full.
class StorageResourceBar : public ResourceBar, public IHeartbeatClient {
public:
    StorageResourceBar(std::string resourceType, const char* icon, std::string caption, const char* barStyle,
                       Color color);

    int get_safeValue() const { return _safeValue; }
    void set_safeValue(int amount) { change(_safeValue, amount); }
    int get_timestamp() const { return _timestamp; }
    void set_timestamp(int fullAt) { change(_timestamp, fullAt); }
    int get_countdown() const { return _countdown; }  // seconds until the warehouse is full; counts down by itself
    void set_countdown(int seconds);

    void onHeartbeat(double serverTimeMs) override;

protected:
    void draw() override;
    void refreshData() override;

private:
    int _safeValue = 0, _timestamp = 0, _countdown = 0;
    double _countdownEndMs = 0;
    DisplayObject* _safeMark;
    LayoutGroup* _times;
    Label *_countdownLabel, *_momentLabel;
};

}  // namespace korvadia
