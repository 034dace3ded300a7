#pragma once

#include <cstdint>

namespace game {

class IColonistBase;

/// Whether a colonist who is about to move can go to a line.
enum class LineStatus : int32_t { Invalid, Normal, Available, NotAvailable };

/// A line of the board, with the piece that stands on it.
class ILineViewUI {
public:
  struct StandIn;
  virtual ~ILineViewUI() = default;

  virtual LineStatus Status() const = 0;
  /// None while nobody stands there.
  virtual IColonistBase* OccupyingColonist() const = 0;
  virtual void SetColonistSelected(bool selected) = 0;
};

struct ILineViewUI::StandIn : ILineViewUI {
  LineStatus Status() const override { return LineStatus::Normal; }
  IColonistBase* OccupyingColonist() const override { return nullptr; }
  void SetColonistSelected(bool) override {}
};

}  // namespace game
