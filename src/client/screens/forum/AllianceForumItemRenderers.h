#pragma once

#include "models/forum/AllianceForumData.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class AssetLoadedImage;
class Label;
class LoadingCircle;

// Stands where a page is still to come.
class AllianceForumWait : public LayoutGroup {
public:
    AllianceForumWait();
    void set_isWaiting(bool isWaiting);  // or else it has failed, and waits for a tap

private:
    LoadingCircle* _circle;
    Label* _failure;
};

// An entry of the forum that leads on: a scroll that is open once it has been read, its title, and what more there is
// to say.
class AllianceForumBaseItemRenderer : public SingleSelectRow {
protected:
    explicit AllianceForumBaseItemRenderer(const char* titleIcon);

    void refreshData(const std::string& stateIcon, const std::string& title, bool hasTitleIcon);

    AssetLoadedImage *_stateIcon, *_titleIcon;
    Label *_title, *_description, *_extraInformation;
    DisplayObject* _arrow;
};

class AllianceForumOverviewItemRenderer : public Row<AllianceForumDetailData, AllianceForumBaseItemRenderer> {
public:
    AllianceForumOverviewItemRenderer() : Row("hiddenicon") {}

private:
    void show(const AllianceForumDetailData& forum) override;
};

class AllianceForumThreadRenderer : public Row<AllianceForumThreadDetailData, AllianceForumBaseItemRenderer> {
public:
    AllianceForumThreadRenderer();

    void showFailure();

private:
    void show(const AllianceForumThreadDetailData& thread) override;
    void onTap() override;

    AllianceForumWait* _wait;
};

}  // namespace korvadia
