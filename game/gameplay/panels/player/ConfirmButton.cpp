#include "game/gameplay/panels/player/ConfirmButton.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <span>

#include "engine/motion/Motion.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

using enum ConfirmButtonType;

/// Which of the two layers of an icon has the player's colour.
enum class Colored { None, Top, Bottom };
enum class Tooltip { None, OfTheState, Confirm, Wait };

struct Look {
  ConfirmButtonType Type;
  std::string_view Main{};
  std::string_view MainBottom{};
  std::string_view Side{};
  std::string_view SideBottom{};
  Colored Layer = Colored::None;
  Tooltip Text = Tooltip::OfTheState;
};

constexpr double WaitingTurnTime = 2;
constexpr glm::vec4 UnavailableCheck{0.5f, 0.5f, 0.5f, 1};
constexpr std::string_view Check = "ic_action_confirm";

constexpr Look Looks[] = {
    {Confirm, Check, {}, {}, {}, Colored::None, Tooltip::Confirm},
    {EndTurn, "ic_action_endturn"},
    {StartBuild, "ic_action_startbuilding_top", "ic_action_startbuilding_bottom", {}, {}, Colored::Top},
    {Build, Check, {}, "ic_action_build_top", "ic_action_build_bottom", Colored::Top, Tooltip::Confirm},
    {StartMovement, "ic_action_startmovement"},
    {Move, Check, {}, "ic_action_move", {}, Colored::None, Tooltip::Confirm},
    {SelectProvince, "ic_action_selectprovince"},
    {GainGoods, Check, {}, "ic_action_gaingoods", {}, Colored::None, Tooltip::Confirm},
    {SellGoods, Check, {}, "ic_action_sell", {}, Colored::None, Tooltip::Confirm},
    {GainCoins, Check, {}, "ic_action_gaincoins", {}, Colored::None, Tooltip::Confirm},
    {PlayCard, Check, {}, "ic_action_playcard", {}, Colored::None, Tooltip::Confirm},
    {BuyCard, Check, {}, "ic_action_buycard", {}, Colored::None, Tooltip::Confirm},
    {SelectCard, "ic_action_selectcard"},
    {SelectGood, "ic_action_selectgood"},
    {PlayCardHint, "ic_action_playcard_hint"},
    {ChooseAction, "ic_action_chooseaction"},
    {WaitWithAnimation, {}, {}, {}, {}, Colored::None, Tooltip::Wait},
    {PlayForum, Check, {}, "ic_action_playforum", {}, Colored::None, Tooltip::Confirm},
    {SelectForum, "ic_action_selectforum"},
    {TakeForum, Check, {}, "ic_action_takeforum", {}, Colored::None, Tooltip::Confirm},
    {StartRecruiting, "ic_action_startrecruiting_top", "ic_action_startrecruiting_bottom", {}, {}, Colored::Bottom},
    {Recruiting, Check, {}, "ic_action_recruit_top", "ic_action_recruit_bottom", Colored::Bottom, Tooltip::Confirm},
    {Card, Check, {}, "ic_action_card", {}, Colored::None, Tooltip::Confirm},
    {Maximize, "ic_action_maximize"},
    {Scoring_Maximize, "ic_action_scoring_hint"},
    {Scoring, "ic_action_scoring"},
    {ExchangeForSalt, Check, {}, "ic_action_exchange", {}, Colored::None, Tooltip::Confirm},
    {Skip, "ic_next"},
    {WaitWithNoAnimation, {}, {}, {}, {}, Colored::None, Tooltip::Wait},
    {MoveSeaColonistToCity, "ic_colonist_sea_2_1", "ic_colonist_sea_2_2", {}, {}, Colored::Bottom, Tooltip::None},
    {ConfirmMoveSeaColonistToCity,
     Check,
     {},
     "ic_colonist_sea_0_1",
     "ic_colonist_sea_0_2",
     Colored::Bottom,
     Tooltip::None},
    {RecruitOrChooseCastle,
     "ic_action_recruitorchoosecastle_top",
     "ic_action_recruitorchoosecastle_bottom",
     {},
     {},
     Colored::Bottom,
     Tooltip::None},
    {ConfirmCastle, "ic_action_confirmcastle", {}, {}, {}, Colored::None, Tooltip::None},
    {FishMarketChooseAction, "ic_action_fishmarket_hint", {}, {}, {}, Colored::None, Tooltip::None},
    {FishMarketConfirmAction, Check, {}, "ic_action_fishmarket", {}, Colored::None, Tooltip::None},
    {FishMarketEndAction, "ic_action_endturn", {}, "ic_action_fishmarket", {}, Colored::None, Tooltip::None},
    {SuggestCard, Check, {}, "ic_action_suggestcard", {}, Colored::None, Tooltip::None},
    {SuggestCardHint, "ic_action_suggestcard_hint", {}, {}, {}, Colored::None, Tooltip::None},
    {SelectStartingCity,
     "ic_action_startrecruiting_top",
     "ic_action_startrecruiting_bottom",
     {},
     {},
     Colored::Bottom,
     Tooltip::None},
    {ConfirmStartingCity,
     Check,
     {},
     "ic_action_recruit_top",
     "ic_action_recruit_bottom",
     Colored::Bottom,
     Tooltip::None},
};

const Look* lookOf(ConfirmButtonType type) {
  const auto* found = std::ranges::find(Looks, type, &Look::Type);
  return found == std::end(Looks) ? nullptr : found;
}

constexpr bool isWaiting(ConfirmButtonType type) {
  return type == WaitWithAnimation || type == WaitWithNoAnimation;
}

void show(const ConfirmButton::Sign& sign, std::string_view top, std::string_view bottom, const glm::vec4& topColor,
          const glm::vec4& bottomColor) {
  sign.Top->GetNode().SetActive(!top.empty());
  sign.Bottom->GetNode().SetActive(!bottom.empty());
  if (!top.empty()) sign.Top->SetPicture(top);
  if (!bottom.empty()) sign.Bottom->SetPicture(bottom);
  // An icon with only one layer has its own colours.
  sign.Top->SetColor(bottom.empty() ? glm::vec4(1) : topColor);
  sign.Bottom->SetColor(bottomColor);
}

void turn(engine::PictureView& picture) {
  auto& transform = picture.GetTransform();
  engine::Run(picture,
              [&transform](float part) {
                transform.SetLocalRotation(glm::angleAxis(-part * 2 * glm::pi<float>(), glm::vec3(0, 0, 1)));
              },
              {.Duration = WaitingTurnTime, .Curve = engine::Ease::Linear})
      .Repeat();
}

}  // namespace

void ConfirmButton::SetPlayerColor(const glm::vec4& color) {
  playerColor = color;
  showSigns();
}

void ConfirmButton::Show(ConfirmButtonType type) {
  if (type == NoType || type == shown) return;
  shown = type;
  showSigns();
  Waiting->GetNode().SetActive(isWaiting(type));
  engine::StopMotions(*Waiting);
  if (type == WaitWithAnimation) turn(*Waiting);
}

void ConfirmButton::SetCustomInteractable(bool value) {
  CustomInteractabilityButton_core::SetCustomInteractable(value);
  showSigns();
}

bool ConfirmButton::EndsSomething() const {
  return IsCustomInteractable() && (shown == EndTurn || shown == FishMarketEndAction);
}

void ConfirmButton::showSigns() {
  const Look* look = lookOf(shown);
  if (!look) return;
  const glm::vec4 top = look->Layer == Colored::Top ? playerColor : glm::vec4(1);
  const glm::vec4 bottom = look->Layer == Colored::Bottom ? playerColor : glm::vec4(1);
  show(Main, look->Main, look->MainBottom, top, bottom);
  // A bright check would promise that a press does something.
  if (look->Main == Check && !IsCustomInteractable()) Main.Top->SetColor(UnavailableCheck);
  show(Side, look->Side, look->SideBottom, top, bottom);
}

std::string ConfirmButton::TooltipFor(ConfirmButtonType type, const std::string& text) {
  const Look* look = lookOf(type);
  switch (look ? look->Text : Tooltip::None) {
    case Tooltip::None:
      return {};
    case Tooltip::OfTheState:
      return text;
    case Tooltip::Confirm:
      return Translate("LKey_Confirm");
    case Tooltip::Wait:
      return Translate("LKey_Wait");
  }
  return {};
}

}  // namespace game
