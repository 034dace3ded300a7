#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "game/gameplay/board/places/CityView.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"

namespace game {

class BoardTag;
class ProvinceTokenViewController;

/// A place where somebody has acted, in his colour.
struct PlaceMark {
  Entity Place;
  glm::vec4 Tint;
};

/// What the player moves on: the lines and cities of the game. What is clicked is told to the input states.
class BoardCanvas : public engine::Component, public IBoardCanvas {
public:
  engine::Ref<ProvinceTokenViewController> Provinces;

  void Setup(const BoardTag& board);

  /// None for what is no line of this board.
  LineView* FindLine(Entity line) const;
  /// On the canvas.
  glm::vec2 PositionOf(Entity place) const;
  /// What the player can choose now: places, colonists and the ends of their ways.
  std::vector<engine::Node*> Choices() const;
  /// The one nearest to that pixel, or a line that leads to one. None where all are farther away than the reach.
  engine::Node* FindChoiceNear(const glm::vec2& pixel, float reach) const;

  /// Who is on his way to a place isn't seen there yet.
  void SetIncomingColonist(Entity place, int32_t playerId, ColonistType type);
  void ResetIncomingColonist(Entity place);
  /// These and no others glow.
  void MarkPlaces(const std::vector<PlaceMark>& marks);

  IProvinceBonusToken& GetProvinceBonusToken(Entity province) override;
  Entity CurrentSelectedPath() const override { return selectedPath; }
  Entity CurrentSelected() const override { return selectedPlace; }
  ColonistType SelectedColonist() const override { return selectedColonist; }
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
  void addCities(const BoardTag& board, engine::Node& layer, engine::Node& titles);
  PlaceView* findPlace(Entity place) const;

  void onPathClicked(Entity line, bool onColonist);
  void onPlaceClicked(PlaceView& place);
  void selectPlace(PlaceView& place);

  std::vector<engine::Ref<LineView>> lines;
  /// Cities and, after them, places to start from at sea.
  std::vector<engine::Ref<PlaceView>> places;
  Entity selectedPath;
  Entity selectedPlace;
  ColonistType selectedColonist{};
  bool multipleSelection = false;
  bool isRefreshRequested = false;
};

}  // namespace game
