#include "game/services/web/WebServerSettings.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/storage/Assets.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

WebServerSettings WebServerSettings::Load() {
  constexpr std::string_view asset = "configuration/WebServer.json";
  try {
    const auto json = nlohmann::json::parse(engine::ReadAsset(asset).value());
    const auto text = [&](const char* key) { return json.at(key).get<std::string>(); };
    return {.Address = text("address"),
            .HomePage = text("homePage"),
            .GameName = text("gameName"),
            .FeedbackSaveMethod = text("feedbackSaveMethod"),
            .LocalizationFile = text("localizationFile"),
            .FeedbackAddress = text("feedbackAddress"),
            .PromotionsAddress = text("promotionsAddress"),
            .RedirectPage = text("redirectPage"),
            .CommunityPage = text("communityPage"),
            .AccountPage = text("accountPage"),
            .ChatPage = text("chatPage"),
            .VideosPage = text("videosPage"),
            .PrivacyPolicyPage = text("privacyPolicyPage")};
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} does not say where the web server is: {}", asset, error.what()));
    return {};
  }
}

}  // namespace game
