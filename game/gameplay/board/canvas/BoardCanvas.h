#pragma once

#include <vector>

#include "game/gameplay/board/places/CityView.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"

namespace game {

class BoardTag;
class ProvinceTokenViewController;

/// Shows the cities, lines and other places of the board, with the colonists on them. Clicks raise events, which the
/// input states handle.
class BoardCanvas : public engine::Component, public IBoardCanvas {
public:
  engine::Ref<ProvinceTokenViewController> Provinces;

  void Setup(const BoardTag& board);

  /// The view of a line; null if the entity is no line of this board.
  LineView* FindLine(Entity line) const;
  /// The position of a place in units of the canvas. For a line, this is the point where its colonists stand.
  glm::vec2 PositionOf(Entity place) const;
  /// The nodes of everything that the player can choose now: places, colonists, and the numbers on lines in reach of a
  /// colonist.
  std::vector<engine::Node*> Choices() const;
  /// The node that is nearest to a pixel, among everything that the player can choose now. Null if all are farther away
  /// than `reach`, in pixels.
  engine::Node* FindChoiceNear(const glm::vec2& pixel, float reach) const;

  /// Hides a colonist at the place to which he has moved, until the animation of the move arrives there.
  void SetIncomingColonist(Entity place, int32_t playerId, ColonistType type);
  void ResetIncomingColonist(Entity place);

  IProvinceBonusToken& GetProvinceBonusToken(Entity province) override;
  Entity CurrentSelectedPath() const override { return selectedPath; }
  Entity CurrentSelected() const override { return selectedPlace; }
  void Select(Entity place) override;
  void ResetCurrentSelectedPath() override;
  void ResetCurrentSelectedCity() override;
  void SetMultipleSelectionEnabled(bool enabled) override { multipleSelection = enabled; }

  ICityElementBase& GetCityElement(Entity city) override;
  ILineViewUI& GetLineViewUIByLineEntity(Entity line) override;

  void SetAllCitiesAvailability(bool available) override;
  void SetCitiesAvailability(const std::vector<Entity>& chosen, int32_t playerId, bool withGlowOnColonists) override;
  void SetSelectionAnimationEnabledForAllCities(bool enabled) override;
  void SetSeaStartingPlacesAvailability(const std::vector<Entity>& chosen, int32_t playerId) override;
  void ShadeOffCitiesInv(const std::vector<Entity>& lit) override;
  void UnshadeAllCities() override;
  void RequestCostOfAllCitiesRefresh() override;

  void ShowLinesRange(const std::vector<std::pair<Entity, int32_t>>& distances) override;
  void SetAllLinesAsNormal() override;
  void SetIgnoreHoverTriggerOnLines(bool ignore) override;
  void SetLinesInteractable(bool interactable) override;
  void SetColonistsAvailability(const std::vector<Entity>& chosen) override;
  void UnglowAllColonist() override;

  void Refresh() override;
  void RequestRefresh() override { isRefreshRequested = true; }
  void CancelRefresh() override { isRefreshRequested = false; }
  void RefreshCities() override;

protected:
  void OnLateUpdate() override;

private:
  void addLines(const BoardTag& board, engine::Node& lower, engine::Node& middle, engine::Node& upper);
  void addPlaces(const BoardTag& board, engine::Node& layer, engine::Node& titles);
  PlaceView* findPlace(Entity place) const;

  void onPathClicked(Entity line, bool onColonist);
  void onCityClicked(PlaceView& city);
  void selectPlace(PlaceView& place);

  std::vector<engine::Ref<LineView>> lines;
  /// All places except lines: first cities, then starting places at sea, then trading posts.
  std::vector<engine::Ref<PlaceView>> places;
  Entity selectedPath;
  Entity selectedPlace;
  bool multipleSelection = false;
  bool isRefreshRequested = false;
};

}  // namespace game
