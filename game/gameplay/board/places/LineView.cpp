#include "game/gameplay/board/places/LineView.h"

#include <algorithm>

#include "engine/graphics/DrawList.h"
#include "game/catalogue/SpritesManager.h"
#include "game/catalogue/boards/BoardCurve.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTags.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Width = 9;
constexpr float Dash = 14;
constexpr float ColonistSize = 80;

constexpr glm::vec4 RoadColor = ColorExtender::FromBytes(122, 52, 28);
constexpr glm::vec4 SeaColor = ColorExtender::FromBytes(30, 84, 116);

glm::vec4 tintOf(const GameModel& model, int32_t player) {
  const Color32 color = EnumsLogic::GetPlayerColor32(model.GetSystem<PlayersSystem>().GetPlayerColor(player));
  return ColorExtender::FromBytes(color.R, color.G, color.B);
}

void addColonist(engine::Node& row, ColonistType kind, const glm::vec4& color) {
  engine::Node& piece = look::AddBox(row, "Colonist").GetNode();
  look::SetSize(piece, ColonistSize, ColonistSize);
  const auto add = [&](const engine::Picture* picture) -> engine::PictureView& {
    auto& part = look::AddPicture(piece, "Part", "White");
    part.SetPicture(picture);
    part.SetTakesHits(false);
    part.GetRectangle().Stretch();
    return part;
  };
  add(SpritesManager::GetColonistColorSprite(kind, ColonistLocation::InStorehouse)).SetColor(color);
  add(SpritesManager::GetColonistIllustrationSprite(kind, ColonistLocation::InStorehouse));
}

}  // namespace

void LineView::Setup(const LineTag& line) {
  Line = line.Entity;
  kind = line.ColonistType;
  const glm::vec2 middle(line.MiddlePosition());
  for (const auto& point : EvenlySpacedPoints(line.Points, Dash / UnitsPerBoardUnit)) {
    points.push_back((point - middle) * UnitsPerBoardUnit);
  }
  glm::vec2 reach(0);
  for (const auto& point : points) reach = glm::max(reach, glm::abs(point));
  GetRectangle().SetSizeDelta(2.f * reach + 2 * Width);
  GetRectangle().SetAnchoredPosition(middle * UnitsPerBoardUnit);
}

void LineView::Show(const GameModel& model) {
  for (engine::Node* child : Colonists->Children()) child->DestroyNow();
  const auto& holders = model.GetSystem<ColonistHolderSystem>();
  for (const auto& player : model.GetPlayersData()) {
    for (const auto type : {ColonistType::LandColonist, ColonistType::SeaColonist}) {
      const int32_t count = holders.GetColonistsCount(Line, type, player.PlayerId);
      for (int32_t i = 0; i < count; ++i) addColonist(*Colonists, type, tintOf(model, player.PlayerId));
    }
  }
}

void LineView::Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  const glm::vec4 color = (kind == ColonistType::SeaColonist ? SeaColor : RoadColor) * tint * Color();
  for (size_t i = 0; i + 1 < points.size(); i += 2) {
    const glm::vec2 along = points[i + 1] - points[i];
    const glm::vec2 across = glm::vec2(-along.y, along.x) * (Width / 2 / std::max(glm::length(along), 0.001f));
    const auto corner = [&](const glm::vec2& point) {
      return engine::DrawList::Corner{glm::vec3(place * glm::vec4(point, 0, 1)), {}, color};
    };
    const engine::DrawList::Corner corners[] = {corner(points[i] - across), corner(points[i] + across),
                                                corner(points[i + 1] + across), corner(points[i + 1] - across)};
    constexpr uint16_t Indices[] = {0, 1, 2, 0, 2, 3};
    list.AddMesh(nullptr, corners, Indices);
  }
}

bool LineView::IsHitAt(const glm::vec2& local) const {
  constexpr float Reach = 30;
  return std::ranges::any_of(points, [&](const glm::vec2& point) { return glm::distance(point, local) < Reach; });
}

}  // namespace game
