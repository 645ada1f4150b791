using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The crowns for wins in a row. The store holds "crowns_last level".</summary>
public partial class LevelScreen
{
    private const int MostCrowns = 5;

    public static void CountWinStreak(WonLevel win)
    {
        if (CountsForStreak) Instance!.AddCrown(win.Level);
    }

    public static void EndWinStreak(StartedLevel lost)
    {
        if (CountsForStreak) Instance!.LoseCrowns(lost.Level);
    }

    private static bool CountsForStreak =>
        !TournamentManager.Instance.IsInTournament && !IsThemeLevel && Settings.Has(TrophyTournamentManager.ToldKey);

    /// <summary>A level has been won: one crown more, when it was started while the event ran and is a new one.</summary>
    public void AddCrown(int levelNumber)
    {
        if (!IsStreakCounted) return;
        // Also if the map has yet to tell that the last row is lost.
        if (!Settings.Has(TrophyTournamentManager.StreakKey) && levelNumber >= UserProfile.LastUnlockedLevel)
        {
            StoreStreak(1, levelNumber);
            Settings.Delete(TrophyTournamentManager.LevelKey);
            return;
        }

        var parts = Settings.GetText(TrophyTournamentManager.StreakKey, $"1_{levelNumber}").Split('_');
        var (crowns, last) = parts.Length < 2 ? (1, 20) : (parts[0].ToIntOrDefault(1), parts[1].ToIntOrDefault(1));
        if (Settings.GetInt(TrophyTournamentManager.LevelKey) != levelNumber) return;
        Settings.Delete(TrophyTournamentManager.LevelKey);
        if (levelNumber <= last || levelNumber < UserProfile.LastUnlockedLevel) return;

        TrophyTournamentManager.Instance.FullStreak.CountWin(crowns >= MostCrowns);
        StoreStreak(Math.Min(crowns + 1, MostCrowns), levelNumber);
    }

    /// <summary>A level has been lost: losing a new one ends the row.</summary>
    public void LoseCrowns(int levelNumber)
    {
        var trophies = TrophyTournamentManager.Instance;
        if (!IsStreakCounted || !Settings.Has(TrophyTournamentManager.StreakKey)) return;
        var last = trophies.LastCountedLevel;
        Settings.Delete(TrophyTournamentManager.LevelKey);
        if (levelNumber > last && levelNumber >= UserProfile.LastUnlockedLevel) trophies.LoseStreak();

        trophies.FullStreak.Lose();
    }

    /// <summary>The very last win counts, too, though no new level is left then.</summary>
    private static bool IsStreakCounted => TrophyTournamentManager.IsUnlocked && TrophyClock.Instance.RemainingTime > 0;

    private static void StoreStreak(int crowns, int level) =>
        Settings.SetText(TrophyTournamentManager.StreakKey, string.Create(CultureInfo.InvariantCulture, $"{crowns}_{level}"));
}
