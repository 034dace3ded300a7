#pragma once

#include <utility>
#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

class ICityElementBase;
class ILineViewUI;
class IProvinceBonusToken;

/// Everything that lies on the board and can be clicked. It never changes the game: input states answer its events.
class IBoardCanvas {
public:
  struct StandIn;
  virtual ~IBoardCanvas() = default;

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
  virtual Entity CurrentSelectedPath() const = 0;
  virtual Entity CurrentSelected() const = 0;
  /// The kind that the player has chosen there. NoType where he has chosen the place with everybody in it.
  virtual ColonistType SelectedColonist() const = 0;
  virtual void ResetCurrentSelectedPath() = 0;
  virtual void ResetCurrentSelectedCity() = 0;
  virtual void SetMultipleSelectionEnabled(bool enabled) = 0;

  // Its parts. Where there is none, it is one that does nothing.
  virtual ICityElementBase& GetCityElement(Entity city) = 0;
  virtual ILineViewUI& GetLineViewUIByLineEntity(Entity line) = 0;
  virtual IProvinceBonusToken& GetProvinceBonusToken(Entity province) = 0;

  // Cities and starting places at sea.
  virtual void SetAllCitiesAvailability(bool available) = 0;
  virtual void SetCitiesAvailability(const std::vector<Entity>& cities, int32_t playerId, bool withGlowOnColonists) = 0;
  virtual void SetSeaStartingPlacesAvailability(const std::vector<Entity>& places, int32_t playerId) = 0;
  virtual void SetSelectionAnimationEnabledForAllCities(bool enabled) = 0;
  /// Shades all but these.
  virtual void ShadeOffCitiesInv(const std::vector<Entity>& cities) = 0;
  virtual void UnshadeAllCities() = 0;
  virtual void RequestCostOfAllCitiesRefresh() = 0;

  // Lines and the colonists on them.
  /// Each line that can be reached, with the steps to it.
  virtual void ShowLinesRange(const std::vector<std::pair<Entity, int32_t>>& distances) = 0;
  virtual void SetAllLinesAsNormal() = 0;
  virtual void SetIgnoreHoverTriggerOnLines(bool ignore) = 0;
  virtual void SetColonistsAvailability(const std::vector<Entity>& lines) = 0;
  virtual void UnglowAllColonist() = 0;
  /// Otherwise clicks go through to the land.
  virtual void SetLinesInteractable(bool interactable) = 0;

  // What the model says now.
  virtual void Refresh() = 0;
  /// Once, at the end of the frame.
  virtual void RequestRefresh() = 0;
  virtual void CancelRefresh() = 0;
  virtual void RefreshCities() = 0;
};

struct IBoardCanvas::StandIn : IBoardCanvas {
  Entity CurrentSelectedPath() const override { return {}; }
  Entity CurrentSelected() const override { return {}; }
  ColonistType SelectedColonist() const override { return {}; }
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
