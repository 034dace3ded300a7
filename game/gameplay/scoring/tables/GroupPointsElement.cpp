/*
 * Builds and fills one group of the scoring tables: a head with icon, name and multiplier, a text,
 * and the elements of the players or teams. The function build() creates the parts once, and
 * Setup() can then fill them again and again for other sources or a new order. Setup() ends by
 * folding the group, and clicks on the head switch between folded and unfolded from there.
 * Everything that folds goes through unfold(), so the arrow, the text and the numbers of the
 * players agree with isUnfolded.
 */
#include "game/gameplay/scoring/tables/GroupPointsElement.h"

#include <fmt/format.h>

#include <glm/gtc/quaternion.hpp>

#include "engine/interface/Button.h"
#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/LastRound.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"

namespace game {

using engine::Node;

namespace {

constexpr float GroupHeadHeight = 52;
constexpr float IconSize = 40;
constexpr float MultiplierSize = 30;
constexpr float ArrowSize = 26;
// The opacity of the source's colour behind the head and behind the players.
constexpr float HeadAlpha = 0.3f;
constexpr float ContentAlpha = 0.1f;

/// Turns the arrow up while the details are unfolded, and otherwise down.
glm::quat arrowRotation(bool isUnfolded) {
  // A positive angle turns counterclockwise around the z axis, so the arrow that points right
  // without rotation points up at 90 degrees and down at -90.
  return glm::angleAxis(glm::radians(isUnfolded ? 90.f : -90.f), glm::vec3(0, 0, 1));
}

std::string ownerText(const ReadableGame& model, ScoringType source, const PlayerScoringData& owner) {
  const auto color = model.GetSystem<PlayersSystem>().GetPlayerColor(owner.PlayerID);
  const auto label = fmt::format("{} {}", scoring::NameInText(model, owner.PlayerID),
                                 PictureInText(SpritesManager::GetPlayerIconFillSpriteName(color)));
  // If the game ended because of houses, this source has a text of its own, which also takes the
  // picture of a house in the player's colour.
  if (source == ScoringType::Tolvarine && owner.EndGameReason == EndGameReason::Houses) {
    return Translate("LKey_PlayerTriggeredEndGame_1", {label, GetHouseStrokePrefabName(color, IsTeamPlay(model))});
  }
  // The source must be one that FindPointSource() knows, because the result is dereferenced
  // without a check. OnlyIsForOnePlayer() sources come here.
  return Translate(FindPointSource(source)->Owner, {label});
}

void build(Node& node) {
  look::MakeColumn(node, 8, {0, 0, 0, 12});
  auto& element = node.Add<GroupPointsElement>();
  const auto addGlow = [](Node& parent, float alpha) -> engine::Graphic& {
    auto& glow = look::AddSurface(parent, "Glow", ColorExtender::ModifyAlpha(look::Ink, alpha));
    // The glow covers its parent without being a part of the layout: it takes no clicks from the
    // head, and the column or row reserves no space for it.
    glow.SetTakesHits(false);
    glow.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
    return glow;
  };
  element.ContentGlow = addGlow(node, ContentAlpha);

  Node& head = look::AddRow(node, "Head", 12, {14, 14, 0, 0});
  look::SetSize(head, -1, GroupHeadHeight);
  head.Add<engine::Graphic>();
  element.HeaderGlow = addGlow(head, HeadAlpha);
  element.Icon = look::AddSign(head, "Icon", "ic_laurel", IconSize);
  auto& name = look::AddTitle(head, "Name");
  name.Restyle([](engine::TextStyle& style) { style.Size = look::TextSize; });
  // The usual colour of titles is too pale on this background.
  name.SetColor(look::Ink);
  element.NameText = name;
  element.ScoringMultiplier = scoring::AddLaurelledNumber(head, "Multiplier", MultiplierSize);
  look::Stretch(look::AddBox(head, "Space").GetNode(), engine::Horizontal);
  element.Arrow = look::AddSign(head, "Arrow", "arrow", ArrowSize);
  auto& button = head.Add<engine::Button>();
  button.SetTransition(engine::Control::Transition::None);
  head.Add<PlaySoundOnClick>();
  look::MakeSelectable(button);
  element.Head = button;

  element.Description = look::AddText(node, "Description", "", look::SmallTextSize);
  Node& sides = look::AddLayer(node, "Sides");
  auto& lines = sides.Add<engine::FlowGroup>();
  // Six elements of width 196 with five gaps of 8 need 6 * 196 + 5 * 8 = 1216 units, which is less
  // than ScoringDetailsController::MostWidth.
  lines.SetSpacing({8, 10});
  lines.SetAlignment({0.5f, 1});
  element.Sides = sides;
}

}  // namespace

void GroupPointsElement::OnCreated() {
  // The flag is read at each click and not when the listener is added, so every click reverses the
  // present state.
  Listen(Head->Clicked, [this] { unfold(!isUnfolded); });
}

void GroupPointsElement::Setup(const ReadableGame& model, ScoringType source, const std::vector<ScoredSide>& sides) {
  GetNode().SetActive(!sides.empty());
  // The code below needs at least one side with at least one player, because it takes the first of
  // each. A hidden group keeps its old content until the next call that has sides.
  if (sides.empty()) return;
  const auto& first = sides.front().Players;
  showHead(model, source, first.front());

  const auto make = [&] { return &AddPlayerPointsElement(*Sides, first.size()); };
  const bool isInWords = IsForOnePlayer(source);
  // An element gets its number of players when it is made and can't change it later. If the list
  // goes from single players to teams of two, for example, the old elements have one player each
  // and must all be replaced.
  const bool hasOtherShape = !elements.empty() && elements.front()->Players.size() != first.size();
  if (isInWords || hasOtherShape) scoring::Resize(elements, 0, make);
  // Elements of the right shape are kept and only filled anew, so a new order of the players
  // doesn't build the list again.
  if (!isInWords) scoring::Resize(elements, sides.size(), make);
  // For a source in words there are no elements at this point, so the loop does nothing.
  for (size_t i = 0; i < elements.size(); ++i) elements[i]->Show(model, source, sides[i]);
  Head->SetInteractable(!isInWords);
  Arrow->GetNode().SetActive(!isInWords);
  Sides->SetActive(!isInWords);
  // This has to come last, because unfold() looks at the text of the description and at whether
  // Sides is switched on, and both are set above.
  unfold(false);
}

void GroupPointsElement::showHead(const ReadableGame& model, ScoringType source, const PlayerScoringData& first) {
  Icon->SetPicture(SpritesManager::GetIconForScoringTypeSmall(source, IsTeamPlay(model)));
  NameText->SetText(LocalizationHelper::GetLocalizedGroupScoringName(source));
  // The head has room for one number only, so it comes from the first player of the first side.
  const int32_t multiplier = MultiplierOf(source, first);
  // The parent of the number is hidden, so that the laurel disappears together with it when the
  // source has no multiplier.
  ScoringMultiplier.Number->GetNode().Parent()->SetActive(multiplier > 0);
  ScoringMultiplier.Show(multiplier, 1);
  const glm::vec4 color = scoring::ColorOfSource(source);
  // Replaces the ink colour from build(). The opacity has to be applied again, because the colour
  // of the source doesn't contain it.
  HeaderGlow->SetColor(ColorExtender::ModifyAlpha(color, HeadAlpha));
  ContentGlow->SetColor(ColorExtender::ModifyAlpha(color, ContentAlpha));
  Description->SetText(descriptionOf(model, source, first));
  if (IsForOnePlayer(source)) {
    // The text of the owner contains his player icon, which gets its colour here.
    Description->SetIconColor(0, TintOf(model, model.GetSystem<PlayersSystem>().GetPlayerColor(first.PlayerID)));
  }
}

/// The text below the head. Most sources have none.
std::string GroupPointsElement::descriptionOf(const ReadableGame& model, ScoringType source,
                                              const PlayerScoringData& first) const {
  if (IsForOnePlayer(source)) return ownerText(model, source, first);
  if (source == ScoringType::Summary) return Translate("LKey_TimerDesc");
  // The hint about salt depends on the houses of the viewing player, and not on those of the first
  // player in the list.
  const int32_t viewer = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
  return source == ScoringType::Minerva && HasHouseForSalt(model, viewer) ? Translate("LKey_Minerva_Salt") : "";
}

void GroupPointsElement::unfold(bool unfolded) {
  isUnfolded = unfolded;
  // The text below the head is visible while the details are unfolded, and always if there are no details.
  Description->GetNode().SetActive(!Description->Text().empty() && (unfolded || !Sides->IsSwitchedOn()));
  Arrow->GetTransform().SetLocalRotation(arrowRotation(unfolded));
  // Passes the state on to each element, including those that Setup() has just made.
  for (const auto& element : elements) element->Unfold(unfolded);
}

GroupPointsElement& AddGroupPointsElement(Node& groups) {
  return *groups.AddChild("Group", build).Find<GroupPointsElement>();
}

}  // namespace game
