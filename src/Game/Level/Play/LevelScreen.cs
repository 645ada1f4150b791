using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen in which levels are played: moves, score, stars, goals and panels. There is one for the whole session;
/// each level puts its own components on <see cref="LevelRoot"/> and takes them away again. What happens when it opens
/// and closes stands in LevelScreen.LifeCycle.cs.
/// </summary>
public partial class LevelScreen : Component
{
    /// <summary>
    /// Objects of the screen's template: the first holds all but the landscape, the second the number of the level.
    /// </summary>
    internal const string SafeArea = "SafeArea",
        LevelNumber = SafeArea + "/Level-No-Container";

    private static LevelScreen? registered;

    /// <summary>Looked up in the scene, never made.</summary>
    public static LevelScreen? Instance
    {
        get
        {
            if (registered == null)
                registered = Stage.Current.FindFirst<LevelScreen>();
            return registered;
        }
    }

    /// <summary>
    /// The screen opens levels and ends them, as players see it. False where somebody else builds the board: in tests
    /// of single boards, and in the view of a level for level makers.
    /// </summary>
    public bool RunsLevels;

    // ---- Parts of the screen, which its template fills in ----

    public SceneObject? SettingsPanel,
        PowerPanelBottom,
        TopPanel,
        LevelRoot,
        ObjectiveRoot,
        BossObjectiveContainer,
        StarPanel,
        Mask,
        DarkLayer,
        LeagueProgressContainer,
        GhostSweetContainer,
        Girl,
        BossCharacter,
        FreeMovesButton,
        FreePowerButton;

    public TextView? MovesText,
        ScoreText;

    /// <summary>The points to reach. Shown only if a level asks for nothing else.</summary>
    public TextView? TargetText;

    public SoundSource? Music;

    public Lessons Lessons = new();

    // ---- Parts of its work that keep their own state ----

    private readonly BoardEntrance boardEntrance;

    internal BossColourPulse BossColourPulse { get; }

    public LevelScreen()
    {
        boardEntrance = new BoardEntrance(this);
        BossColourPulse = new BossColourPulse(this);
        closingQuestion = new ClosingQuestion(this);
        comboHelp = new ComboHelp(this);
        movesBadge = new ExtraMovesBadge(this);
        powerReminder = new PowerReminder(this);
    }

    // ---- State ----

    /// <summary>The name of the document that the level is read from; empty while there is no level.</summary>
    public string LevelName { get; private set; } = "";

    /// <summary>
    /// What the player's records call the form of the level, such as "Regular"; empty while there is no level.
    /// </summary>
    public string LevelForm { get; private set; } = "";

    /// <summary>There is a board on the screen.</summary>
    public bool IsLevelRunning { get; private set; }

    /// <summary>The board has slid in. From then on the layout decides where it stands.</summary>
    public bool IsBoardIn => boardEntrance.HasSlidIn;

    /// <summary>The level has opened, so that the back key, the pause button and the powers answer.</summary>
    public bool HasOpened { get; private set; }

    /// <summary>
    /// A power is armed or at work, or the level is won. The player can use no other power, nor pause by the back key.
    /// </summary>
    public bool IsPowerInUse { get; private set; }

    /// <summary>A lesson or a help window has the player's attention.</summary>
    public bool IsHelpOpen { get; private set; }

    /// <summary>Who makes the level wait. Windows over it and its end do so, too, but are not listed here.</summary>
    public Holds Pauses { get; } = new();

    public bool IsGamePaused =>
        Pauses.Any || (LevelController.Instance != null && LevelController.Instance.HasEnded) || IsHeldByWindow;

    /// <summary>The level is only a show, with an own number. The road has no such level.</summary>
    public static bool IsIntroLevel => UserProfile.CurrentLevel == Constants.IntroductionLevel;

    /// <summary>The running level is played against the clock.</summary>
    internal static bool IsTimed => Board.Instance != null && Board.Instance.LevelClock.IsTimed;

    /// <summary>The level belongs to the road of the map, or to that of a season, and not to an event.</summary>
    internal static bool IsOrdinaryLevel =>
        UserProfile.PlayedEventName.Length == 0 || UserProfile.PlayedEventName == Seasons.Current;

    internal static bool IsSeasonLevel => MapController.Instance != null && MapController.Instance.State.IsSeason;

    /// <summary>A touch on the board counts: it is at rest, and nothing lies over it.</summary>
    public bool TakesTouches =>
        InputController.IsInputEnabled
        && !IsGamePaused
        && CloudWait.AllowsTouch
        && Board.Instance != null
        && Board.Instance.AcceptsMoves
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
    internal static Board? BuiltBoard => Board.Instance == null || Board.Instance.Grid.IsEmpty ? null : Board.Instance;

    /// <summary>Plays the level's music, or stops it when the player has switched music off.</summary>
    public void PlayMusic()
    {
        if (Music == null)
            return;
        if (AudioManager.IsMusicOn)
            Music.Play();
        else
            Music.Stop();
    }

    // ---- What others tell the screen ----

    /// <summary>The level will be read from this document.</summary>
    internal void NoteSource(LevelSource source) => (LevelName, LevelForm) = (source.Name, source.Form);

    internal void OnBoardEnabled() => IsLevelRunning = true;

    internal void OnBoardDisabled() => IsLevelRunning = false;

    /// <summary>From now on the back key, the pause button and the powers answer.</summary>
    public void MarkOpened() => HasOpened = true;

    public void ShutPowers() => IsPowerInUse = true;

    public void OpenPowers() => IsPowerInUse = false;

    public void BeginHelp() => IsHelpOpen = true;

    public void EndHelp() => IsHelpOpen = false;

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }
}
