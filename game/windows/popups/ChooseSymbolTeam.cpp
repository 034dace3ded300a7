#include "game/windows/popups/ChooseSymbolTeam.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/graphics/Pictures.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

constexpr size_t PlayersInTeam = 2;
constexpr float TakenAlpha = 0.6f;

}  // namespace

void PlayerColorButton::OnCreated() {
  if (MainButton) Listen(MainButton->Clicked, [this] { OnPlayerColorButtonClicked(color, group); });
}

void PlayerColorButton::Setup(game::PlayerColor newColor, GroupColor newGroup, bool isFree) {
  color = newColor;
  group = newGroup;
  if (MainButton) MainButton->SetInteractable(isFree);
  const float alpha = isFree ? 1 : TakenAlpha;
  const Color32 shade = EnumsLogic::GetPlayerGroupColor32(color);
  if (Portrait) Portrait->SetColor(ColorExtender::FromBytes(shade.R, shade.G, shade.B, 255 * alpha));
  if (!Crest) return;
  Crest->SetAlpha(alpha);
  const std::string sign = fmt::format("ic_player_{}", static_cast<int>(color));
  if (GetScene().Service<engine::Pictures>().Has(sign)) Crest->SetPicture(sign);
}

void ChooseSymbolTeam::Setup(const TeamData& teamData) {
  if (Header) {
    Header->SetText(FillText(LanguageManager::GetLocalized("LKey_Team"), {std::to_string(teamData.TeamId + 1)}));
  }
  const bool hasRoom = teamData.UsedSlotIds.size() < PlayersInTeam;
  const auto colors = EnumsLogic::ToPlayerColors(teamData.GroupColor);
  const std::array buttons{PlayerColorButton1, PlayerColorButton2};
  for (size_t index = 0; index < buttons.size() && index < colors.size(); ++index) {
    const bool isTaken = std::ranges::find(teamData.UsedColors, colors[index]) != teamData.UsedColors.end();
    if (buttons[index]) buttons[index]->Setup(colors[index], teamData.GroupColor, hasRoom && !isTaken);
  }
}

}  // namespace game
