#pragma once

#include "core/Timer.h"
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

// Every control in every state: the list of pages, or one of them. Its clocks run also outside a world.
class GalleryScreen : public LayoutGroup {
public:
    explicit GalleryScreen(Injector& injector);

    static std::vector<std::string> pageNames();
    void showPage(const std::string& name);
    bool scrollDown();  // by what is in view; false: it is at the end
    bool goBack();      // to the list; false: it is there

protected:
    void initialize() override;

private:
    GalleryPage& turnTo(const std::string& title);
    void showContents();
    void beat();

    Injector& _injector;
    DisplayObject* _bar;
    Label* _title;
    Button* _back;
    GalleryPage* _page = nullptr;
    Timer _clock{this, &GalleryScreen::beat};
};

}  // namespace korvadia
