#include "game/services/web/CrosspromotionManager_core.h"

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

namespace {

struct OtherGame {
  const char* Title;
  const char* Banner;
  const char* Icon;
};

constexpr OtherGame OtherGames[] = {
    {"Vintners of Orvel", "promo_vintners", "promo_vintners_icon"},
    {"The Ninth Anvil", "promo_anvil", "promo_anvil_icon"},
    {"Oars Against the Tide", "promo_oars", "promo_oars_icon"},
    {"A Quill for the Queen", "promo_quill", "promo_quill_icon"},
};

std::filesystem::path promotionsFile() {
  return SaveDataHandler_core::Instance().GetPathForFile("promotionInfoList.json");
}

}  // namespace

void CrosspromotionManager_core::OnCreated() {
  if (Address.empty()) Address = WebServerSettings::Load().PromotionsAddress;
}

void CrosspromotionManager_core::OnStarted() {
  if (!Address.empty()) SendRequestToServer(true);
}

PromotionInfoList CrosspromotionManager_core::GetCurrentPromotionInfo(bool forceGetFromDefaultData) {
  const auto downloaded =
      forceGetFromDefaultData ? "" : SaveDataHandler_core::Instance().LoadStringFromFile(promotionsFile());
  if (!downloaded.empty()) {
    try {
      auto list = PromotionInfoList::FromJson(downloaded);
      dataSource = CrossPromotionDataSource::REMOTE;
      return list;
    } catch (const std::exception& error) {
      DebugLogger_core::LogError(std::string("The downloaded promotions cannot be read: ") + error.what());
    }
  }
  dataSource = CrossPromotionDataSource::LOCAL;
  return GetDefaultPromotionInfo();
}

PromotionInfoList CrosspromotionManager_core::GetDefaultPromotionInfo() {
  const auto page = PlatformVerifier::GetDozezHomeURL(WebServerSettings::Load());
  PromotionInfoList list;
  for (const auto& [title, banner, icon] : OtherGames) {
    list.PromotionsList.push_back(
        {.GameTitle = title, .MainImageURL = banner, .IconURL = icon, .PromoURL = page, .IsStoreURL = true});
  }
  return list;
}

engine::Routine CrosspromotionManager_core::WWWRequest() {
  const auto language = LanguageManager::GetEnglishLanguageName(GlobalPrefs_core::Instance().Language());
  return fetch({.From = {Address + "/assets/Common/Crosspromo/promo.php",
                         {{"platform", std::to_string(static_cast<int>(PlatformVerifier::CurrentPlatformType()))},
                          {"language", std::string(language)},
                          {"game", WebServerSettings::Load().GameName},
                          {"bannerType", "Portrait"}}},
                .To = promotionsFile(),
                .Failure = "WWW Promo JSON Download Error: ",
                .Check = PromotionInfoList::FromJson,
                .OnKept = [this] { OnCrosspromotionInfoDownloaded(GetCurrentPromotionInfo()); }});
}

void CrosspromotionManager_core::OnConnectionNotAllowed(OnlineFeaturePermissionState) {
  DebugLogger_core::LogWarning(
      "Cross-promotion: the server was not asked, since there is no connection or the platform forbids it.");
}

}  // namespace game
