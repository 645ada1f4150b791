using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen in which a level is played: moves, score, stars, objectives and panels. It stands ready for the whole
/// session; each level puts its own components on <see cref="LevelRoot"/> and takes them away again. What
/// happens when it opens and closes stands in LevelScreen.LifeCycle.cs.
/// </summary>
public partial class LevelScreen : Component
{
    private static LevelScreen? registered;

    /// <summary>Looked up in the scene, never made.</summary>
    public static LevelScreen? Instance
    {
        get
        {
            if (registered == null) registered = Stage.Current.FindFirst<LevelScreen>();
            return registered;
        }
    }

    /// <summary>
    /// Opens with the objectives and lets levels start by themselves, as players see it. Without it somebody else builds
    /// the board: board cases, and the view for those who check a level.
    /// </summary>
    public bool RunsLevels;

    // ---- Parts of the screen ----

    public SceneObject? SettingsPanel, PowerPanelBottom, TopPanel, LevelRoot, ObjectiveRoot,
        BossObjectiveContainer, StarPanel, Mask, DarkLayer, LeagueProgressContainer, GhostSweetContainer, Girl,
        BossCharacter, FreeMovesButton, FreePowerButton, BannerAdSeparator;

    public TextView? MovesText, ScoreText;

    /// <summary>The points to reach, where they are all that a level asks for.</summary>
    public TextView? TargetText;

    /// <summary>The music of the level.</summary>
    public SoundSource? Music;

    public Lessons Lessons = new();

    // ---- State ----

    public string LevelName = "", LevelForm = "", CharacterName = "";

    /// <summary>Moves of the level, and moves left; -1 until a level is read, and in levels against the clock.</summary>
    public int TotalMoves = -1, MovesLeft = -1;

    public bool IsLevelRunning, IsPowerInUse, HasOpened;

    /// <summary>Why the level waits, apart from windows over it and its end.</summary>
    public Holds Pauses { get; } = new();

    public bool IsGamePaused => Pauses.Any || (LevelController.Instance != null && LevelController.Instance.HasEnded) || IsHeldByWindow;

    /// <summary>A lesson or a help window is open; the board's start clears it.</summary>
    public bool IsHelpOpen = true;

    public bool IsSpecialFormLoaded, IsLevelLoadedFromServer, IsRescueDone, HasBeenRescued, ShowsPlusOneBadge,
        IsBossLevel, IsTrayLevel, IsRingLevel, IsThemeEpisode, IsVideoRecordEnabled;

    public bool ShouldShowTournamentWarning = true;
    public List<int> MovesLeftAtOffer = [], MoveOfferGains = [];
    public int MovesToAdd;

    /// <summary>Words of praise since the last great one.</summary>
    public int PraiseCount;

    /// <summary>A level that is only a show. The road has none.</summary>
    public static bool IsIntroLevel => UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture) == Constants.IntroductionLevel;

    /// <summary>Levels of the map, and those of the seasonal theme that take their place.</summary>
    internal static bool IsOrdinaryLevel => UserProfile.PlayedEventName is var name && (name.Length == 0 || name == UserProfile.CurrentTheme);

    internal static bool IsThemeLevel =>
        MapController.Instance != null && MapController.Instance.State.IsTheme;

    /// <summary>Whether a touch on the board counts: it is on top, at rest, and nothing waits for an answer.</summary>
    public bool TakesTouches =>
        InputController.IsInputEnabled && !IsGamePaused && CloudGateway.AllowsTouch
        && Board.Instance != null && Board.Instance.AcceptsMoves
        && ScreenStack.Instance.PeekScreenName() == ScreenNames.Level;

    /// <summary>A window is open over the board.</summary>
    internal static bool IsCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Level);

    /// <summary>The part of the star bar that fills.</summary>
    internal ImageView? StarBar
    {
        get
        {
            var fill = StarPanel == null ? null : StarPanel.Find("barfill");
            return fill == null ? null : fill.Get<ImageView>();
        }
    }

    /// <summary>The board of the running level, once it has cells.</summary>
    internal static Board? BuiltBoard => Board.Instance == null || Board.Instance!.Grid.IsEmpty ? null : Board.Instance;

    /// <summary>Plays the level's music, or stops it when the player has switched music off.</summary>
    public void PlayMusic()
    {
        if (Music == null) return;
        if (AudioManager.IsMusicOn) Music.Play();
        else Music.Stop();
    }

    /// <summary>Against the clock there are no moves: those of the level before must not end this one.</summary>
    public void SetGameMode(GameModeType type)
    {
        if (type == GameModeType.Time) MovesLeft = TotalMoves = -1;
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }
}

/// <summary>What a level is played against.</summary>
public enum GameModeType
{
    Moves,
    Time,
}
