/*
 * Collects samples and completes them with the templates that have none. Both public Add overloads
 * end in the private add, which checks the view against the templates. AddView registers a
 * template in the same shared collection, so it has to come before an Add for that path.
 */
#include "game/windows/samples/Samples.h"

#include <algorithm>
#include <stdexcept>

#include "engine/interface/Rectangle.h"
#include "engine/scene/Templates.h"

namespace game {

int64_t RulesWith(const std::function<void(RulesDataContainer&)>& change) {
  RulesDataContainer rules;
  // The change is applied to the default rules, so it only has to set what differs.
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  change(rules);
  return rules.GetHashedValue();
}

void Samples::Add(std::string_view view, std::string name, Show show) {
  add({std::string(view), std::move(name), {}, std::move(show)});
}

void Samples::Add(std::string_view view, std::string name, SampleGame game, Show show) {
  add({std::string(view), std::move(name), std::move(game), std::move(show)});
}

void Samples::add(Sample sample) {
  if (!templates.Find(sample.View)) throw std::invalid_argument("there is no view \"" + sample.View + "\"");
  samples.push_back(std::move(sample));
}

void Samples::AddView(std::string path, std::function<void(engine::Node&)> build) {
  templates.Add(std::move(path), [build = std::move(build)](engine::Node& node) {
    engine::Rectangle::Of(node).Stretch();
    build(node);
  });
}

std::vector<Sample> Samples::All() const {
  std::vector<Sample> all = samples;
  for (const std::string& path : templates.Names()) {
    if (std::ranges::find(samples, path, &Sample::View) == samples.end()) all.push_back({path, "", {}, {}});
  }
  // Stable, so the samples of one view stay in the order in which they were added.
  std::ranges::stable_sort(all, {}, &Sample::View);
  return all;
}

}  // namespace game
