#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/world/ComponentType.h"
#include "game/foundation/Enums.h"
#include "game/foundation/RulesDataContainer.h"

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

class ReadableGame;

/// A real game that AI players have played up to a certain decision. The same values always give the same game.
struct SampleGame {
  /// The decision that the player has to make, for example engine::ComponentTypes::Of<PayGoodsE>().
  engine::ComponentType Expects;
  /// The seat of the human player. All others are AI players.
  int32_t Player = 0;
  /// The game is played at least up to this round.
  int32_t Round = 0;
  /// A further condition, for example that the player holds a Mercator, or that it is the last round.
  std::function<bool(const ReadableGame&)> When = {};

  MapName Map = MapName::Italy;
  int32_t Seats = 3;
  /// The rule variants as one number, see RulesDataContainer::GetHashedValue().
  int64_t Rules = RulesDataContainer::DefaultHashedValue;
  int32_t Seed = 1;

  /// Changes the finished sample, for situations that are rare in games.
  std::function<void(ReadableGame&)> Change = {};
};

/// The default rules with a change, packed for SampleGame::Rules.
int64_t RulesWith(const std::function<void(RulesDataContainer&)>& change);

/// A state in which a view can be seen alone.
struct Sample {
  /// The path of the view's template.
  std::string View;
  std::string Name;
  /// The game that the view shows. Without one, the view stands on a canvas of the menu.
  std::optional<SampleGame> Game;
  /// Brings the newly built view into the state of the sample. May be missing.
  std::function<void(engine::Node& view)> Show;
};

/// All states in which views are looked at and tested alone. Each folder adds the samples of its views in a file beside
/// the builders of these views. The game itself is built without such files.
class Samples {
public:
  using Show = std::function<void(engine::Node& view)>;

  /// `templates` must already contain the templates of the game.
  explicit Samples(engine::Templates& templates) : templates(templates) {}

  void Add(std::string_view view, std::string name, Show show = {});
  void Add(std::string_view view, std::string name, SampleGame game, Show show = {});
  /// Adds a view that has no template, because the game only builds it as a part of something else. It is built on a
  /// node that fills the screen.
  void AddView(std::string path, std::function<void(engine::Node&)> build);

  /// All samples, and an empty one for each view without a sample. Sorted by view.
  std::vector<Sample> All() const;

private:
  void add(Sample sample);

  engine::Templates& templates;
  std::vector<Sample> samples;
};

}  // namespace game
