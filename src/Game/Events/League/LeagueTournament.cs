using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the two tournaments that count in the leagues, for blasts and for stars: a good place lifts the player into
/// the next league. <see cref="SlotTournament{T}"/> runs them, and calls the methods below at each step, in the order
/// in which they stand here.
/// </summary>
public abstract class LeagueTournament<T> : SlotTournament<T>
    where T : Component, new()
{
    /// <summary>The tournament is over, and it is known whether the player has won a prize.</summary>
    public static event Action<bool>? OnResultKnown;

    protected static LeagueManager Leagues => LeagueManager.Instance;

    public abstract LeagueTournamentType Kind { get; }

    protected override string EventTable => TournamentTables.Leagues;

    protected override string PrizeKey => LeagueTournaments.PrizeKey(Kind);

    // ---- How it asks the cloud ----

    protected override void AskForPlace(Action<RequestStatus> answer) =>
        LeagueJoining.JoinOrResume(TournamentId, Kind, answer);

    protected override void AskForList() => LeaguePlayers.Fetch(TournamentStartTime, SlotNumber, Leagues.League);

    protected override void SendScore() => LeaguePlayers.SendScore(OwnScore, TournamentId, PlayerName.OrShortId);

    /// <summary>The row has the player's name, too, and they may have chosen another since.</summary>
    protected override bool IsOutdated(TournamentPlayer row) =>
        base.IsOutdated(row) || row.Name != Standings.Readable(PlayerName.OrShortId);

    protected override void SendClaim(Action<RequestStatus> answer) =>
        PrizeClaim.Claim(TournamentTables.LeaguePlaces, TournamentId, answer);

    // ---- The player gets a place ----

    /// <summary>Nothing is left to get into, unless the place is refused.</summary>
    protected override void OnAskingForPlace() => Leagues.Entry.Close();

    /// <summary>
    /// Won levels go on counting for a place. The next of them, or the next look for events, asks again.
    /// </summary>
    protected override void OnPlaceRefused()
    {
        if (TournamentId == 0)
            Leagues.Entry.Reopen(Kind);
    }

    /// <summary>
    /// A player who has not been greeted in this tournament, as the game was closed before, still is.
    /// </summary>
    protected override void OnEndKnown()
    {
        if (EndClock.RemainingTime > 0 && !Settings.Has(LeagueManager.GreetedKey))
            ShouldShowStartScreen = true;
    }

    /// <summary>
    /// A tournament that has ended meanwhile greets nobody: the gift for getting in is paid without its window.
    /// </summary>
    protected override void OnPlaceTaken()
    {
        if (EndClock.RemainingTime <= 0)
            LeagueEntryGift.Pay();
    }

    protected override void OnBegun(bool isNew)
    {
        LeagueTournaments.SetCurrent(Kind);
        Settings.SetInt(SilentKey, 0);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ShowLeagueBox(true);

        // The list of players opens by itself after the next level; after a new start of the game it opens now, too.
        Leagues.ListNews.MakeDueAfterLevel();
        if (isNew)
            ReportBeginning();
        else
            Leagues.ListNews.MakeDueAtOnce();

        // The gift may also belong to an old place: the game was closed before the player could be told.
        if (LeagueEntryGift.IsOwed)
            AnnounceGift();
    }

    private void ReportBeginning()
    {
        Analytics.Instance.LogLeague(Leagues.League.ToString());
        PlayerCounters.CountBegunEvent($"{Kind}_Tournament");
    }

    private void AnnounceGift()
    {
        LeagueTournaments.StoreKind(Kind);
        Leagues.EntryNews.AnnounceWon();
    }

    // ---- While it runs ----

    /// <summary>
    /// Tells the box beside the board what the running level has brought. Levels of seasons count for no league.
    /// </summary>
    protected void TellLeagueScore(int points)
    {
        if (MapController.Instance != null && !MapController.Instance.State.IsSeason)
            TellLevelScore(points);
    }

    protected override void ReportListFetched()
    {
        LeagueWindows.QueueListIfDue();
        base.ReportListFetched();
    }

    // ---- The end ----

    protected override void OnTimeOver()
    {
        LeagueBank.Empty();
        ShouldShowStartScreen = false;
        MapQueue.RemoveAll(one => one.Name == Windows.Start);
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, Kind.ToString());
    }

    protected override void OnRanked(int rank, int score)
    {
        Leagues.ListNews.Cancel();
        Leagues.PlayerLeague.KeepResult(rank, score, Players.Count);
        LeagueTournaments.StoreKind(Kind);
    }

    protected override void TellResult(bool hasWon) => Listeners.Call(OnResultKnown, hasWon);

    protected override bool IsSettled => SettledLeagueTournament.Is(TournamentId);

    protected override void OnSettled()
    {
        SettledLeagueTournament.Note(TournamentId);
        LeagueChangeNews.MakeNext();
        PlayerLeague.SendResult();
    }

    /// <summary>The window with the prize, which leads on to this news, was closed with the game.</summary>
    protected override void OnPaidAfterRestart() => LeagueWindows.QueueLeagueChange();

    protected override void OnTakenElsewhere()
    {
        LeagueEntryGift.Pay();
        // The other device has told the player of their league, unless they had settled the result here before.
        if (!IsSettled)
            Leagues.PlayerLeague.ForgetResult();
    }

    protected override void OnReset() => Leagues.ResetCurrentTournament();
}
