using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen in which levels are played. There is one for the whole session: each level puts its own components on
/// <see cref="LevelRoot"/>, and takes them away again. This file names the parts of the screen, the others say what it
/// does.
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

    public Lessons Lessons = new();

    // ---- What the template fills in: the board ----

    /// <summary>Holds the board and the components of the running level.</summary>
    public SceneObject? LevelRoot;

    public SceneObject? Mask,
        DarkLayer;

    public SoundSource? Music;

    // ---- The head of the screen ----

    public SceneObject? TopPanel,
        ObjectiveRoot,
        BossObjectiveContainer,
        StarPanel;

    /// <summary>Stands over the number of moves and says what it counts: "Moves" or "Time".</summary>
    public TextView? MovesCaption;

    public TextView? MovesText,
        ScoreText;

    /// <summary>The points to reach. Shown only if a level asks for nothing else.</summary>
    public TextView? TargetText;

    // ---- Beside the board and below it ----

    public SceneObject? SettingsPanel,
        PowerPanelBottom,
        LeagueProgressContainer,
        GhostSweetContainer,
        Girl,
        BossCharacter;

    /// <summary>Buttons that offer clips.</summary>
    public SceneObject? FreeMovesButton,
        FreePowerButton,
        PowerComboButton;

    /// <summary>What explains the armed power, the combo, and the clips for powers.</summary>
    public SceneObject? ArmedPowerCard,
        PowerComboHelpContainer,
        PowerVideoHelp;

    // ---- What works on these parts, each with a state of its own ----

    internal BoardEntrance BoardEntrance => field ??= new BoardEntrance(this);

    internal BoardShade Shade => field ??= new BoardShade(this);

    internal BossColourPulse BossColourPulse => field ??= new BossColourPulse(this);

    internal ClipButtons ClipButtons => field ??= new ClipButtons(this);

    internal ClosingQuestion ClosingQuestion => field ??= new ClosingQuestion(this);

    internal Combo Combo => field ??= new Combo(this);

    internal LevelLoss Loss => field ??= new LevelLoss(this);

    internal ExtraMovesBadge MovesBadge => field ??= new ExtraMovesBadge(this);

    internal MovesLabel MovesLabel => field ??= new MovesLabel(this);

    internal PauseButton PauseButton => field ??= new PauseButton(this);

    internal PowerBar PowerBar => field ??= new PowerBar(this);

    internal PowerClipBadges PowerClipBadges => field ??= new PowerClipBadges(this);

    internal RescueOffer Rescue => field ??= new RescueOffer(this);

    internal RewardedClip RewardedClip => field ??= new RewardedClip(this);
}
