#pragma once

#include <utility>
#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/Entity.h"

namespace game {

class ICityElementBase;
class ILineViewUI;
class IProvinceBonusToken;

/// Everything that lies on the board and can be clicked. It never changes the game: input states answer its events.
class IBoardCanvas {
public:
  virtual ~IBoardCanvas();

  /// Answers whether the click was of use.
  engine::Event<bool(Entity city)> OnCityClicked;
  /// The token of the province was clicked.
  engine::Event<void(Entity province)> OnProvinceClick;
  /// Another line is selected. It may be none. The player may have clicked on a colonist there, not on the line.
  engine::Event<void(Entity current, Entity previous, bool onColonist)> OnSelectedPathChanged;
  /// Another city or starting place at sea.
  engine::Event<void(Entity current, Entity previous)> OnSelectedCityChanged;
  engine::Event<void()> OnSamePathOrCitySelected;

  // The selection.
  virtual Entity CurrentSelectedPath() const { return {}; }
  virtual Entity CurrentSelected() const { return {}; }
  virtual void ResetCurrentSelectedPath() {}
  virtual void ResetCurrentSelectedCity() {}
  virtual void SetMultipleSelectionEnabled(bool /*enabled*/) {}

  // Its parts. Where there is none, it is one that does nothing.
  virtual ICityElementBase& GetCityElement(Entity city);
  virtual ILineViewUI& GetLineViewUIByLineEntity(Entity line);
  virtual IProvinceBonusToken& GetProvinceBonusToken(Entity province);

  // Cities and starting places at sea.
  virtual void SetAllCitiesAvailability(bool /*available*/) {}
  virtual void SetCitiesAvailability(const std::vector<Entity>& /*cities*/, int32_t /*playerId*/,
                                     bool /*withGlowOnColonists*/, bool /*onlyColonist*/) {}
  virtual void SetSeaStartingPlacesAvailability(const std::vector<Entity>& /*places*/, int32_t /*playerId*/) {}
  virtual void SetSelectionAnimationEnabledForAllCities(bool /*enabled*/) {}
  /// Shades all but these.
  virtual void ShadeOffCitiesInv(const std::vector<Entity>& /*cities*/) {}
  virtual void UnshadeAllCities() {}
  virtual void RequestCostOfAllCitiesRefresh() {}
  virtual void DelayNextSeaStartingPlaceRefresh() {}

  // Lines and the colonists on them.
  /// Each line that can be reached, with the steps to it.
  virtual void ShowLinesRange(const std::vector<std::pair<Entity, int32_t>>& /*distances*/) {}
  virtual void SetAllLinesAsNormal() {}
  virtual void SetIgnoreHoverTriggerOnLines(bool /*ignore*/) {}
  virtual void SetColonistsAvailability(const std::vector<Entity>& /*lines*/) {}
  virtual void UnglowAllColonist() {}
  virtual void SetLinesInteractable(bool /*interactable*/) {}

  // What the model says now.
  virtual void Refresh() {}
  /// Once, at the end of the frame.
  virtual void RequestRefresh() {}
  virtual void CancelRefresh() {}
  virtual void RefreshCities() {}
  virtual void RefreshPositions() {}
};

}  // namespace game
