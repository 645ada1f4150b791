using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the ranked tournaments that count in the leagues: a good place lifts the player into the next one.</summary>
public abstract class LeagueTournament<T> : SlotTournament<T> where T : Component, new()
{
    protected static LeagueManager League => LeagueManager.Instance;

    protected static DataBaseManager Cloud => DataBaseManager.instance;

    public abstract LeaderBoardTournaments Kind { get; }

    protected override string EventTable => DataBaseManager.LeagueTable;

    protected override string PrizeKey => LeagueManager.PrizeKey(Kind);

    private string IdText => TournamentId.ToString(CultureInfo.InvariantCulture);

    protected override void AskForPlace(Action<DataBaseManager.RequestStatus> answer) => Cloud.checkForTournamentSlotEntry(UserProfile.uniqueId, IdText, Kind.ToString(), answer);

    protected override void AskForList() => Cloud.GetLeaderBoardTournamentList(TournamentStartTime, TournamentSlotId, League.CurrentLeagueType.ToString());

    /// <summary>With the name that the player has by now.</summary>
    protected override void SendScore() => Cloud.UpdateLeaderBoardTournamentScore(TournamentTotalScore, IdText, OwnName);

    protected override bool IsOutdated(TournamentPlayersDetails row) => base.IsOutdated(row) || row.Name != Standings.Readable(OwnName);

    protected override void SendClaim(Action<DataBaseManager.RequestStatus> answer) => Cloud.UpdateLeaderBoardTournamentClaimStatus(IdText, answer);

    protected override void OnAsking()
    {
        League.GetMinimunDegradeCountForUsers();
        League.DoEntryCountStarted = false;
    }

    /// <summary>The player goes on getting in; the next look for events, or the next level won, tries again.</summary>
    protected override void OnRefused()
    {
        if (TournamentId == 0) League.DoEntryCountStarted = LeagueManager.CurrentTournament == Kind;
    }

    public override void CalculateTotalSeconds(string time)
    {
        base.CalculateTotalSeconds(time);
        if (Timer.TournamentRemainingTime > 0 && !Settings.Has(LeagueManager.GreetedKey)) doShowStartScreen = true;
    }

    /// <summary>The gift for getting in is given also if its window comes too late.</summary>
    protected override void OnPlaceTaken()
    {
        if (Timer.TournamentRemainingTime <= 0) League_EntryRewards.Pay();
    }

    protected override void OnBegun(bool isNew)
    {
        League.SetCurrentTournament(Kind);
        Settings.SetInt(SilentKey, 0);
        if (GamePlayUI.instance != null) GamePlayUI.instance.SetLeagueProgressContainerStatus(true);
        League.doShowLeaderboardScreenAfterLevel = true;
        if (!isNew) League.doShowLeaderboardScreen = true;
        else
        {
            Analytics.Instance.Log_LeagueUserCount(League.CurrentLeagueType.ToString());
            Cloud.UpdateUserTournamentCount($"{Kind}_Tournament");
        }

        if (!LeagueManager.OwesEntryGift) return;
        Settings.SetInt(LeagueManager.TypeKey, (int)Kind);
        // Also for an old place: the game was closed before the gift could be told of.
        League.CallEntryRewardEvent();
    }

    protected override void OnTimeOver()
    {
        LeagueManager.DeleteBankedScores();
        doShowStartScreen = false;
        EpisodeScreenManager.ForgetEntries(one => one.name == Windows.Start);
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, Kind.ToString());
    }

    protected override void OnRanked(int rank, int score)
    {
        League.doShowLeaderboardScreen = League.doShowLeaderboardScreenAfterLevel = false;
        League.KeepResult(Kind, rank, score, lstTournamentPlayersDetails.Count);
    }

    protected override void OnSettled() => League.SettleResult(TournamentId);

    protected override void OnPaidLate() => League.DisplayLeagueStatusChangeScreen();

    protected override bool IsSettled => LeagueManager.IsSettled(IdText);

    protected override void OnTakenElsewhere()
    {
        League_EntryRewards.Pay();
        // Otherwise it was this device, and the news is still to be told.
        if (!IsSettled) League.ForgetResult();
    }

    protected override void OnReset() => League.ResetCurrentTournamentDetails();

    public override void InvokeOntournamentListFetched()
    {
        League.DisplayWaitingList();
        base.InvokeOntournamentListFetched();
    }

    /// <summary>Levels of themes count for no league.</summary>
    protected static void TellLeagueScore(int score)
    {
        if (EpisodeScreenManager.instance != null && !EpisodeScreenManager.instance.EpisodeData._isSpecialEpisode) TellLevelScore(score);
    }
}
