#pragma once

#include <string>
#include <string_view>

#include "core/Inject.h"
#include "core/Ref.h"
#include "messages/TextLink.h"

namespace korvadia {

class NavigationChain;
class NavigationSignal;
class OlympusTempleInfoOpenSignal;
class OlympusTemples;
class OpenExternalLinkFromDravenholtSignal;
class OpenExternalLinkSignal;
class ShowConquestDetailByPublicIdSignal;
class TextLinkFollowedSignal;
class ViewstateNavigator;
struct LinkHeaderVO;

// Follows the links in texts, and the links to players, towns and others in the heads of screens.
class HtmlTextLinkHelper : public TextLink {
public:
    // `navigationChain` belongs to the screen that shows the link: "Back" leads there. An unknown action does nothing.
    void performActionFrom(std::string_view actionString, const Ref<NavigationChain>& navigationChain);
    void open(const LinkHeaderVO& link, const Ref<NavigationChain>& navigationChain);

    void openTownOrTemple(int townId, const Ref<NavigationChain>& backNavigationChain = {});
    void openReportPopup(const std::string& publicId);
    void openConquestScreen(const std::string& publicId, const Ref<NavigationChain>& backNavigationChain);
    void openExternalLink(const std::string& linkUrl);
    static bool isWhiteListed(std::string_view linkUrl);

private:
    void perform(std::string_view action, std::string_view arguments, const Ref<NavigationChain>& navigationChain);
    void perform(const LinkHeaderVO& link);

    Inject<NavigationSignal> _navigate;
    Inject<OlympusTempleInfoOpenSignal> _openTemple;
    Inject<OlympusTemples> _temples;
    Inject<OpenExternalLinkFromDravenholtSignal> _openOwnLink;
    Inject<OpenExternalLinkSignal> _openForeignLink;
    Inject<ShowConquestDetailByPublicIdSignal> _showConquest;
    Inject<TextLinkFollowedSignal> _followed;
    Inject<ViewstateNavigator> _navigator;
};

}  // namespace korvadia
