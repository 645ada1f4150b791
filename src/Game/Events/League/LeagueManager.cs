using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's part in the leagues. They win points to get into a tournament (<see cref="Entry"/>), and compete there
/// with others of their league. In the end the best of them rise into the next league, and the last ones fall (<see
/// cref="Rules"/>). Each part has a class of its own; this one has what concerns them all.
/// </summary>
public sealed class LeagueManager : Singleton<LeagueManager>
{
    /// <summary>Settings key: set once a window has greeted the player in the tournament.</summary>
    internal const string GreetedKey = "IsShowedLeagueEntryPopup";

    internal static bool HasGreetedPlayer => Settings.Has(GreetedKey);

    internal static void MarkPlayerGreeted() => Settings.SetInt(GreetedKey, 1);

    /// <summary>
    /// Settings key: set once the player has tapped the tournament's button. Its template, Map/LeagueButton, names it,
    /// too.
    /// </summary>
    internal const string BadgeKey = "badge_league";

    // ---- The next tournament, before the player is in ----

    public LeagueEntry Entry { get; } = new();

    /// <summary>Tells the map that the player can get in, has got in, or is too late.</summary>
    public LeagueEntryNews EntryNews { get; } = new();

    // ---- The tournament that runs ----

    public LeagueRules Rules { get; } = new();

    /// <summary>Whether the list of its players still has to open by itself.</summary>
    public LeagueListNews ListNews { get; } = new();

    // ---- The player's league ----

    public PlayerLeague PlayerLeague { get; } = new();

    /// <summary>The league in which the player competes on this device.</summary>
    public LeagueType League => PlayerLeague.Competing;

    // ---- What concerns them all ----

    protected override void OnCreate()
    {
        base.OnCreate();
        PhoneSettings.MarkLeaguesStarted();
        ReadStored();
    }

    /// <summary>Goes on with what is stored of the present player.</summary>
    internal void ReadStored()
    {
        PlayerLeague.CompeteInOwn();
        Rules.ReadStored();
    }

    /// <summary>
    /// No tournament runs that the player could join: forgets all about the last one, and takes it off the map.
    /// </summary>
    public void ResetCurrentTournament()
    {
        Entry.Reset();
        ListNews.Cancel();
        LeagueTournaments.SetCurrent(LeagueTournamentType.None);
        // A result of which the player has not heard changes the league as a window tells them.
        if (!StoredLeagueResult.Exists)
            PlayerLeague.CompeteInOwn();
        LeagueRules.DeleteStored();

        // The next tournament greets the player again, and its button has a badge again.
        Settings.Delete(GreetedKey, BadgeKey);
        PhoneSettings.ClearLeagueTournament();
        MapQueue.RemoveAll(static entry => IsPlayerList(entry.Name));
        LeagueButtons.RefreshOnMap();
    }

    /// <summary>Whether a window shows the players of one of the tournaments.</summary>
    private static bool IsPlayerList(string window) =>
        Array.Exists(LeagueTournaments.Kinds, kind => LeagueTournaments.Require(kind).Windows.List == window);
}
