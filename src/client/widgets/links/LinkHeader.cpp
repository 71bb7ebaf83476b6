/*
 * Turns records into rows and stacks them beside the picture. New records or a new set-up function
 * invalidate DATA, and the next draw() then rebuilds all rows; changes to the picture only cause a
 * new layout with the rows that exist.
 */
#include "widgets/links/LinkHeader.h"

namespace korvadia {

LinkHeader::LinkHeader(std::string linkItemStyle) : _linkItemStyle(std::move(linkItemStyle)) {
    set_imageTextureScale(1);
}

void LinkHeader::set_linkHeaderVOList(Records records) {
    _records = std::move(records);
    invalidate(DATA);
}

void LinkHeader::set_linkItemProperties(std::function<void(LinkItem&)> setUp) {
    _setUpRow = std::move(setUp);
    invalidate(DATA);
}

void LinkHeader::set_imageTextureId(std::string id) {
    _image->set_imageTextureId(std::move(id));
    invalidate(STYLES);
}

void LinkHeader::set_imageTextureScale(double scale) {
    _image->set_imageScale(scale * KorvaDeviceCapabilities::upscaling);
    invalidate(STYLES);
}

void LinkHeader::buildRows() {
    // The list is emptied before the old items go, so no pointer to a removed item stays in it.
    for (auto& row : std::exchange(_rows, {})) row.item->removeFromParent(true);
    for (auto& record : _records) {
        if (!record) continue;
        auto* item = add<LinkItem>(_linkItemStyle);
        item->set_data(record);
        item->set_iconTextureId(record->iconTextureId);
        item->set_descText(record->descText);
        item->set_valueText(record->valueText);
        item->set_isEnabled(record->isEnabled);
        item->set_hasLine(record->hasLine);
        // Runs after the record's values are set, so it can override them.
        if (_setUpRow) _setUpRow(*item);
        _rows.push_back({item, record->horizontalPadding});
    }
}

void LinkHeader::draw() {
    if (isInvalid(DATA)) buildRows();
    const bool hasImage = !_image->get_imageTextureId().empty();
    _image->set_visible(hasImage);
    _image->validate();
    _image->place(_paddings.left, _paddings.top);

    const double left = hasImage ? _image->get_rightEdgePosition() + _firstGap : _paddings.left;
    double y = _paddings.top;
    for (auto& [item, indent] : _rows) {
        // With a width of 600, left at 100, a right padding of 10 and an indent of 20, the row
        // gets 470 and starts at 120.
        item->set_width(std::trunc(get_width() - left - _paddings.right) - indent);
        item->validate();
        item->place(left + indent, y);
        y = item->get_bottomEdgePosition();
    }
    takeSize(get_width(), std::max<double>(y, hasImage ? _image->get_bottomEdgePosition() : 0) + _paddings.bottom);
}

}  // namespace korvadia
