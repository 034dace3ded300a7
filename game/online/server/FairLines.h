#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>

#include "game/online/server/Payer.h"

namespace game::online {

/// Jobs that people ask for, a line for each person. The next job is that of whoever has cost least, so that nobody
/// waits behind a thousand questions of somebody else, or behind a few dear ones. Each line keeps its order.
class FairLines {
public:
  /// Gets the payer that these lines keep for the person. The job is under way as long as a copy of the payer lives.
  using Job = std::function<void(const Payer& payer)>;

  /// Returns who pays for what this person asks here. Strangers are called like their network, and pay together.
  Payer PayerOf(const std::string& who, const std::string& network);
  /// Whether so much is kept for the payer that connections which ask for more have to be closed.
  static bool HasTooMuch(const Payer& payer);

  /// Adds a job to the line of one of these lines' own payers.
  void Add(const Payer& payer, Job job) { add(&Line::New, payer, std::move(job)); }
  /// Adds what goes on with a job that is under way. It comes before the others in its line.
  void Continue(const Payer& payer, Job job) { add(&Line::Begun, payer, std::move(job)); }
  /// The next job with its payer. Nothing where nobody waits, or where each of them has so much under way, or unread,
  /// that others would have to wait or to do without memory for it.
  std::optional<std::pair<Job, Payer>> Take();
  /// Begins jobs whose turn has come, until so many are under way in all lines. Returns whether there were any.
  bool Serve(int mostUnderWay);

private:
  struct Line {
    using Jobs = std::deque<std::pair<Job, Payer>>;
    /// The payers have no place yet.
    Jobs New;
    Jobs Begun;
    std::shared_ptr<Usage> Person = std::make_shared<Usage>();
  };

  void add(Line::Jobs Line::*part, const Payer& payer, Job job);
  void takePlace(Payer& payer);
  void forgetIdle();

  std::shared_ptr<int> underWay = std::make_shared<int>(0);
  std::map<std::string, Line> lines;
  std::map<std::string, std::shared_ptr<Usage>> networks;
  /// Those in which somebody waits, by what he had cost when this was looked at last.
  std::set<std::pair<int64_t, std::string>> order;
  /// What everybody has cost by now: nobody saves up for later.
  int64_t usual = 0;
  size_t mostLines = 1000;
};

}  // namespace game::online
