namespace Pelloria.Game;

/// <summary>What one kind of ranked tournament is called in the cloud's tables and in this device's settings.</summary>
/// <param name="EventTable">The table that announces its tournaments.</param>
/// <param name="SettingsPrefix">All kinds store the same settings. This stands before their names.</param>
/// <param name="PrizeKey">The setting that holds what the player's rank wins.</param>
internal sealed record TournamentNames(string EventTable, string SettingsPrefix, string PrizeKey);
