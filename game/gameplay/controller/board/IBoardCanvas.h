#pragma once

#include <utility>
#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/Entity.h"

namespace game {

class ICityElementBase;
class ILineViewUI;
class IProvinceBonusToken;

/// Everything on the board that can be clicked. It never changes the game: input states handle its events.
class IBoardCanvas {
public:
  struct StandIn;
  virtual ~IBoardCanvas() = default;

  /// Raised when a city is clicked. Handlers return whether the click had an effect.
  engine::Event<bool(Entity city)> OnCityClicked;
  /// Raised when the token of a province is clicked.
  engine::Event<void(Entity province)> OnProvinceClick;
  /// Raised when a click has selected another line. `previous` is null if no line was selected before. `onColonist` is
  /// true if the click was on a colonist.
  engine::Event<void(Entity current, Entity previous, bool onColonist)> OnSelectedPathChanged;
  /// Raised when a click has selected another city or starting place at sea.
  engine::Event<void(Entity current, Entity previous)> OnSelectedCityChanged;
  engine::Event<void()> OnSamePathOrCitySelected;

  // The selected line, and the selected city or starting place at sea. Null if none is selected.
  virtual Entity CurrentSelectedPath() const = 0;
  virtual Entity CurrentSelected() const = 0;
  /// Selects a line, a city or a starting place at sea, like a click on it.
  virtual void Select(Entity place) = 0;
  virtual void ResetCurrentSelectedPath() = 0;
  virtual void ResetCurrentSelectedCity() = 0;
  virtual void SetMultipleSelectionEnabled(bool enabled) = 0;

  // The parts of the board. If a part is missing, the function returns a stand-in that does nothing.
  virtual ICityElementBase& GetCityElement(Entity city) = 0;
  virtual ILineViewUI& GetLineViewUIByLineEntity(Entity line) = 0;
  virtual IProvinceBonusToken& GetProvinceBonusToken(Entity province) = 0;

  // Cities and starting places at sea.
  virtual void SetAllCitiesAvailability(bool available) = 0;
  virtual void SetCitiesAvailability(const std::vector<Entity>& cities, int32_t playerId, bool withGlowOnColonists) = 0;
  virtual void SetSeaStartingPlacesAvailability(const std::vector<Entity>& places, int32_t playerId) = 0;
  virtual void SetSelectionAnimationEnabledForAllCities(bool enabled) = 0;
  /// Greys out all cities except those in `cities`.
  virtual void ShadeOffCitiesInv(const std::vector<Entity>& cities) = 0;
  virtual void UnshadeAllCities() = 0;
  virtual void RequestCostOfAllCitiesRefresh() = 0;

  // Lines and the colonists on them.
  /// Marks the lines that a colonist can reach, and shows at each the number of steps to it.
  virtual void ShowLinesRange(const std::vector<std::pair<Entity, int32_t>>& distances) = 0;
  virtual void SetAllLinesAsNormal() = 0;
  virtual void SetIgnoreHoverTriggerOnLines(bool ignore) = 0;
  virtual void SetColonistsAvailability(const std::vector<Entity>& lines) = 0;
  virtual void UnglowAllColonist() = 0;
  /// Sets whether lines take clicks. Otherwise the province below a line gets them.
  virtual void SetLinesInteractable(bool interactable) = 0;

  // Updating all views on the board from the state of the game.
  virtual void Refresh() = 0;
  /// Refreshes all views at the end of the frame, once for all requests.
  virtual void RequestRefresh() = 0;
  virtual void CancelRefresh() = 0;
  virtual void RefreshCities() = 0;
};

struct IBoardCanvas::StandIn : IBoardCanvas {
  Entity CurrentSelectedPath() const override { return {}; }
  Entity CurrentSelected() const override { return {}; }
  void Select(Entity) override {}
  void ResetCurrentSelectedPath() override {}
  void ResetCurrentSelectedCity() override {}
  void SetMultipleSelectionEnabled(bool) override {}
  ICityElementBase& GetCityElement(Entity) override;
  ILineViewUI& GetLineViewUIByLineEntity(Entity) override;
  IProvinceBonusToken& GetProvinceBonusToken(Entity) override;
  void SetAllCitiesAvailability(bool) override {}
  void SetCitiesAvailability(const std::vector<Entity>&, int32_t, bool) override {}
  void SetSeaStartingPlacesAvailability(const std::vector<Entity>&, int32_t) override {}
  void SetSelectionAnimationEnabledForAllCities(bool) override {}
  void ShadeOffCitiesInv(const std::vector<Entity>&) override {}
  void UnshadeAllCities() override {}
  void RequestCostOfAllCitiesRefresh() override {}
  void ShowLinesRange(const std::vector<std::pair<Entity, int32_t>>&) override {}
  void SetAllLinesAsNormal() override {}
  void SetIgnoreHoverTriggerOnLines(bool) override {}
  void SetColonistsAvailability(const std::vector<Entity>&) override {}
  void UnglowAllColonist() override {}
  void SetLinesInteractable(bool) override {}
  void Refresh() override {}
  void RequestRefresh() override {}
  void CancelRefresh() override {}
  void RefreshCities() override {}
};

}  // namespace game
