using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's part in the leagues. First they win points to get into a tournament, which <see cref="Entry"/> counts.
/// Then they compete there with others of their league; in the end the best of them rise and the last ones fall.
/// </summary>
public sealed class LeagueManager : Singleton<LeagueManager>
{
    /// <summary>Settings key: set once a window has greeted the player in the tournament.</summary>
    internal const string GreetedKey = "IsShowedLeagueEntryPopup";

    /// <summary>
    /// Settings key: set once the player has looked behind the tournament's button. Its template, Map/LeagueButton,
    /// names it, too.
    /// </summary>
    internal const string BadgeKey = "badge_league";

    /// <summary>
    /// Settings keys that nothing here reads. For other versions of the game the first is written, and the second
    /// deleted.
    /// </summary>
    private const string OldLaunchKey = "League_Firstlaunch",
        OldScoreKey = "League_DefaultScoreUpdated";

    /// <summary>How far the player is with getting into the next tournament.</summary>
    public LeagueEntry Entry { get; } = new();

    /// <summary>What the map tells the player about getting into the next tournament.</summary>
    public LeagueEntryNews EntryNews { get; } = new();

    /// <summary>Whether the list of players still has to open by itself.</summary>
    public LeagueListNews ListNews { get; } = new();

    public LeagueRules Rules { get; } = new();

    public PlayerLeague PlayerLeague { get; } = new();

    /// <summary>The league in which the player competes on this device.</summary>
    public LeagueType League => PlayerLeague.Competing;

    protected override void OnCreate()
    {
        base.OnCreate();
        Settings.SetInt(OldLaunchKey, 1);
        ReadStored();
    }

    /// <summary>Goes on with what is stored of the present player.</summary>
    internal void ReadStored()
    {
        PlayerLeague.CompeteInOwn();
        Rules.ReadStored();
    }

    // ---- Between two tournaments ----

    /// <summary>
    /// No tournament runs that the player could join: forgets all about the last one, and takes it off the map.
    /// </summary>
    public void ResetCurrentTournament()
    {
        Entry.Forget();
        ListNews.Cancel();
        LeagueTournaments.SetCurrent(LeagueTournamentType.None);
        // A result of which the player has not heard changes the league as a window tells them.
        if (!StoredLeagueResult.Exists)
            PlayerLeague.CompeteInOwn();
        LeagueRules.DeleteStored();
        ForgetWhatWasSeen();
        TakeOffMap();
    }

    /// <summary>The next tournament greets the player again, and its button has a badge again.</summary>
    private static void ForgetWhatWasSeen() => Settings.Delete(GreetedKey, BadgeKey, OldScoreKey);

    private static void TakeOffMap()
    {
        MapQueue.RemoveAll(static entry => IsPlayerList(entry.Name));
        if (MapScreen.Instance != null)
            MapScreen.Instance.LeagueButtons.HideAll();
    }

    /// <summary>Whether a window shows the players of one of the tournaments.</summary>
    private static bool IsPlayerList(string window) =>
        Array.Exists(LeagueTournaments.Kinds, kind => LeagueTournaments.Require(kind).Windows.List == window);
}
