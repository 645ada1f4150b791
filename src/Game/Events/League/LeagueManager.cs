using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's league, and the tournament that decides about it. First the player wins points to get in; then they
/// share a slot with others of their league, and in the end the best of it rise and the last ones fall. Each of these
/// steps has a file of its own.
/// </summary>
public sealed partial class LeagueManager : Singleton<LeagueManager>
{
    /// <summary>Settings key: the kind of the last tournament, as a number. This version only writes it.</summary>
    public const string TypeKey = "League_TournamentType";

    /// <summary>Settings key: set once the player has seen that there is a tournament to get into.</summary>
    public const string SeenKey = "League_startScreen";

    /// <summary>Settings key: set once a window has greeted the player in the tournament.</summary>
    internal const string GreetedKey = "IsShowedLeagueEntryPopup";

    /// <summary>
    /// Settings key: set once the player has looked behind the tournament's button. Its template, Map/LeagueButton,
    /// names it, too.
    /// </summary>
    internal const string BadgeKey = "badge_league";

    private const string LeagueKey = "CurrentLeagueStatus";

    /// <summary>
    /// The kinds of tournament that can run. If both have something to settle, the first comes first.
    /// </summary>
    internal static readonly LeagueTournamentType[] Kinds = [LeagueTournamentType.Blast, LeagueTournamentType.Star];

    /// <summary>Settings that belong to one tournament, and go with it.</summary>
    private static readonly string[] TournamentKeys =
    [
        DegradeKey, UpgradeKey, TargetKey, EntryScoreKey, .. Kinds.Select(EntryIdKey), SeenKey, "League_DefaultScoreUpdated", GreetedKey, BadgeKey,
    ];

    protected override void OnCreate()
    {
        base.OnCreate();
        Settings.SetInt("League_Firstlaunch", 1);
        ReadStored();
    }

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored()
    {
        League = OwnLeague;
        ReadRules();
    }

    // ---- The league ----

    /// <summary>
    /// The league in which the player competes. While a tournament lasts, this may be another than
    /// <see cref="OwnLeague"/>.
    /// </summary>
    public LeagueType League { get; private set; } = LeagueType.Bronze;

    /// <summary>
    /// The league that the player belongs to. They may have risen or fallen on another device since they joined the
    /// tournament.
    /// </summary>
    internal static LeagueType OwnLeague
    {
        get
        {
            var stored = Settings.GetInt(LeagueKey, (int)LeagueType.Bronze);
            return (LeagueType)Math.Clamp(stored, (int)LeagueType.Bronze, (int)LeagueType.Ruby);
        }
        private set => Settings.SetInt(LeagueKey, (int)value);
    }

    /// <summary>
    /// The cloud says which league the player belongs to. A tournament that runs goes on in the old one.
    /// </summary>
    internal void SetOwnLeague(LeagueType league)
    {
        OwnLeague = league;
        var hasPlace = Running is { TournamentId: not 0 };
        if (!hasPlace)
            League = league;
    }

    /// <summary>
    /// The cloud says in which league the player has joined the tournament. They compete there until it is over.
    /// </summary>
    internal void CompeteIn(LeagueType league)
    {
        if (league == League)
            return;
        League = league;
        if (MapScreen.Instance != null)
            MapLeagueShield.RefreshOnMap();
    }

    /// <summary>The player belongs to this league and competes in it, whatever tournament runs.</summary>
    internal void MoveTo(LeagueType league) => League = OwnLeague = league;

    /// <summary>The league that the cloud calls so; 0 for any other text.</summary>
    internal static LeagueType ParseLeague(string name) =>
        (LeagueType)(Array.IndexOf(Enum.GetNames<LeagueType>(), name) + 1);

    // ---- The tournament ----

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

    /// <summary>No tournament runs that the player could join.</summary>
    public void ResetCurrentTournament()
    {
        CloseEntry();
        ShouldShowEntryCloseScreen = false;
        ListNews.Cancel();
        SetCurrentTournament(LeagueTournamentType.None);
        // If a result still has to be told, the league changes with that news.
        if (!IsResultWaiting)
            League = OwnLeague;
        LeagueEntryClock.Instance.MoveEnd(TimeSpan.Zero);
        Settings.Delete(TournamentKeys);
        TakeOffMap();
    }

    private static void TakeOffMap()
    {
        MapController.ForgetEntries(static entry => Array.Exists(Kinds, kind => entry.Name == Of(kind)!.Windows.List));
        if (MapScreen.Instance != null)
            MapScreen.Instance.HideLeagues();
    }

    /// <summary>The player has chosen a name. Others are called by a number in the lists.</summary>
    public static bool HasOwnName =>
        UserProfile.Instance.GetUserName(false) is { Length: > 0 } name
        && name != UserProfile.GuestName
        && name != UserProfile.Instance.GetOwnShortId();

    /// <summary>Seconds between two looks at the list.</summary>
    public int GetRequestInterval()
    {
        const int usualMinutes = 5,
            secondsAMinute = 60;
        return Settings.GetInt(nameof(CloudGateway.ConstantRow.LeaderboardRequestTime), usualMinutes) * secondsAMinute;
    }
}
