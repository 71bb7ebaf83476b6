/*
 * Turns one content record into a column of titles, scene and button. `set_data` drops the old
 * children and builds the new ones in that order, top to bottom. `draw` then applies the button's
 * padding and enabled state, so both may change without a rebuild.
 */
#include "widgets/tabs/TabFrameElement.h"

namespace korvadia {

void TabFrameElement::set_data(Ref<TabFrameContent> content) {
    // Compares by reference: passing the same record again keeps the children, even if its fields
    // have changed since.
    if (std::exchange(_content, content) == content) return;
    removeChildren(true);
    // The old button went with the children; null makes `draw` skip it when there is no new
    // content.
    _button = nullptr;
    if (!_content) return;
    addTitles();
    addContent();
    addButton();
}

void TabFrameElement::addTitles() {
    auto* titles = add<LayoutGroup>(row(scaled(4)));
    for (bool isLeft = true; auto& text : _content->tabTitles) {
        auto* title = titles->add<KorvaButton>(text, "TAB_BUTTON_HORIZONTAL TEXT_COLOR_YELLOW");
        title->resize(scaled(KorvaButton::MEDIUM_WIDTH), scaled(64));
        // The first title stands for the left tab. On the right tab, the first gives true == false
        // and becomes the trigger, the second false == false and is selected.
        if (std::exchange(isLeft, false) == _content->isLeftTab)
            title->set_isSelected(true);
        else
            title->set_customTriggered(TAB_TRIGGERED);
    }
}

void TabFrameElement::addContent() {
    auto* scene = add<LayoutGroup>(make<AnchorLayout>());
    scene->add<AssetLoadedImage>(_content->backgroundTextureId)->anchor().center();
    const auto view = _content->viewableContentClass();
    if (!view) return;
    if (!_content->contentData.isNone()) view->setProperty("data", _content->contentData);
    scene->add(view)->anchor().center();
}

void TabFrameElement::addButton() {
    _button = add<KorvaButton>(_content->buttonLabel,
                               KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON + std::string(" ICON_POSITION_RIGHT"));
    _button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    _button->set_customTriggered(TAB_BUTTON, _content->contentData);
    if (_content->buttonIconTextureId.empty()) return;
    const auto icon = make<AssetLoadedImage>(_content->buttonIconTextureId);
    icon->resize(scaled(44), scaled(44));
    _button->set_icon(icon);
}

void TabFrameElement::draw() {
    if (_button) {
        const Insets sides = _button->get_padding();
        _button->set_padding({_content->buttonPaddingTop, sides.right, _content->buttonPaddingBottom, sides.left});
        _button->set_isEnabled(_isButtonEnabled);
    }
    LayoutGroup::draw();
}

}  // namespace korvadia
