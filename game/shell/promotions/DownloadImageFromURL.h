#pragma once

#include "engine/interface/PictureView.h"
#include "engine/network/HttpClient.h"

namespace game {

/// Shows a picture from the web, and stores it so that it can be shown later without a network.
class DownloadImageFromURL : public engine::Component {
public:
  engine::Ref<engine::PictureView> Image;
  /// The HTTP client for the downloads. If it isn't set, that of CrosspromotionManager_core is used.
  engine::HttpClient* Http = nullptr;

  engine::Event<void()> OnImageVisibleStateChanged;
  /// Raised at the end of each download, also if it failed.
  engine::Event<void()> OnDownloadFinished;

  /// Downloads a picture and shows it. Does nothing if this URL was set already. Until the download ends, and if it
  /// fails, shows the picture that was stored earlier, or else the picture of the same name that comes with the game.
  void SetupURL(std::string_view url);
  void SetSprite(const engine::Picture* sprite);
  bool IsAnyTextureLoaded() const { return Image->GetPicture() != nullptr; }

private:
  engine::Routine download();
  bool show(std::string_view bytes);

  std::string imageURL;
  engine::RoutineHandle running;
};

}  // namespace game
