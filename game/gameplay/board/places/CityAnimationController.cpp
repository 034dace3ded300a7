/*
 * Keeps one animated figure that play switches on before it starts a clip, and that the Completed
 * event switches off again between clips.
 */
#include "game/gameplay/board/places/CityAnimationController.h"

namespace game {

void CityAnimationController::OnCreated() {
  figure = GetNode().Add<engine::ClipView>();
  figure->SetFigure("City");
  figure->SetTakesHits(false);
  Listen(figure->Player()->Completed, [this](engine::ClipPlayer::Entry&) { figure->SwitchOn(false); });
  figure->SwitchOn(false);
}

void CityAnimationController::play(std::string_view clip) {
  figure->SwitchOn(true);
  figure->Player()->Play(0, clip);
}

}  // namespace game
