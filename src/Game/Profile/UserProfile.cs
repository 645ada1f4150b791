using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player, for the whole session: who they are, and which levels they have reached. As the game starts, this opens
/// the files that keep all that they have; <see cref="ProfileLoading"/> reads them over the next frames.
/// </summary>
public sealed class UserProfile : Component
{
    /// <summary>None until the player has agreed to the terms.</summary>
    public static UserProfile Instance = null!;

    // ---- Who plays ----

    /// <summary>Settings key of <see cref="PlayerId"/>.</summary>
    internal const string IdKey = "UserUniqueId";

    /// <summary>The player in the cloud: a region, ":" and a long id. Empty until the cloud has given one.</summary>
    public static string PlayerId { get; private set; } = "";

    internal static void KeepId(string id) => Settings.SetText(IdKey, PlayerId = id);

    // ---- What they have ----

    public ProfileFiles Files { get; } = new();

    /// <summary>What the player has bought with money.</summary>
    public PurchaseHistory Purchases { get; }

    /// <summary>Coins and powers have been read. Until then others see none.</summary>
    internal bool IsLoaded { get; set; }

    /// <summary>Events that were stored run again. Until then nobody can tell which of them are over.</summary>
    public bool HaveEventsResumed { get; internal set; }

    public UserProfile() => Purchases = new PurchaseHistory(Files.Purchases);

    protected override void OnCreate()
    {
        EditionSettings.Reset();
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        Episodes.ReadBuiltIn();
        PlayerAvatar.LoadChoices();
        PlayerId = Settings.GetText(IdKey, PlayerId);

        Files.Open();
        StartRoutine(nameof(LoadInSteps));
        PlayerAvatar.ChooseIfNone();
        // The settings were lost, but the player's file may still say whose it is.
        if (PlayerId.Length == 0)
            CoinLedger.Current.RestoreOwner();
        BuildInfo.Read();
        BuildInfo.NoteVersion();
    }

    /// <summary>A routine of its own, as the tool LevelCheck stops it by its name.</summary>
    private IEnumerator<Wait> LoadInSteps() => ProfileLoading.Run(this);

    // ---- Levels ----

    /// <summary>Levels in an episode of the map.</summary>
    public const int LevelsPerEpisode = 40;

    /// <summary>The episodes of the road.</summary>
    public EpisodeList Episodes { get; } = new();

    /// <summary>The newest level of the road that the player can play; 0 until the records have been read.</summary>
    public static int LastUnlockedLevel { get; private set; }

    /// <summary>Players open the road level by level. Makers of levels try out any of them.</summary>
    public static bool IsOpen(int level) => level <= LastUnlockedLevel || GameEditor.IsMakingLevels;

    /// <summary>
    /// The level that is played, or will be next. Levels of events have the same numbers as those of the road:
    /// <see cref="PlayedEventName"/> tells which are meant.
    /// </summary>
    public static int CurrentLevel { get; private set; } = 1;

    /// <summary>
    /// The event whose map or level the player sees; empty on the road and in its levels, and while there is no player.
    /// </summary>
    public static string PlayedEventName
    {
        get
        {
            if (Instance == null)
                return "";
            if (LevelScreen.IsSeasonLevel)
                return Seasons.Current;
            var tournaments = TimedEvents.Instance;
            return tournaments.IsInTournament ? tournaments.GetLevelTournamentName() : "";
        }
    }

    /// <summary>How many levels the road has. The first value holds until its episodes have been read.</summary>
    public static int TotalLevels { get; private set; } = 2120;

    public static void SetCurrentLevel(int levelNumber) => CurrentLevel = levelNumber;

    /// <summary>No new level is left, until another episode is published.</summary>
    public static bool HasWonAll =>
        LastUnlockedLevel == TotalLevels && LevelRecords.Find(TotalLevels) is { LevelScore: >= 1 };

    public static void SetTotalLevels(int count) => TotalLevels = count;

    public static void SetLastUnlockedLevel(int levelNumber)
    {
        LastUnlockedLevel = levelNumber;
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.Refresh();
    }

    /// <summary>Lost tries of the newest level of the road.</summary>
    internal int LastLevelRetries => LevelRecords.Find(LastUnlockedLevel)?.LevelRetry ?? 0;
}
