using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The crowns for wins in a row. The store holds "crowns_last level".</summary>
public partial class GamePlayUI
{
    private const int MostCrowns = 5;

    public static void CountWinStreak(WonLevel win)
    {
        if (CountsForStreak) instance!.SetTrophyLevelSatus(win.Level);
    }

    public static void EndWinStreak(StartedLevel lost)
    {
        if (CountsForStreak) instance!.ResetTrophyLevelSatus(lost.Level);
    }

    private static bool CountsForStreak =>
        !TournamentManager.Instance.IsTournamentLevelRunning && !IsMapSpecial && Settings.Has(TrophyTournamentManager.ToldKey);

    /// <summary>A level has been won: one crown more, when it was started while the event ran and is a new one.</summary>
    public void SetTrophyLevelSatus(int levelNo)
    {
        if (!IsStreakCounted) return;
        // Also if the map has yet to tell that the last row is lost.
        if (!Settings.Has(TrophyTournamentManager.StreakKey) && levelNo >= UserProfile.LastUnlokedLevel)
        {
            StoreStreak(1, levelNo);
            Settings.Delete(TrophyTournamentManager.LevelKey);
            return;
        }

        var parts = Settings.GetText(TrophyTournamentManager.StreakKey, $"1_{levelNo}").Split('_');
        var (crowns, last) = parts.Length < 2 ? (1, 20) : (parts[0].TryParseInt(1), parts[1].TryParseInt(1));
        if (Settings.GetInt(TrophyTournamentManager.LevelKey) != levelNo) return;
        Settings.Delete(TrophyTournamentManager.LevelKey);
        if (levelNo <= last || levelNo < UserProfile.LastUnlokedLevel) return;

        var session = SessionManager.Instance;
        if (session.isTrophy_UserProperty_Logged && session.UserProperty_logged_session < session.SessionCount)
            Reset_Trophy_Userproperty_Count();
        if (crowns >= MostCrowns && !session.isTrophy_UserProperty_Logged) CountFullStreak(session);
        StoreStreak(Math.Min(crowns + 1, MostCrowns), levelNo);
    }

    /// <summary>A level has been lost: losing a new one ends the row.</summary>
    public void ResetTrophyLevelSatus(int levelNo)
    {
        var trophies = TrophyTournamentManager.Instance;
        if (!IsStreakCounted || !Settings.Has(TrophyTournamentManager.StreakKey)) return;
        var last = trophies.GetLastTrophyLevel();
        Settings.Delete(TrophyTournamentManager.LevelKey);
        if (levelNo > last && levelNo >= UserProfile.LastUnlokedLevel)
        {
            // A crown that the map has not shown yet is not missed.
            trophies.isLossTrophy = trophies.TrophyStatusCount > 0;
            Settings.Delete(TrophyTournamentManager.StreakKey);
        }

        var session = SessionManager.Instance;
        if (!session.isTrophy_UserProperty_Logged && session._start_trophy_count != 0) session._start_trophy_count = session.trophyCount = 0;
    }

    public void Reset_Trophy_Userproperty_Count()
    {
        var session = SessionManager.Instance;
        session.isTrophy_UserProperty_Logged = false;
        session.UserProperty_logged_session = session._start_trophy_count = session.trophyCount = 0;
    }

    /// <summary>The very last win counts, too, though no new level is left then.</summary>
    private static bool IsStreakCounted => TrophyTournamentManager.IsOpen && Trophy_Timer.Instance.TrophyTime > 0;

    private static void StoreStreak(int crowns, int level) =>
        Settings.SetText(TrophyTournamentManager.StreakKey, string.Create(CultureInfo.InvariantCulture, $"{crowns}_{level}"));

    /// <summary>Players who go on winning with all crowns are told apart, once a session.</summary>
    private static void CountFullStreak(SessionManager session)
    {
        const string countKey = "trophy_userproperty_count";
        const int needed = 5;
        session._start_trophy_count = 1;
        if (++session.trophyCount < needed) return;
        session.isTrophy_UserProperty_Logged = true;
        session.UserProperty_logged_session = session.SessionCount;
        var count = Settings.GetInt(countKey) + 1;
        Settings.SetInt(countKey, count);
        Analytics.Instance.SetUserProperty_New("trophy", count.ToString(CultureInfo.InvariantCulture));
    }
}
