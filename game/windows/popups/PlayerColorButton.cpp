#include "game/windows/popups/PlayerColorButton.h"

#include <fmt/format.h>

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/look/PlayerTint.h"

namespace game {

namespace {

constexpr float TakenPortraitAlpha = 0.6f;
constexpr float TakenCrestAlpha = 0.7f;

}  // namespace

void PlayerColorButton::OnCreated() {
  Listen(MainButton->Clicked, [this] { OnPlayerColorButtonClicked(color, group); });
}

void PlayerColorButton::Setup(game::PlayerColor newColor, GroupColor newGroup, bool isFree) {
  color = newColor;
  group = newGroup;
  MainButton->SetInteractable(isFree);
  const bool inTeam = group != GroupColor::Invalid;
  Portrait->SetPicture(fmt::format("portrait_{}{}", NameOf(color), inTeam ? "_team" : ""));
  Portrait->SetAlpha(isFree ? 1 : TakenPortraitAlpha);
  Crest->SetPicture(fmt::format("ic_player_{}", static_cast<int>(color)));
  Crest->SetColor(ColorExtender::ModifyAlpha(TintOf(color, inTeam), isFree ? 1 : TakenCrestAlpha));
}

}  // namespace game
