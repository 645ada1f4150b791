using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers whether the window of the event for wins in a row has told the player of it. Before that no level counts.
/// </summary>
internal static class StreakIntroduction
{
    /// <summary>
    /// Settings key: absent until the event's window has been open. 1 if it has been since the game was started,
    /// otherwise 0.
    /// </summary>
    private const string Key = "TrophyTournamentPopup";

    internal static bool IsKnownToPlayer => Settings.Has(Key);

    /// <summary>The window opens by itself: the first time, and then once after each start of the game.</summary>
    internal static bool IsWindowDue => Settings.GetInt(Key) == 0;

    internal static void MarkWindowOpened() => Settings.SetInt(Key, 1);

    /// <summary>The game has been started again.</summary>
    internal static void MakeWindowDueAgain()
    {
        if (IsKnownToPlayer)
            Settings.SetInt(Key, 0);
    }

    internal static void Reset() => Settings.Delete(Key);
}
