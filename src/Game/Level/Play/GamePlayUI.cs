using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen in which a level is played: moves, score, stars, objectives and panels. It stands ready for the whole
/// session; each level puts its own components on <see cref="GamePlayRootPanel"/> and takes them away again. What
/// happens when it opens and closes stands in GamePlayUI.LifeCycle.cs.
/// </summary>
public partial class GamePlayUI : Component
{
    private static GamePlayUI? _instance;

    /// <summary>Looked up in the scene, never made.</summary>
    public static GamePlayUI? instance
    {
        get
        {
            if (_instance == null) _instance = Stage.Current.FindFirst<GamePlayUI>();
            return _instance;
        }
    }

    /// <summary>
    /// Opens with the objectives and lets levels start by themselves, as players see it. Without it somebody else builds
    /// the board: board cases, and the view for those who check a level.
    /// </summary>
    public bool RunsLevels;

    // ---- Parts of the screen ----

    public SceneObject? SettingsPanel, PowerPanelBottom, TopPanel, GamePlayRootPanel, ObjectiveRoot,
        BossObjectiveContainer, StarPanel, MasKObj, BlackBG, LeagueProgressContainer, GhostCandyContainer, GirlCharacter,
        BossCharacter, freeMovesButton, freePowerButton, BannerAdSeparator;

    public TextView? txtMoves, txtScore;

    /// <summary>The points to reach, where they are all that a level asks for.</summary>
    public TextView? txtTarget;

    /// <summary>The music of the level.</summary>
    public SoundSource? gameplayBG;

    public MainHelp HelpDetails = new();

    // ---- State ----

    public string levelName = "", levelType = "", CharacterName = "";

    /// <summary>Moves of the level, and moves left; -1 until a level is read, and in levels against the clock.</summary>
    public int totalMoves = -1, moveCount = -1;

    public bool isGamePlay, isPowerInUse, enableTouchAfterGameLoading;

    /// <summary>Why the level waits, apart from windows over it and its end.</summary>
    public Holds Pauses { get; } = new();

    public bool isGamePaused => Pauses.Any || (GameProcess.instance != null && GameProcess.instance.levelResultCalled) || IsHeldByWindow;

    /// <summary>A lesson or a help window is open; the board's start clears it.</summary>
    public bool isHelpOnScreen = true;

    public bool isSPLLoaded, isLevelLoadedFromServer, isRescueDone, HasWatchedVideoInRescue, showPlusOneBadge,
        isBossLevel, isEggLevel, isCakeLevel, isSpecialEpisode, isVideoRecordEnabled;

    public bool doShowTournamentRescue = true;
    public List<int> WatchVideoMoves = [], WatchVideoMovesToAdd = [];
    public int movesToAdd;

    /// <summary>Words of praise since the last great one.</summary>
    public int scrumptiousCount;

    /// <summary>A level that is only a show. The road has none.</summary>
    public static bool IsIntroLevel => UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture) == Constants.introLevelNo;

    /// <summary>Levels of the map, and those of the seasonal theme that take their place.</summary>
    internal static bool IsOrdinaryLevel => UserProfile.RunningEvent is var name && (name.Length == 0 || name == UserProfile.CurrentTheme);

    internal static bool IsMapSpecial =>
        EpisodeScreenManager.instance != null && EpisodeScreenManager.instance.EpisodeData._isSpecialEpisode;

    /// <summary>Whether a touch on the board counts: it is on top, at rest, and nothing waits for an answer.</summary>
    public bool TakesTouches =>
        InputController.canInput && !isGamePaused && DataBaseManager.allowTouch
        && GamePlay.instance != null && GamePlay.instance.AcceptsMoves
        && StackManager.instance.PeekScreenName() == ScreenNames.GamePlay;

    /// <summary>A window is open over the board.</summary>
    internal static bool IsCovered => StackManager.instance.PeekScreenName() is not ("" or ScreenNames.GamePlay);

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
    internal static GamePlay? BuiltBoard => GamePlay.instance == null || GamePlay.instance!.Grid.IsEmpty ? null : GamePlay.instance;

    /// <summary>Plays the level's music, or stops it when the player has switched music off.</summary>
    public void PlayGamePlayMusic()
    {
        if (gameplayBG == null) return;
        if (AudioManager.MusicStatus) gameplayBG.Play();
        else gameplayBG.Stop();
    }

    /// <summary>Against the clock there are no moves: those of the level before must not end this one.</summary>
    public void SetGameMode(GameModeType type)
    {
        if (type == GameModeType.Mode_Time) moveCount = totalMoves = -1;
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }
}

/// <summary>What a level is played against.</summary>
public enum GameModeType
{
    Mode_Moves,
    Mode_Time,
}
