#pragma once

#include <cstdint>

namespace game {

class IColonistBase;

/// Whether the selected colonist can move to a line.
enum class LineStatus : int32_t { Invalid, Normal, Available, NotAvailable };

/// A line of the board (a road or a sea route), with the piece that stands on it.
class ILineViewUI {
public:
  struct StandIn;
  virtual ~ILineViewUI() = default;

  virtual LineStatus Status() const = 0;
  /// The colonist's piece on the line, or null.
  virtual IColonistBase* OccupyingColonist() const = 0;
  /// Highlights the colonist that the player can choose here. Ships of others may be on the same line.
  virtual void SetColonistSelected(bool selected) = 0;
};

struct ILineViewUI::StandIn : ILineViewUI {
  LineStatus Status() const override { return LineStatus::Normal; }
  IColonistBase* OccupyingColonist() const override { return nullptr; }
  void SetColonistSelected(bool) override {}
};

}  // namespace game
