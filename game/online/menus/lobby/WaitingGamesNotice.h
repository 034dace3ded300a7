#pragma once

#include "engine/interface/Label.h"

namespace game {

/// A notice in the main menu: it is the user's turn in an online game, or a game has ended. To find this out, signs in
/// users who have chosen to stay signed in.
class WaitingGamesNotice : public engine::Component {
public:
  engine::Ref<engine::Label> Sign;

protected:
  void OnEnabled() override;

private:
  /// Shows the notice, or hides it if the text is empty.
  void show(const std::string& text, const glm::vec4& color);
  void showMostPressing();
  engine::Routine signIn();
  engine::Routine watch();
};

}  // namespace game
