#pragma once

#include "game/gameplay/controller/windows/IInformationsAboutCardsController.h"
#include "game/gameplay/scoring/information/PlayersInformation.h"

namespace game {

/// The window with the viewing player's own cards. Its title shows his sign.
class InformationsAboutCardsController : public IInformationsAboutCardsController {
public:
  engine::Ref<TextWithIcon_Core> Title;
  engine::Ref<PlayersInformation> Cards;

  void Open(bool animating) override;
  void Refresh() override;

protected:
  void OnEnabled() override;
};

void AddInformationsAboutCards(engine::Node& screen);

}  // namespace game
