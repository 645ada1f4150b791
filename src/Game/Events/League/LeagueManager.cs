using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The leagues and the tournament that counts in them now.</summary>
public sealed class LeagueManager : Singleton<LeagueManager>
{
    public static LeaderBoardTournaments _currentRunningTournament = LeaderBoardTournaments.None;

    /// <summary>Scores count for getting into the league.</summary>
    public bool DoEntryCountStarted;

    /// <summary>What the map still has to show.</summary>
    public bool doShowEntryScreen, doShowEntryRewardScreen, doShowEntryCloseScreen, doShowLeaderboardScreen, doShowLeaderboardScreenAfterLevel;

    public bool DoShowedLeagueWinnerPopup, didPlayedLevel;

    public LeagueType CurrentLeagueType = LeagueType.Bronze;

    /// <summary>Points that get a player into the running tournament, and how many rise and fall at its end.</summary>
    public int MinimumScore;

    public string UpgradeValue = "", DegradeValue = "";

    /// <summary>The time to get into the league begins, pays its reward, ends.</summary>
    public event Action<bool>? OnTournamentEntryStart, OnTournamentEntryRewardScreen, OnTournamentEntryCloseScreen;

    public static LeaderBoardTournaments CurrentTournament => _currentRunningTournament;

    public void TellEntryStart(bool status) => Listeners.Call(OnTournamentEntryStart, status);

    public void TellEntryReward(bool status) => Listeners.Call(OnTournamentEntryRewardScreen, status);

    public void TellEntryClose(bool status) => Listeners.Call(OnTournamentEntryCloseScreen, status);

    // ---- Which tournament runs ----

    public void SetCurrentTournament(LeaderBoardTournaments kind) => _currentRunningTournament = kind;

    public void SetBlastTournamentPrefs(LeaderBoardTournamentDetails row) => TakeRules(row, LeaderBoardTournaments.Blast);

    public void SetStarTournamentPrefs(LeaderBoardTournamentDetails row) => TakeRules(row, LeaderBoardTournaments.Star);

    private void TakeRules(LeaderBoardTournamentDetails row, LeaderBoardTournaments kind)
    {
        (MinimumScore, UpgradeValue, DegradeValue) = (row.MinimumScore, row.UpgradeValue, row.DegradeValue);
        Settings.SetInt("League_MinimumScore", MinimumScore);
        Settings.SetInt("League_TournamentType", (int)kind);
    }

    /// <summary>The player has no place yet and may earn one.</summary>
    public void StartBlastTournamentEntryCount(LeaderBoardTournamentDetails row) => NoteEntry(row);

    public void StartStarTournamentEntryCount(LeaderBoardTournamentDetails row) => NoteEntry(row);

    private static void NoteEntry(LeaderBoardTournamentDetails row) => EventsToCome.Note($"{row.TournamentName} {row.Id} until {row.EndDate}: open from {row.MinimumScore} points");

    /// <summary>No tournament runs that the player could join.</summary>
    public void ResetCurrentTournamentDetails()
    {
        doShowEntryScreen = doShowEntryRewardScreen = doShowEntryCloseScreen = doShowLeaderboardScreen = doShowLeaderboardScreenAfterLevel = false;
        DoShowedLeagueWinnerPopup = DoEntryCountStarted = false;
        SetCurrentTournament(LeaderBoardTournaments.None);
        TournamentController.Instance.isRewardpopupViewed = false;
        foreach (var key in TournamentKeys) Settings.Delete(key);
        var waiting = EpisodeScreenManager.lst_popups.FindIndex(one => one.name is "Tournament" or "StarTournament-1");
        if (waiting >= 0) EpisodeScreenManager.lst_popups.RemoveAt(waiting);
    }

    private static readonly string[] TournamentKeys =
    [
        "League_DegradeValue", "League_UpgradeValue", "League_MinimumScore", "League_EntryScore", "League_BlastTournamentID", "League_StarTournamentID",
        "League_startScreen", "League_DefaultScoreUpdated", "IsShowedLeagueEntryPopup", "badge_league",
    ];

    /// <summary>The player's place in a tournament, as it is stored.</summary>
    /// <param name="prefix">Of the keys of this tournament.</param>
    internal static void ForgetPlace(string prefix)
    {
        foreach (var key in (string[])["TournamentId", "TournamentSlotId", "TournamentRewardClaimStatus", "TournamentTotalScore"]) Settings.SetInt(prefix + key, 0);
        Settings.SetText($"{prefix}TournamentStartTime", "");
    }

    public void DisplayLeagueStatusChangeScreen()
    {
    }

    public void DisplayEntryScreen(bool status)
    {
    }

    public void DisplayEntryRewardScreen()
    {
    }

    public void DisplayEntryClosePopup()
    {
    }

    /// <summary>The tournament over five levels counts here too.</summary>
    public void IncrementLeagueScoreLevel5()
    {
    }

    public void UpdateTournamentEntryScore(int score)
    {
    }
}
