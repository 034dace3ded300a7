#pragma once

#include "game/ai/search/AIExperiment.h"
#include "game/ai/search/AITreeLevels.h"
#include "game/ai/valuation/AIHeuristicManager.h"

namespace game::ai {

using AIVertexes = std::vector<std::unique_ptr<AIVertex>>;

/// Generates the possible moves on a level of the search tree: what each card in the hand can do, and what forum tiles
/// and the fish market add.
class AIMoveGenerator {
public:
  AIMoveGenerator(const AISearchPosition& search, const AITreeLevels& levels, const AIHeuristicManager& heuristics,
                  const PlayStyle& style = AIExperiment().Style);

  AIVertexes getPossibleMovesForGameState(int32_t deepLevel, AIVertex& previousVertex);

private:
  /// The nodes of a level while they are generated. All cards with a Mercator3 share one node, which is dropped if
  /// there is a Mercator5.
  struct Level {
    int32_t deepLevel;
    AIVertex& previous;
    AIVertexes Moves;
    std::unique_ptr<AIVertex> Mercator3;
    /// For each personality, the move of the first card that has it.
    std::array<AIBasicMoveInfo, AIPlayerState::PersonalitiesCount> Generated{};

    bool Has(PersonalityType personality) const {
      return Generated[static_cast<size_t>(personality)].selectedPersona != PersonalityType::NoType;
    }
  };

  AIVertexes getPossibleMovesForGameStateWithoutFishmarket(int32_t deepLevel, AIVertex& previousVertex);
  AIVertexes partnersMove(Level& level, const AIBasicMoveInfo& moveInfo);
  static void addMercator3(Level& level);
  void playCard(Level& level, int32_t cardIndex, int32_t cardId);
  void generateForumTilePersonality(Level& level);

  void generateMoves(Level& level, PersonalityType personality, const AIBasicMoveInfo& moveInfo);
  void GetDiplomatMoves(Level& level, const AIBasicMoveInfo& moveInfo);
  void generateMagister(Level& level, const AIBasicMoveInfo& moveInfo);
  /// Adds the moves of a copied personality. Copied moves never share the node of a Mercator3.
  void generateCopied(Level& level, PersonalityType personality, const AIBasicMoveInfo& moveInfo);
  std::unique_ptr<AIVertex> make(const Level& level, const AIBasicMoveInfo& moveInfo, AIVertexIsMoveLegalState state,
                                 AIDetailedMoveInfo details = {}) const;

  bool canDoFirstMove(const Level& level, PersonalityType personality, bool copiesPartner) const;
  bool ShouldCopyWeakCards() const;
  std::vector<std::vector<AIFishmarketMoveInfo>> GetPossibleFishmarketMoveInfo(int32_t deepLevel) const;

  const AISearchPosition& search;
  const AITreeLevels& levels;
  const AIHeuristicManager& heuristics;
  const PlayStyle style;
  const bool copiesWeakCards;
  const bool isFirstVisitToMarket;
};

}  // namespace game::ai
