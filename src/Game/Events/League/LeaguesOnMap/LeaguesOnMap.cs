using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player of their tournament in the leagues while they look at the map: that they can get in, have got in or
/// are too late, and that it is over. <see cref="LeagueNews"/> tells the same when they return to the map.
/// </summary>
public sealed class LeaguesOnMap : MapListener
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    protected override void Listen()
    {
        BlastTournamentController.OnResultKnown += OnResultKnown;
        StarTournamentController.OnResultKnown += OnResultKnown;
        Leagues.EntryNews.Opened += OnEntryOpened;
        Leagues.EntryNews.Won += OnEntryWon;
        Leagues.EntryNews.Missed += OnEntryMissed;
    }

    protected override void StopListening()
    {
        BlastTournamentController.OnResultKnown -= OnResultKnown;
        StarTournamentController.OnResultKnown -= OnResultKnown;
        if (!LeagueManager.HasInstance)
            return;
        Leagues.EntryNews.Opened -= OnEntryOpened;
        Leagues.EntryNews.Won -= OnEntryWon;
        Leagues.EntryNews.Missed -= OnEntryMissed;
    }

    // ---- Getting in ----

    private static void OnEntryOpened()
    {
        LeagueButtons.RefreshOnMap();
        AnnounceNow(LeagueNews.Entry);
    }

    /// <summary>The gift is told of at once, though the player's place may still be on its way.</summary>
    private static void OnEntryWon() =>
        AnnounceNow(LeagueNews.EntryGift with { IsPending = () => LeagueEntryGift.IsOwed });

    private static void OnEntryMissed()
    {
        LeagueButtons.RefreshOnMap();
        AnnounceNow(LeagueNews.EntryMissed);
    }

    private static void AnnounceNow(News news)
    {
        if (Map.ShowsTournament || !news.IsPending())
            return;
        InputController.Instance.DisableInputFor(LeagueWindows.InputPause);
        news.Announce();
    }

    // ---- The tournament is over ----

    private static void OnResultKnown(bool hasWon)
    {
        if (LeagueNews.HasEndedWithoutPrize)
        {
            LeagueWindows.QueueEnd();
            return;
        }

        // The list leads on to the prize, unless the player has come to that already.
        var isPrizeKnown = hasWon && (LeagueWindows.IsPrizeOpen || SettledLeagueTournament.IsPrizeTaken);
        if (!isPrizeKnown)
            LeagueWindows.QueueList();
    }
}
