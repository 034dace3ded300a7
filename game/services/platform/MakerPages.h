#pragma once

#include <string>

#include "game/services/web/WebServerSettings.h"

namespace game {

/// The maker's pages on the web.
enum class MakerPage { Home, Community, Account, Chat, Videos, PrivacyPolicy };

/// The URL of a page, with a query that tells the maker where the visitor comes from. Empty if this build has no such
/// page.
std::string AddressOf(MakerPage page, const WebServerSettings& settings = WebServerSettings::Load());

}  // namespace game
