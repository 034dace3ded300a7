#pragma once

#include <cstdint>

namespace game {

class IColonistBase;

/// Whether a colonist who is about to move can go to a line.
enum class LineStatus : int32_t { Invalid, Normal, Available, NotAvailable };

/// A line of the board, with the piece that stands on it.
class ILineViewUI {
public:
  virtual ~ILineViewUI() = default;

  virtual LineStatus Status() const { return LineStatus::Normal; }
  /// None while nobody stands there.
  virtual IColonistBase* OccupyingColonist() const { return nullptr; }
  /// Still on its way.
  virtual IColonistBase* IncomingColonist() const { return nullptr; }
  virtual void SetColonistSelected(bool /*selected*/) {}
};

}  // namespace game
