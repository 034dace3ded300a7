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

/// Parts that the views of points share.
namespace game::scoring {

/// The colour for a place in the ranking, from 1: gold, silver, bronze, and green for all others.
glm::vec4 ColorOfPlace(int32_t place);
constexpr int32_t PlacesWithLaurels = 3;
/// The colour behind a source of points: each god has his own, and all others share one.
glm::vec4 ColorOfSource(ScoringType source);

/// A number between the two halves of a laurel.
struct LaurelledNumber {
  engine::Ref<engine::Label> Number;
  engine::Ref<engine::PictureView> Left, Right;

  /// Shows a number. The laurels are only visible for the first three places.
  void Show(int32_t number, int32_t place) const;
};
LaurelledNumber AddLaurelledNumber(engine::Node& row, std::string name, float size);

void ShowPlayer(const PlayerNameView& view, const ReadableGame& model, int32_t playerId);
/// A player's name for use in rich text. Tags that he has written into his name have no effect.
std::string NameInText(const ReadableGame& model, int32_t playerId);
/// The name of a player, or the names of a team, for use in rich text.
std::string NamesInText(const ReadableGame& model, const ScoredSide& side);
std::string DescribeVictory(const ReadableGame& model, const ScoredSide& winner);

/// The sentence that explains why this side is ranked above another one with equally many points.
std::string DescribeTie(const ReadableGame& model, const ScoredSide& winner);
/// Shows the sentence that explains the first tie in the ranking. Hides the text if there is no tie.
void ShowTie(TextWithIcon_Core& note, const ReadableGame& model, const std::vector<ScoredSide>& ranking);

/// Adds or destroys elements at the end of the list until there are `count`.
template <typename T, typename Make>
void Resize(std::vector<engine::Ref<T>>& elements, size_t count, const Make& make) {
  while (elements.size() < count) elements.emplace_back(make());
  while (elements.size() > count) {
    elements.back()->GetNode().DestroyNow();
    elements.pop_back();
  }
}

}  // namespace game::scoring
