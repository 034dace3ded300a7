#include "game/online/server/Office.h"

#include <utility>

namespace game::online {

void Office::ReadMany(Statement statement, std::function<void(const Rows&)> handler) const {
  const auto onRead = [office = *this, sql = statement.Sql, handler = std::move(handler)](Rows& rows) {
    const auto payer = office.Storage.CurrentPayer();
    if (!payer) return handler(rows);
    office.Requests.Continue(payer, [=, kept = std::make_shared<const Rows>(std::move(rows))](const Payer&) {
      office.Storage.DoFor(payer, sql, [&] { handler(*kept); });
    });
  };
  Storage.Read(std::move(statement), onRead);
}

}  // namespace game::online
