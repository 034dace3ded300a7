#pragma once

#include "engine/interface/PictureView.h"
#include "engine/network/HttpClient.h"

namespace game {

/// Shows a picture of the web, from then on also without a network.
class DownloadImageFromURL : public engine::Component {
public:
  engine::Ref<engine::PictureView> Image;
  /// That of the promotions if it is not set.
  engine::HttpClient* Http = nullptr;

  engine::Event<void()> OnImageVisibleStateChanged;
  /// Also after a failure.
  engine::Event<void()> OnDownloadFinished;

  /// Asks for a picture once. Until it is here, and where it does not come, the picture of the same name is shown that
  /// comes with the game, if there is one.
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
