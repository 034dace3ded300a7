#pragma once

namespace game::online::systems {

/// The database tables of the second layer of online play. The server has these tables in addition to those of the
/// first layer (game/online).
inline constexpr const char* MatchTables[] = {
    // Matches, stored like the rooms of the first layer. `due` is when the server has to change the match without a
    // request; 0 for never.
    R"(CREATE TABLE matches (
      id TEXT PRIMARY KEY,
      step BIGINT NOT NULL,
      open BIGINT NOT NULL,
      due BIGINT NOT NULL,
      password TEXT NOT NULL,
      summary BYTEA NOT NULL,
      state BYTEA NOT NULL))",
    R"(CREATE INDEX matches_by_due ON matches (due))",
    R"(CREATE TABLE match_steps (
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      number BIGINT NOT NULL,
      step BYTEA NOT NULL,
      PRIMARY KEY (match, number)))",
    R"(CREATE TABLE match_seats (
      account TEXT NOT NULL,
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      PRIMARY KEY (account, match)))",
    R"(CREATE TABLE match_invitations (
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      sender TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      PRIMARY KEY (account, match)))",
    // Since when a user with a seat has been away from the match.
    R"(CREATE TABLE match_absences (
      account TEXT NOT NULL,
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      since BIGINT NOT NULL,
      PRIMARY KEY (account, match)))",
    // Statistics of a user: the number of recorded values, and their sum in thousandths.
    R"(CREATE TABLE play_statistics (
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      name TEXT NOT NULL,
      times BIGINT NOT NULL,
      total BIGINT NOT NULL,
      PRIMARY KEY (account, name)))",
    // The records of all leaderboards: one for each season, and one for all seasons.
    R"(CREATE TABLE rankings (
      board TEXT NOT NULL,
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      score BIGINT NOT NULL,
      updates BIGINT NOT NULL,
      details TEXT NOT NULL,
      PRIMARY KEY (board, account)))",
    R"(CREATE INDEX rankings_by_score ON rankings (board, score DESC, account))",
    // The leaderboards that developers have made for tests.
    R"(CREATE TABLE test_rankings (board TEXT PRIMARY KEY))",
    // Users who wait for the matchmaker, and the match that it has found for them.
    R"(CREATE TABLE tickets (
      id TEXT PRIMARY KEY,
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      server BIGINT NOT NULL REFERENCES servers (id) ON DELETE CASCADE,
      since BIGINT NOT NULL,
      wishes BYTEA NOT NULL,
      match TEXT NOT NULL DEFAULT ''))",
};

}  // namespace game::online::systems
