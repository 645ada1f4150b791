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

    /// <summary>The name of the level's document, and what the player's records call its form. Empty while no level is read.</summary>
    public string LevelName { get; private set; } = "";

    public string LevelForm { get; private set; } = "";

    /// <summary>A board is on the screen: the back key, the shop and the map ask this.</summary>
    public bool IsLevelRunning { get; private set; }

    /// <summary>The level has opened, so that the back key, the pause button and the powers answer.</summary>
    public bool HasOpened { get; private set; }

    /// <summary>The player can use no other power, nor leave by the back key: one is armed or at work, or the level is won.</summary>
    public bool IsPowerInUse { get; private set; }

    /// <summary>A lesson or a help window has the player's attention.</summary>
    public bool IsHelpOpen { get; private set; }

    /// <summary>Why the level waits, apart from windows over it and its end.</summary>
    public Holds Pauses { get; } = new();

    public bool IsGamePaused => Pauses.Any || (LevelController.Instance != null && LevelController.Instance.HasEnded) || IsHeldByWindow;

    /// <summary>A level that is only a show. The road has none.</summary>
    public static bool IsIntroLevel => UserProfile.CurrentLevel == Constants.IntroductionLevel;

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

    // ---- What others tell the screen ----

    /// <summary>The level will be read from this document.</summary>
    internal void NoteSource(LevelSource source) => (LevelName, LevelForm) = (source.Name, source.Form);

    internal void OnBoardEnabled() => IsLevelRunning = true;

    internal void OnBoardDisabled() => IsLevelRunning = false;

    /// <summary>The player has the level from now on.</summary>
    public void EndOpening() => HasOpened = true;

    public void ShutPowers() => IsPowerInUse = true;

    public void OpenPowers() => IsPowerInUse = false;

    public void BeginHelp() => IsHelpOpen = true;

    public void EndHelp() => IsHelpOpen = false;

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }
}
