#include "game/shell/promotions/DownloadImageFromURL.h"

#include <fmt/format.h>

#include <algorithm>
#include <boost/algorithm/string/predicate.hpp>

#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/media/StoredTextures.h"
#include "game/services/web/CrosspromotionManager_core.h"

namespace game {

namespace {

/// The beginning of the names of those pictures for promotions that come with the game.
constexpr std::string_view OwnPictures = "promo_";
constexpr std::string_view Endings[] = {".png", ".jpg", ".jpeg"};

bool isAddress(std::string_view url) {
  return boost::istarts_with(url, "https://") || boost::istarts_with(url, "http://");
}

std::string_view fileNameIn(std::string_view url) {
  return url.substr(url.rfind('/') + 1);
}

/// The file in which a picture is stored. Its name comes from the server and isn't trusted: nullopt if it contains
/// special characters, or doesn't end like the name of a picture.
std::optional<std::filesystem::path> storedFile(std::string_view url) {
  const auto name = fileNameIn(url);
  const bool isPlain = std::ranges::all_of(name, [](char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '.' || c == '_' ||
           c == '-';
  });
  const bool isPicture = std::ranges::any_of(Endings, [name](auto ending) { return boost::iends_with(name, ending); });
  return isPlain && isPicture ? SaveDataHandler_core::Instance().GetPathForDownload(url) : std::nullopt;
}

const engine::Picture* ownPicture(std::string_view url) {
  auto name = fileNameIn(url);
  if (name.size() >= 4 && name[name.size() - 4] == '.') name.remove_suffix(4);
  return name.starts_with(OwnPictures) ? SpritesManager_core::FindSprite(name) : nullptr;
}

}  // namespace

void DownloadImageFromURL::SetupURL(std::string_view url) {
  if (url == imageURL) return;
  imageURL = url;
  running.Stop();
  const auto file = isAddress(url) ? storedFile(url) : std::nullopt;
  if (!file || !show(SaveDataHandler_core::Instance().LoadStringFromFile(*file))) SetSprite(ownPicture(url));
  // The download goes on if the window is closed meanwhile.
  if (isAddress(url)) StartLastingRoutine(download(), running);
}

void DownloadImageFromURL::SetSprite(const engine::Picture* sprite) {
  const bool wasLoaded = IsAnyTextureLoaded();
  Image->SetPicture(sprite);
  Image->SetColor(sprite ? glm::vec4(1) : glm::vec4(0));
  if (IsAnyTextureLoaded() != wasLoaded) OnImageVisibleStateChanged();
}

engine::Routine DownloadImageFromURL::download() {
  if (!Http) Http = CrosspromotionManager_core::Instance().Http;
  auto answer = Http->Send({imageURL});
  auto wait = engine::Until([&answer] { return engine::IsDone(answer); });
  co_await wait;
  const auto response = answer.get();
  if (!response.Error.empty()) {
    DebugLogger_core::LogWarning(
        fmt::format("A picture could not be downloaded. URL: {}, error: {}", imageURL, response.Error));
  } else if (show(response.Body)) {
    // Stores the received bytes, which keep the transparency of the picture.
    try {
      if (const auto file = storedFile(imageURL))
        SaveDataHandler_core::Instance().SaveStringToFile(response.Body, *file);
    } catch (const std::system_error& error) {
      DebugLogger_core::LogError(error.what());
    }
  }
  OnDownloadFinished();
}

bool DownloadImageFromURL::show(std::string_view bytes) {
  auto texture = ReadTexture(bytes, imageURL);
  if (!texture) return false;
  SetSprite(&GetScene().Service<engine::Pictures>().Add(imageURL, std::move(*texture)));
  return true;
}

}  // namespace game
