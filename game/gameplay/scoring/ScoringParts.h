#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/interface/Toggle.h"
#include "engine/scene/Node.h"
#include "game/gameplay/panels/player/PlayerSummaryView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/ScoringType.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {
class ReadableGame;
struct ScoredSide;
}  // namespace game

/// What all that tells of points is built from.
namespace game::scoring {

/// Gold, silver, bronze, and laurel green for everybody else.
glm::vec4 ColorOfPlace(int32_t place);
constexpr int32_t PlacesWithLaurels = 3;

/// A number between the two halves of a laurel.
struct LaurelledNumber {
  engine::Ref<engine::Label> Number;
  engine::Ref<engine::PictureView> Left, Right;

  /// Only the first three places have laurels.
  void Show(int32_t number, int32_t place) const;
};
LaurelledNumber AddLaurelledNumber(engine::Node& row, std::string name, float size);

void ShowPlayer(const PlayerNameView& view, const ReadableGame& model, int32_t playerId);
/// For rich text, whose tags nobody can write into his name.
std::string NameInText(const ReadableGame& model, int32_t playerId);
/// Of a player, or of those of a team.
std::string NamesInText(const ReadableGame& model, const ScoredSide& side);
std::string DescribeVictory(const ReadableGame& model, const ScoredSide& winner);

/// What has put this side before another one with equally many points.
std::string DescribeTie(const ReadableGame& model, const ScoredSide& winner);
/// Tells that of the first tie, where there is any.
void ShowTie(TextWithIcon_Core& note, const ReadableGame& model, const std::vector<ScoredSide>& ranking);

/// Makes elements until there are as many as wanted; the last ones go where there are too many.
template <typename T, typename Make>
void Resize(std::vector<engine::Ref<T>>& elements, size_t count, const Make& make) {
  while (elements.size() < count) elements.emplace_back(make());
  while (elements.size() > count) {
    elements.back()->GetNode().DestroyNow();
    elements.pop_back();
  }
}

}  // namespace game::scoring
