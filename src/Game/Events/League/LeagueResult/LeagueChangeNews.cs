using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whether the player still has to hear what their last tournament means for their league: that they rise, fall or
/// stay. <see cref="LeagueChangeWindow"/> tells it once the tournament is settled.
/// </summary>
internal static class LeagueChangeNews
{
    /// <summary>
    /// Settings key: 1 from the moment when the tournament is settled until the window opens. It is named after the
    /// prize, whose claim usually settles the tournament.
    /// </summary>
    internal const string DueKey = "IsRewardClaimed";

    /// <summary>The window opens next.</summary>
    public static bool IsDue => Settings.GetInt(DueKey) == 1;

    /// <summary>The window should have opened, but the game was closed or the map was left before.</summary>
    public static bool IsOverdue => IsDue && StoredLeagueResult.IsUnannounced;

    public static void MakeDue() => Settings.SetInt(DueKey, 1);

    public static void MarkOpened() => Settings.Delete(DueKey);
}
