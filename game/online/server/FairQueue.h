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

/// A fair queue of jobs. Each person has a line, in which jobs are taken in order. The next job is that of the person
/// who has used least of the server's time so far, so nobody waits behind a thousand requests of somebody else, or
/// behind a few expensive ones. To use it, get a payer from PayerOf, pass the job and the payer to Add, and call Take
/// or Serve again and again. A person or network with many jobs under way, or many bytes unread, has to wait.
class FairQueue {
public:
  /// Called with its payer. The job counts as under way as long as a copy of this payer lives.
  using Job = std::function<void(const Payer& payer)>;

  /// Returns the payer for the jobs of a person in this queue. For clients that aren't signed in, `who` is the network,
  /// too: they share one payer.
  Payer PayerOf(const std::string& who, const std::string& network);
  /// Whether the payer's unanswered requests and unsent messages take so much memory that a connection which asks for
  /// more has to be closed.
  static bool HasTooMuch(const Payer& payer);

  /// Adds a job to the payer's line. The payer must come from PayerOf of this queue.
  void Add(const Payer& payer, Job job) { add(&Line::New, payer, std::move(job)); }
  /// Adds the next part of a job that is under way. It comes before the new jobs of its line, and no limit holds it up.
  void Continue(const Payer& payer, Job job) { add(&Line::Begun, payer, std::move(job)); }
  /// Removes the next job and returns it with its payer. Returns nothing if no job waits, or if all who wait have too
  /// much under way or unread.
  std::optional<std::pair<Job, Payer>> Take();
  /// Runs jobs in turn, until `mostUnderWay` of them are under way. Returns whether there were any.
  bool Serve(int mostUnderWay);

private:
  struct Line {
    using Jobs = std::deque<std::pair<Job, Payer>>;
    /// Jobs that haven't begun, and later parts of jobs that have.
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
  /// The lines with waiting jobs: the cost of each person when the line was last looked at, and the person.
  std::set<std::pair<int64_t, std::string>> order;
  /// The highest cost at which a job's turn has come. A person who was idle begins with this cost, and so can't save up
  /// time.
  int64_t usual = 0;
  size_t mostLines = 1000;
};

}  // namespace game::online
