#pragma once

#include "engine/interface/Label.h"

namespace game {

/// Says in the main menu that a game over days waits for the user, how long it still does if that is little, or that it
/// has ended without him. Whoever stays signed in is signed in for that.
class WaitingGamesNotice : public engine::Component {
public:
  engine::Ref<engine::Label> Sign;

protected:
  void OnEnabled() override;

private:
  /// Nothing is seen without a text.
  void show(const std::string& text, const glm::vec4& color);
  void showMostPressing();
  engine::Routine signIn();
  engine::Routine watch();
};

}  // namespace game
