#pragma once

#include <vector>

#include "game/rules/model/Answers.h"

// Animations of actions with colonists and houses. Each function starts the animation of one kind of action.

namespace game {

class AnimationsManager;
struct ShownAction;

void ShowColonistsMove(AnimationsManager& stage, const ShownAction& action, const MoveColonistsA& answer);
void ShowBoughtColonists(AnimationsManager& stage, const ShownAction& action, const ConfirmBuyColonistA& answer);
/// Animates all colonists that the player has just bought, if the answer ends his purchases. Such an answer has no
/// place. An answer with a place is a single purchase, for which the function does nothing.
void ShowBoughtColonist(AnimationsManager& stage, const ShownAction& action, const BuyColonistA& answer);
void ShowFirstColonists(AnimationsManager& stage, const ShownAction& action,
                        const SelectStartingPlaceForColonistsA& answer);
void ShowColonistToHarbor(AnimationsManager& stage, const ShownAction& action, const MoveColonistToHarborCityA& answer);
void ShowColonistsToTradingPosts(AnimationsManager& stage, const ShownAction& action,
                                 const std::vector<MoveColonistsToTradingPostsA>& answer);
void ShowBuiltHouses(AnimationsManager& stage, const ShownAction& action, const std::vector<BuildHousesA>& answer);

}  // namespace game
