/*
 * Builds the addresses of the maker's web pages. Some lead through a redirect page that gets the
 * destination and the visitor's origin as a query; others are returned as the settings have them.
 */
#include "game/services/platform/MakerPages.h"

#include <fmt/format.h>

#include "engine/network/HttpClient.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

namespace {

std::string originOfVisitor() {
  const auto platform = PlatformVerifier::PlatformName();
  return fmt::format(
      "&utm_source={0}&utm_medium=app&utm_campaign={0}_in_game_tolvarine_crosspromobutton&utm_content=Tolvarine",
      platform);
}

constexpr std::string_view OriginOfGuest =
    "&utm_source=in_game&utm_medium=link&utm_campaign=link_w_grze&utm_content=Tolvarine";

}  // namespace

std::string AddressOf(MakerPage page, const WebServerSettings& settings) {
  const auto redirected = [&](const std::string& destination, std::string_view origin) {
    if (destination.empty() || settings.RedirectPage.empty()) return destination;
    // The destination is escaped so that its own "&" and "?" don't end the parameter. The origin
    // stays unescaped, because its "&" must separate further parameters of the redirect page.
    // Nothing is put between RedirectPage and the destination, so the setting must end where the
    // value begins.
    return fmt::format("{}{}{}", settings.RedirectPage, engine::EscapeForUrl(destination), origin);
  };
  switch (page) {
    case MakerPage::Home:
      return PlatformVerifier::GetDozezHomeURL(settings);
    case MakerPage::Community:
      return redirected(settings.CommunityPage, originOfVisitor());
    case MakerPage::Account:
      return redirected(settings.AccountPage, originOfVisitor());
    case MakerPage::Chat:
      return redirected(settings.ChatPage, OriginOfGuest);
    case MakerPage::Videos:
      return settings.VideosPage;
    case MakerPage::PrivacyPolicy:
      return settings.PrivacyPolicyPage;
  }
  // Reached only by a number outside the enum.
  return {};
}

}  // namespace game
