#include "game/gameplay/scoring/ending/BannerViewController.h"

#include <algorithm>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

struct Step {
  /// The height of the column's shaft.
  float Height;
  glm::vec4 ClothColor;
  glm::vec4 NameColor;
};
/// The places 1, 2, 3, and all others.
constexpr Step Steps[] = {
    {310, ColorExtender::FromBytes(255, 201, 74), look::Ink},
    {262, ColorExtender::FromBytes(191, 190, 190), look::Ink},
    {222, ColorExtender::FromBytes(183, 109, 58), look::Ink},
    {190, ColorExtender::FromBytes(48, 30, 25), look::Parchment},
};

constexpr float ShaftWidth = 120;
constexpr float FootHeight = 34;
constexpr float CapitalHeight = 52;
/// How far the columns of partners are from the middle of their banner.
constexpr float PartnerDistance = 88;
constexpr float BannerIconSize = 76;
constexpr float WreathSize = 148;

constexpr float ClothHeight = 172;
/// How much a banner is narrower than its place on the podium.
constexpr float ClothMargin = 14;
constexpr float NameHeight = 34;
constexpr float NameSize = 27;
constexpr float ScoreHeight = 62;
constexpr float ScoreSize = 54;
constexpr float PlaceHeight = 24;
constexpr float PlaceSize = 20;
constexpr float TextMargin = 22;

// The entrance: times in seconds, and how far the icons and the points rise.
constexpr double BannerGrowTime = 0.6;
constexpr double SettleTime = 0.5;
constexpr double RiseDelay = 0.3;
constexpr float BannerIconRise = 75;
constexpr float ScoreRise = 35;

/// Places a part above the lower edge of its parent, `aside` from the middle.
engine::Rectangle& stand(engine::Rectangle& part, float rise, const glm::vec2& size, float aside = 0) {
  part.SetAnchors({0.5f, 0}, {0.5f, 0});
  part.SetPivot({0.5f, 0});
  part.SetSizeDelta(size);
  part.SetAnchoredPosition({aside, rise});
  return part;
}

/// Adds a line of text to the banner, `drop` below its upper edge.
engine::Label& addBannerLine(Node& cloth, std::string name, float drop, float height, float size,
                             const glm::vec4& color) {
  auto& text = look::AddText(cloth, std::move(name));
  text.SetColor(color);
  text.GetRectangle().SetAnchors({0, 1}, {1, 1});
  text.GetRectangle().SetPivot({0.5f, 1});
  text.GetRectangle().SetSizeDelta({-2 * TextMargin, height});
  text.GetRectangle().SetAnchoredPosition({0, -drop});
  text.Restyle([size](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleCenter;
    style.Bold = true;
    style.Wraps = false;
    style.Size = style.LargestSize = size;
    style.SmallestSize = size / 2;
    style.Overflow = engine::TextOverflow::Ellipsis;
  });
  return text;
}

void addColumn(BannerViewController& banner, PlayerNameView& view, const glm::vec4& tint, int32_t place, float height,
               float aside) {
  Node& whole = banner.Whole->GetNode();
  auto& foot = look::AddPicture(whole, "Foot", "column_base");
  stand(foot.GetRectangle(), 0, foot.GetRectangle().Size(), aside);
  auto& shaft = look::AddPicture(whole, "Shaft", "column_drum");
  shaft.SetKeepsAspect(false);
  shaft.SetColor(tint);
  stand(shaft.GetRectangle(), FootHeight, {ShaftWidth, height}, aside);
  auto& capital = look::AddPicture(whole, "Capital", "column_capital");
  stand(capital.GetRectangle(), FootHeight + height - 2, capital.GetRectangle().Size(), aside);

  auto& head = look::AddBox(whole, "Player");
  stand(head, FootHeight + height + CapitalHeight - 6, glm::vec2(WreathSize), aside);
  auto& laurel = AddLaurel(head.GetNode(), WreathSize);
  laurel.SetPlace(place);
  banner.Laurels.emplace_back(laurel);
  Node& icon = look::AddBox(head.GetNode(), "Icon", glm::vec2(BannerIconSize)).GetNode();
  view.PlayerIconFill = panels::AddLayer(icon, "Fill", "ic_player_1_fill");
  view.PlayerIconStroke = panels::AddLayer(icon, "Stroke", "ic_player_1_stroke");
  banner.Icons.emplace_back(icon);
}

}  // namespace

void BannerViewController::Enter(double delay) {
  Whole->SetAlpha(0);
  engine::Move(engine::AlphaOf(*Whole), 1, {.Duration = 0.3, .Delay = delay});
  const auto scale = engine::LocalScale(Whole->GetNode());
  Whole->GetTransform().SetLocalScale(glm::vec3(0.5f));
  auto entrance = engine::Sequence(*this);
  entrance.AppendPause(delay);
  entrance.Append(engine::Move(scale, glm::vec3(1.1f), {.Duration = BannerGrowTime}));
  entrance.Append(engine::Move(scale, glm::vec3(1), {.Duration = SettleTime}));

  const auto rise = [delay](Node& part, float distance) {
    auto& place = engine::Rectangle::Of(part);
    const glm::vec2 end = place.AnchoredPosition();
    place.SetAnchoredPosition(end - glm::vec2(0, distance));
    engine::Move(engine::AnchoredPositionOf(part), end, {.Duration = BannerGrowTime, .Delay = delay + RiseDelay});
  };
  for (const auto& icon : Icons) rise(*icon, BannerIconRise);
  rise(ScoreText->GetNode(), ScoreRise);
  for (const auto& laurel : Laurels) {
    laurel->Grow(delay + RiseDelay);
    laurel->Sway(delay + RiseDelay + BannerGrowTime + SettleTime);
  }
}

BannerViewController& AddBanner(Node& podium, const ReadableGame& model, const ScoredSide& side) {
  Node& node = look::AddBox(podium, "Banner").GetNode();
  look::SetSize(node, WidthOfBanner(side), BannerHeight);
  auto& banner = node.Add<BannerViewController>();
  Node& whole = look::AddBox(node, "Whole").GetNode();
  stand(engine::Rectangle::Of(whole), 0, {WidthOfBanner(side), BannerHeight});
  banner.Whole = whole.Add<engine::ElementGroup>();

  const Step& step = Steps[std::min(static_cast<size_t>(side.Place), std::size(Steps)) - 1];
  const bool isTeam = side.Players.size() > 1;
  std::vector<PlayerNameView> views(side.Players.size());
  for (size_t i = 0; i < views.size(); ++i) {
    const auto color = model.GetSystem<PlayersSystem>().GetPlayerColor(side.Players[i].PlayerID);
    const float aside = isTeam ? (i == 0 ? -PartnerDistance : PartnerDistance) : 0;
    addColumn(banner, views[i], TintOf(model, color), side.Place, step.Height, aside);
  }

  auto& cloth = look::AddPicture(whole, "Cloth", "podium_cloth");
  cloth.SetKeepsAspect(false);
  cloth.SetColor(step.ClothColor);
  stand(cloth.GetRectangle(), FootHeight + step.Height - ClothHeight + 4,
        {WidthOfBanner(side) - ClothMargin, ClothHeight});
  panels::AddLayer(cloth.GetNode(), "Trim", "podium_trim").SetKeepsAspect(false);

  const bool hasPlace = side.Place > scoring::PlacesWithLaurels;
  const float top = hasPlace ? 20 : 28;
  for (size_t i = 0; i < views.size(); ++i) {
    auto& name = addBannerLine(cloth.GetNode(), "Name", top, NameHeight, NameSize, step.NameColor);
    // The names of partners are side by side, each below its icon.
    const auto share = 1 / static_cast<float>(views.size());
    name.GetRectangle().SetAnchors({static_cast<float>(i) * share, 1}, {static_cast<float>(i + 1) * share, 1});
    views[i].Name = name;
    scoring::ShowPlayer(views[i], model, side.Players[i].PlayerID);
  }
  const float drop = top + NameHeight;
  banner.ScoreText = addBannerLine(cloth.GetNode(), "Score", drop, ScoreHeight, ScoreSize, step.NameColor);
  banner.ScoreText->SetText(std::to_string(side.Points));
  if (hasPlace) {
    addBannerLine(cloth.GetNode(), "Place", drop + ScoreHeight - 4, PlaceHeight, PlaceSize, step.NameColor)
        .SetText(Translate("LKey_Place", {std::to_string(side.Place)}));
  }
  return banner;
}

}  // namespace game
