using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's part in the leagues. First they win points to get into a tournament, which <see cref="Entry"/> counts;
/// then they share a slot with others of their league, and in the end the best of it rise and the last ones fall. Here
/// is which tournament runs.
/// </summary>
public sealed partial class LeagueManager : Singleton<LeagueManager>
{
    /// <summary>Settings key: the kind of the last tournament, as a number. This version only writes it.</summary>
    public const string TypeKey = "League_TournamentType";

    /// <summary>Settings key: set once a window has greeted the player in the tournament.</summary>
    internal const string GreetedKey = "IsShowedLeagueEntryPopup";

    /// <summary>
    /// Settings key: set once the player has looked behind the tournament's button. Its template, Map/LeagueButton,
    /// names it, too.
    /// </summary>
    internal const string BadgeKey = "badge_league";

    /// <summary>Settings key that this version only deletes.</summary>
    private const string UnusedScoreKey = "League_DefaultScoreUpdated";

    /// <summary>
    /// The kinds of tournament that can run. If both have something to settle, the first comes first.
    /// </summary>
    internal static readonly LeagueTournamentType[] Kinds = [LeagueTournamentType.Blast, LeagueTournamentType.Star];

    /// <summary>How far the player is with getting into the next tournament.</summary>
    public LeagueEntry Entry { get; } = new();

    /// <summary>Whether the list of players still has to open by itself.</summary>
    public LeagueListNews ListNews { get; } = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        // Nothing in this edition reads it.
        Settings.SetInt("League_Firstlaunch", 1);
        ReadStored();
    }

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored()
    {
        League = OwnLeague;
        ReadRules();
    }

    // ---- Which tournament runs ----

    /// <summary>The kind of tournament that runs or can be entered.</summary>
    public static LeagueTournamentType CurrentTournament { get; private set; } = LeagueTournamentType.None;

    /// <summary>The tournament that runs or can be entered; null between two.</summary>
    public static ISlotTournament? Running => Of(CurrentTournament);

    /// <returns>Null for <see cref="LeagueTournamentType.None"/>.</returns>
    public static ISlotTournament? Of(LeagueTournamentType kind) =>
        kind switch
        {
            LeagueTournamentType.Blast => BlastTournamentController.Instance,
            LeagueTournamentType.Star => StarTournamentController.Instance,
            _ => null,
        };

    /// <param name="kind">One of <see cref="Kinds"/>.</param>
    internal static ISlotTournament Require(LeagueTournamentType kind) =>
        Of(kind) ?? throw new ArgumentOutOfRangeException(nameof(kind), kind, "There is no such tournament");

    /// <summary>The kind that the cloud calls so; None for any other text.</summary>
    internal static LeagueTournamentType ParseKind(string name) =>
        name switch
        {
            nameof(LeagueTournamentType.Blast) => LeagueTournamentType.Blast,
            nameof(LeagueTournamentType.Star) => LeagueTournamentType.Star,
            _ => LeagueTournamentType.None,
        };

    public void SetCurrentTournament(LeagueTournamentType kind) => CurrentTournament = kind;

    internal static void StoreKind(LeagueTournamentType kind) => Settings.SetInt(TypeKey, (int)kind);

    /// <summary>The setting with the prize for the player's place.</summary>
    internal static string PrizeKey(LeagueTournamentType kind) => $"League_{kind}_Rewards";

    // ---- Between two tournaments ----

    /// <summary>
    /// No tournament runs that the player could join: forgets all about the last one, and takes it off the map.
    /// </summary>
    public void ResetCurrentTournament()
    {
        Entry.Forget();
        ListNews.Cancel();
        SetCurrentTournament(LeagueTournamentType.None);
        ReturnToOwnLeague();
        ForgetRules();
        ForgetWhatWasSeen();
        TakeOffMap();
    }

    /// <summary>The last tournament may have been one of another league.</summary>
    private void ReturnToOwnLeague()
    {
        // A result of which the player has not heard changes the league as a window tells them.
        if (!StoredLeagueResult.Exists)
            League = OwnLeague;
    }

    /// <summary>The next tournament greets the player again, and its button has a badge again.</summary>
    private static void ForgetWhatWasSeen() => Settings.Delete(GreetedKey, BadgeKey, UnusedScoreKey);

    private static void TakeOffMap()
    {
        MapQueue.RemoveAll(static entry => IsPlayerList(entry.Name));
        if (MapScreen.Instance != null)
            MapScreen.Instance.LeagueButtons.HideAll();
    }

    /// <summary>Whether a window shows the players of one of the tournaments.</summary>
    private static bool IsPlayerList(string window) =>
        Array.Exists(Kinds, kind => Require(kind).Windows.List == window);

    // ---- The list of players ----

    /// <summary>The player has chosen a name. Others are called by a number in the lists.</summary>
    public static bool HasOwnName =>
        PlayerName.Shown is { Length: > 0 } name && name != PlayerName.Guest && name != PlayerName.ShortId;

    /// <summary>Seconds between two looks at the list.</summary>
    public int GetRequestInterval()
    {
        const int usualMinutes = 5,
            secondsAMinute = 60;
        // Under this name the cloud's constants are stored.
        const string minutesKey = nameof(ConstantRow.LeaderboardRequestTime);
        return Settings.GetInt(minutesKey, usualMinutes) * secondsAMinute;
    }
}
