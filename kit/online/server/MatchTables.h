#pragma once

namespace game::online::systems {

/// What the second layer keeps beside the server's own tables.
inline constexpr const char* MatchTables[] = {
    // The rooms of the second layer, in the same way as the others. What is due there by itself has a time.
    R"(CREATE TABLE IF NOT EXISTS matches (
      id TEXT PRIMARY KEY,
      step BIGINT NOT NULL,
      open BIGINT NOT NULL,
      due BIGINT NOT NULL,
      password TEXT NOT NULL,
      summary BYTEA NOT NULL,
      state BYTEA NOT NULL))",
    R"(CREATE INDEX IF NOT EXISTS matches_by_due ON matches (due))",
    R"(CREATE TABLE IF NOT EXISTS match_steps (
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      number BIGINT NOT NULL,
      step BYTEA NOT NULL,
      PRIMARY KEY (match, number)))",
    R"(CREATE TABLE IF NOT EXISTS match_seats (
      account TEXT NOT NULL,
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      PRIMARY KEY (account, match)))",
    R"(CREATE TABLE IF NOT EXISTS match_invitations (
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      sender TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      PRIMARY KEY (account, match)))",
    // Since when the owner of a seat is away.
    R"(CREATE TABLE IF NOT EXISTS match_absences (
      account TEXT NOT NULL,
      match TEXT NOT NULL REFERENCES matches (id) ON DELETE CASCADE,
      since BIGINT NOT NULL,
      PRIMARY KEY (account, match)))",
    // What games have counted for a user: how often, and the sum in thousandths.
    R"(CREATE TABLE IF NOT EXISTS play_statistics (
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      name TEXT NOT NULL,
      times BIGINT NOT NULL,
      total BIGINT NOT NULL,
      PRIMARY KEY (account, name)))",
    // Who plays for his rating: in each season, and over all of them.
    R"(CREATE TABLE IF NOT EXISTS rankings (
      board TEXT NOT NULL,
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      score BIGINT NOT NULL,
      updates BIGINT NOT NULL,
      details TEXT NOT NULL,
      PRIMARY KEY (board, account)))",
    R"(CREATE INDEX IF NOT EXISTS rankings_by_score ON rankings (board, score DESC, account))",
    // Those that developers fill.
    R"(CREATE TABLE IF NOT EXISTS test_rankings (board TEXT PRIMARY KEY))",
    // Who looks for others to play with, and the match that was found for him.
    R"(CREATE TABLE IF NOT EXISTS tickets (
      id TEXT PRIMARY KEY,
      account TEXT NOT NULL REFERENCES accounts (id) ON DELETE CASCADE,
      server BIGINT NOT NULL REFERENCES servers (id) ON DELETE CASCADE,
      since BIGINT NOT NULL,
      wishes BYTEA NOT NULL,
      match TEXT NOT NULL DEFAULT ''))",
};

}  // namespace game::online::systems
