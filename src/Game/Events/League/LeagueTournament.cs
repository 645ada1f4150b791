using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the ranked tournaments that count in the leagues: a good place lifts the player into the next one.</summary>
public abstract class LeagueTournament<T> : SlotTournament<T> where T : Component, new()
{
    protected static LeagueManager Leagues => LeagueManager.Instance;

    protected static CloudGateway Cloud => CloudGateway.Instance;

    public abstract LeagueTournamentType Kind { get; }

    protected override string EventTable => CloudGateway.LeagueTable;

    protected override string PrizeKey => LeagueManager.PrizeKey(Kind);

    private string IdText => TournamentId.ToString(CultureInfo.InvariantCulture);

    protected override void AskForPlace(Action<CloudGateway.RequestStatus> answer) => Cloud.JoinOrResumeLeagueTournament(UserProfile.PlayerId, IdText, Kind.ToString(), answer);

    protected override void AskForList() => Cloud.FetchLeaguePlayers(TournamentStartTime, SlotNumber, Leagues.League.ToString());

    /// <summary>With the name that the player has by now.</summary>
    protected override void SendScore() => Cloud.SendLeagueScore(OwnScore, IdText, OwnName);

    protected override bool IsOutdated(TournamentPlayer row) => base.IsOutdated(row) || row.Name != Standings.Readable(OwnName);

    protected override void SendClaim(Action<CloudGateway.RequestStatus> answer) => Cloud.ClaimLeaguePrize(IdText, answer);

    protected override void OnAsking() => Leagues.EndEntry();

    /// <summary>The player goes on getting in; the next look for events, or the next level won, tries again.</summary>
    protected override void OnRefused()
    {
        if (TournamentId == 0) Leagues.ResumeEntry(Kind);
    }

    public override void SetEnd(string end)
    {
        base.SetEnd(end);
        if (EndClock.RemainingTime > 0 && !Settings.Has(LeagueManager.GreetedKey)) AnnounceStart();
    }

    /// <summary>The gift for getting in is given also if its window comes too late.</summary>
    protected override void OnPlaceTaken()
    {
        if (EndClock.RemainingTime <= 0) LeagueEntryRewards.Pay();
    }

    protected override void OnBegun(bool isNew)
    {
        Leagues.SetCurrentTournament(Kind);
        Settings.SetInt(SilentKey, 0);
        if (LevelScreen.Instance != null) LevelScreen.Instance.ShowLeagueBox(true);
        Leagues.ListNews.ShowAfterLevel();
        if (!isNew) Leagues.ListNews.ShowAtOnce();
        else
        {
            Analytics.Instance.LogLeague(Leagues.League.ToString());
            Cloud.CountBegunEvent($"{Kind}_Tournament");
        }

        if (!LeagueManager.OwesEntryGift) return;
        Settings.SetInt(LeagueManager.TypeKey, (int)Kind);
        // Also for an old place: the game was closed before the gift could be told of.
        Leagues.AnnounceEntryWon();
    }

    protected override void OnTimeOver()
    {
        LeagueManager.DeleteBankedScores();
        NoteStartTold();
        MapController.ForgetEntries(one => one.Name == Windows.Start);
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, Kind.ToString());
    }

    protected override void OnRanked(int rank, int score)
    {
        Leagues.ListNews.Forget();
        Leagues.KeepResult(Kind, rank, score, Players.Count);
    }

    protected override void OnSettled() => Leagues.SettleResult(TournamentId);

    protected override void OnPaidLate() => Leagues.QueueLeagueChange();

    protected override bool IsSettled => LeagueManager.IsSettled(IdText);

    protected override void OnTakenElsewhere()
    {
        LeagueEntryRewards.Pay();
        // Otherwise it was this device, and the news is still to be told.
        if (!IsSettled) Leagues.ForgetResult();
    }

    protected override void OnReset() => Leagues.ResetCurrentTournament();

    public override void ReportListFetched()
    {
        Leagues.QueueWaitingList();
        base.ReportListFetched();
    }

    /// <summary>Levels of themes count for no league.</summary>
    protected static void TellLeagueScore(int score)
    {
        if (MapController.Instance != null && !MapController.Instance.State.IsTheme) TellLevelScore(score);
    }
}
