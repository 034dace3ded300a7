#pragma once

#include <vector>

#include "game/rules/model/Answers.h"

// Animations of actions with colonists and houses. Each function starts the animation of one kind of action.

namespace game {

class AnimationsManager;
struct ShownAction;

void ShowColonistsMove(AnimationsManager& stage, const ShownAction& action, const MoveColonistsA& answer);
void ShowBoughtColonists(AnimationsManager& stage, const ShownAction& action, const ConfirmBuyColonistA& answer);
/// Shows all colonists that the player has bought, if the answer has no place: that answer ends his purchases. Does
/// nothing for an answer with a place, which is a single purchase.
void ShowBoughtColonist(AnimationsManager& stage, const ShownAction& action, const BuyColonistA& answer);
void ShowFirstColonists(AnimationsManager& stage, const ShownAction& action,
                        const SelectStartingPlaceForColonistsA& answer);
void ShowColonistToHarbor(AnimationsManager& stage, const ShownAction& action, const MoveColonistToHarborCityA& answer);
void ShowColonistsToTradingPosts(AnimationsManager& stage, const ShownAction& action,
                                 const std::vector<MoveColonistsToTradingPostsA>& answer);
void ShowBuiltHouses(AnimationsManager& stage, const ShownAction& action, const std::vector<BuildHousesA>& answer);

}  // namespace game
