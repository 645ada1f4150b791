using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ghosts that the player catches in the tournament over five levels. They are kept aside, in a
/// <see cref="PointBank"/>, and count for the tournament of ghosts once all five are won or their time is over. A lost
/// level empties the bank.
/// </summary>
internal static class GhostBank
{
    /// <summary>The setting with their sum.</summary>
    public const string Key = "GhostTournamentScore";

    public static PointBank Bank => new(Key);

    public static void Add(WonLevel win)
    {
        // A level brings its ghosts once, with the first win: all of them are new.
        if (GhostTournamentController.Instance.CountsPoints)
            Bank.Add(win.Level, newPoints: win.Ghosts, pointsOfLevel: win.Ghosts);
    }

    /// <summary>All five levels are won, or their time is over: what they have brought counts from now on.</summary>
    public static void PayOut()
    {
        var tournament = GhostTournamentController.Instance;
        var runsFiveLevels = LevelTournamentManager.Instance.CurrentTournament.HasFiveLevels;
        if (!tournament.CountsPoints || !runsFiveLevels)
            return;
        tournament.AddScore(Bank.Sum);
        Clear();
    }

    public static void Clear() => Bank.Clear();
}
