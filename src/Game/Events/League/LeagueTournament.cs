using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the two tournaments that count in the leagues, for blasts and for stars: a good place lifts the player into
/// the next league. <see cref="SlotTournament{T}"/> runs them, and calls what the leagues add in this order:
/// <code>
/// OnPlaceTaken, OnStarted, OnListFetched    the player has a place
/// OnTimeOver, OnRanked, AnnounceResult      the time is over
/// OnSettled                                 the prize is paid here, or there is none
/// OnPrizeClaimedElsewhere                   in place of that: another device has paid the prize
/// OnReset                                   the tournament is forgotten
/// OnPaidAfterRestart                        last, if the game was closed before the prize was paid
/// </code>
/// </summary>
/// <param name="kind">What brings points.</param>
/// <param name="settingsPrefix">Stands before the names of its settings.</param>
public abstract class LeagueTournament<T>(LeagueTournamentType kind, string settingsPrefix) : SlotTournament<T>
    where T : Component, new()
{
    /// <summary>The tournament is over, and it is known whether the player has won a prize.</summary>
    public static event Action<bool>? OnResultKnown;

    private static LeagueManager Leagues => LeagueManager.Instance;

    private LeagueTournamentType Kind { get; } = kind;

    private protected override ISlotCloud Cloud { get; } = new LeagueCloud(kind);

    private protected override TournamentNames Names { get; } =
        new(TournamentTables.Leagues, settingsPrefix, LeagueTournaments.PrizeKey(kind));

    // ---- 1. The player has a place ----

    /// <summary>
    /// The player is greeted once, also if the game was closed before. A tournament that has ended meanwhile greets
    /// nobody: the gift for getting in is paid without its window.
    /// </summary>
    protected override void OnPlaceTaken()
    {
        var hasTimeLeft = EndClock.RemainingTime > 0;
        if (!hasTimeLeft)
            LeagueEntryGift.Give();
        else if (!LeagueManager.HasGreetedPlayer)
            ShouldShowStartScreen = true;
    }

    /// <summary>
    /// The player takes part. A level that they have started meanwhile may get the box with their points.
    /// </summary>
    protected override void OnStarted(bool isNew)
    {
        TournamentWarning.AllowAgain(Kind);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.UpdateLeagueBox();
        ShowListSoon(isNew);
        if (isNew)
            ReportStart();
        if (LeagueEntryGift.IsOwed)
            AnnounceGift();
    }

    /// <summary>
    /// The list of players opens by itself after the next win on the road. After a new start of the game it opens now,
    /// too.
    /// </summary>
    private static void ShowListSoon(bool isNew)
    {
        Leagues.ListNews.MakeDueAfterLevel();
        if (!isNew)
            Leagues.ListNews.MakeDueNow();
    }

    private void ReportStart()
    {
        Analytics.Instance.LogLeague(Leagues.League.ToString());
        PlayerCounters.CountStartedEvent($"{Kind}_Tournament");
    }

    /// <summary>The player has just got in, or the game was closed before they could be told.</summary>
    private void AnnounceGift()
    {
        LeagueTournaments.StoreKind(Kind);
        Leagues.EntryNews.AnnounceWon();
    }

    /// <summary>The list that was to open now can do so: it is there.</summary>
    protected override void OnListFetched() => LeagueWindows.QueueListIfDue();

    // ---- 2. The time is over ----

    /// <summary>Nothing greets the player in the tournament any more, and what they win counts no more.</summary>
    protected override void OnTimeOver()
    {
        LeagueBank.Clear();
        ShouldShowStartScreen = false;
        MapQueue.RemoveAll(one => one.Name == Windows.Start);
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, Kind.ToString());
    }

    /// <summary>The player's rank decides which league they come into.</summary>
    protected override void OnRanked(int rank, int score)
    {
        Leagues.ListNews.Cancel();
        LeagueResult.Store(rank, score, Players.Count);
        LeagueTournaments.StoreKind(Kind);
    }

    protected override void AnnounceResult(bool hasWon) => Listeners.Call(OnResultKnown, hasWon);

    // ---- 3. The prize is taken, or the player has seen that there is none ----

    /// <summary>The player rises, falls or stays in their league from now on. The next window tells them.</summary>
    protected override void OnSettled(int tournamentId)
    {
        SettledLeagueTournament.MarkSettled(tournamentId);
        LeagueChangeNews.MakeDue();
        LeagueResult.Count();
    }

    /// <summary>No window of the prize is open, which would lead on to the news of the player's league.</summary>
    protected override void OnPaidAfterRestart() => LeagueWindows.QueueLeagueChange();

    /// <summary>Another device has paid the prize, and told the player of their league.</summary>
    protected override void OnPrizeClaimedElsewhere()
    {
        LeagueEntryGift.Give();
        // If it was settled here, too, this device goes on with the news of the league.
        var wasSettledHere = SettledLeagueTournament.IsSettled(TournamentId);
        if (!wasSettledHere)
            LeagueResult.Discard();
    }

    /// <summary>The tournament is forgotten, at its end or before.</summary>
    protected override void OnReset() => Leagues.ResetCurrentTournament();
}
