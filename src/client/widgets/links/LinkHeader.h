#pragma once

#include <functional>

#include "ui/captions/ImageWithBorder.h"
#include "widgets/links/LinkItem.h"

namespace korvadia {

// Shows whom a report or a command is about: a picture, and beside it a `LinkItem` for each record. The owner sets the
// width, and hears TRIGGERED with the record of the tapped row.
class LinkHeader : public PaddedControl {
public:
    using Records = std::vector<Ref<LinkHeaderVO>>;

    // The types of the links in the details of a command.
    static constexpr const char* NONE = "";
    static constexpr const char* ON_ATT_CITY_LINK_ITEM_TRIGGERED = "ON_ATT_CITY_LINK_ITEM_TRIGGERED";
    static constexpr const char* ON_ATT_PLAYER_LINK_ITEM_TRIGGERED = "ON_ATT_PLAYER_LINK_ITEM_TRIGGERED";
    static constexpr const char* ON_DEF_CITY_LINK_ITEM_TRIGGERED = "ON_OTHER_CITY_LINK_ITEM_TRIGGERED";
    static constexpr const char* ON_DEF_PLAYER_LINK_ITEM_TRIGGERED = "ON_OTHER_PLAYER_LINK_ITEM_TRIGGERED";

    explicit LinkHeader(std::string linkItemStyle = LinkItem::DARK_STYLE);

    const Records& get_linkHeaderVOList() const { return _records; }
    void set_linkHeaderVOList(Records records);
    // `setUp` is called for every row, after the row has got its record.
    void set_linkItemProperties(std::function<void(LinkItem&)> setUp);

    void set_imageTextureId(std::string id);  // empty: no picture
    void set_imageBorderTextureId(std::string id) { _image->set_borderTextureId(std::move(id)); }
    void set_imageTextureScale(double scale);
    void set_firstGap(int gap) { change(_firstGap, gap, STYLES); }  // behind the picture

protected:
    void draw() override;

private:
    struct Line {
        LinkItem* item;
        double indent;
    };
    void buildRows();

    std::string _linkItemStyle;
    Records _records;
    std::function<void(LinkItem&)> _setUpRow;
    int _firstGap = 0;

    ImageWithBorder* _image = add<ImageWithBorder>();
    std::vector<Line> _rows;
};

}  // namespace korvadia
