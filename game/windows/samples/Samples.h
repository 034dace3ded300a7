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

/// A real game that AI players have brought to a decision. It is always the same one.
struct SampleGame {
  /// What the player has to answer now: engine::ComponentTypes::Of<PayGoodsE>().
  engine::ComponentType Expects;
  /// His seat. He is human, the others are not.
  int32_t Player = 0;
  /// Not before it.
  int32_t Round = 0;
  /// What else holds then: a Mercator in his hand, the last round.
  std::function<bool(const ReadableGame&)> When = {};

  MapName Map = MapName::Italy;
  int32_t Seats = 3;
  /// Packed, as in saved games.
  int64_t Rules = RulesDataContainer::DefaultHashedValue;
  int32_t Seed = 1;

  /// Brings about what games rarely come to.
  std::function<void(ReadableGame&)> Change = {};
};

/// The usual rules, but for that change, for a sample game.
int64_t RulesWith(const std::function<void(RulesDataContainer&)>& change);

/// A state in which a view can be seen alone.
struct Sample {
  /// The path of its template.
  std::string View;
  std::string Name;
  /// Without one the view stands on a canvas of the menu.
  std::optional<SampleGame> Game;
  /// Brings the new view there. It may be missing.
  std::function<void(engine::Node& view)> Show;
};

/// The states in which views are looked at and tested alone. Each room says those of its views in a file beside their
/// builders, which the game itself leaves out.
class Samples {
public:
  using Show = std::function<void(engine::Node& view)>;

  /// Knows the templates of the game.
  explicit Samples(engine::Templates& templates) : templates(templates) {}

  void Add(std::string_view view, std::string name, Show show = {});
  void Add(std::string_view view, std::string name, SampleGame game, Show show = {});
  /// For what the game has only as a part of something else. It is built on a node that fills the screen.
  void AddView(std::string path, std::function<void(engine::Node&)> build);

  /// Every view of the game, also those of which nobody has told a state.
  std::vector<Sample> All() const;

private:
  void add(Sample sample);

  engine::Templates& templates;
  std::vector<Sample> samples;
};

}  // namespace game
