#include "game/gameplay/scoring/ScoringParts.h"

#include <algorithm>

#include "engine/interface/LayoutElement.h"
#include "game/catalogue/GodColors.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"

namespace game::scoring {

namespace {

constexpr glm::vec4 Metals[PlacesWithLaurels] = {
    ColorExtender::FromBytes(255, 203, 74),
    ColorExtender::FromBytes(155, 155, 155),
    ColorExtender::FromBytes(153, 80, 40),
};
constexpr glm::vec4 Green = ColorExtender::FromBytes(139, 168, 72);

std::string nameOf(const ReadableGame& model, int32_t playerId) {
  return model.GetComponentData<Name>(model.GetPlayerEntityWithID(playerId)).Value.String();
}

}  // namespace

glm::vec4 ColorOfPlace(int32_t place) {
  return place >= 1 && place <= PlacesWithLaurels ? Metals[place - 1] : Green;
}

glm::vec4 ColorOfSource(ScoringType source) {
  const auto* colors = GodColors::Find(source);
  return colors ? colors->InScores : look::Ink;
}

void LaurelledNumber::Show(int32_t number, int32_t place) const {
  Number->SetText(std::to_string(number));
  for (const auto& half : {Left, Right}) {
    half->SetColor(ColorOfPlace(place));
    half->SetAlpha(place >= 1 && place <= PlacesWithLaurels ? 1 : 0);
  }
}

LaurelledNumber AddLaurelledNumber(engine::Node& parent, std::string name, float size) {
  engine::Node& row = look::AddRow(parent, std::move(name));
  row.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  look::SetSize(row, -1, size);
  LaurelledNumber laurelled;
  laurelled.Left = look::AddSign(row, "Left", "ic_laurel_2", size);
  auto& number = look::AddText(row, "Number", "", size * 0.75f);
  number.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.Wraps = false;
  });
  laurelled.Number = number;
  laurelled.Right = look::AddSign(row, "Right", "ic_laurel_2", size);
  laurelled.Right->GetTransform().SetLocalScale({-1, 1, 1});
  return laurelled;
}

std::string NameInText(const ReadableGame& model, int32_t playerId) {
  return WithoutTags(nameOf(model, playerId));
}

std::string NamesInText(const ReadableGame& model, const ScoredSide& side) {
  std::string names;
  for (const auto& player : side.Players) names += (names.empty() ? "" : " & ") + NameInText(model, player.PlayerID);
  return names;
}

std::string DescribeVictory(const ReadableGame& model, const ScoredSide& winner) {
  return Translate("LKey_VictoryOf", {NamesInText(model, winner)});
}

void ShowPlayer(const PlayerNameView& view, const ReadableGame& model, int32_t playerId) {
  const auto color = model.GetSystem<PlayersSystem>().GetPlayerColor(playerId);
  view.ShowName(nameOf(model, playerId), color, TintOf(model, color));
}

std::string DescribeTie(const ReadableGame& model, const ScoredSide& winner) {
  if (IsTeamPlay(model)) return Translate("LKey_Scoring_TieOfTeams");
  const int32_t player = winner.Players.front().PlayerID;
  const bool hasTitle = model.GetPlayerIdWithPreafectusMagnusTag() == player;
  return Translate(hasTitle ? "LKey_Scoring_TieByTitle" : "LKey_Scoring_TieByOrder", {NameInText(model, player)});
}

void ShowTie(TextWithIcon_Core& note, const ReadableGame& model, const std::vector<ScoredSide>& ranking) {
  const auto winner = std::ranges::adjacent_find(ranking, {}, &ScoredSide::Points);
  note.GetNode().SetActive(winner != ranking.end());
  if (winner != ranking.end()) note.SetText(DescribeTie(model, *winner));
}

}  // namespace game::scoring
