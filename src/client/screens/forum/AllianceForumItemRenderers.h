#pragma once

#include "models/forum/AllianceForumData.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class AssetLoadedImage;
class Label;
class LoadingCircle;

// Stands in place of an entry or a post whose page hasn't arrived yet.
class AllianceForumWait : public LayoutGroup {
public:
    AllianceForumWait();
    void set_isWaiting(bool isWaiting);  // false: loading has failed, and a tap tries again

private:
    LoadingCircle* _circle;
    Label* _failure;
};

// Base of the forum's rows: a scroll that is open if the entry has been read, the title, and further texts.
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
