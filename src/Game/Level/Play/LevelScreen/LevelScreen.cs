using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen in which levels are played. There is one for the whole session: each level puts its own components on
/// <see cref="LevelRoot"/>, and takes them away again. Each file of this class has a part of the screen and what is
/// done there; this one has the board and what stands around it.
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
    /// of single boards and levels, in tools, and when the level editor checks a level.
    /// </summary>
    public bool RunsLevels;

    /// <summary>The lessons of all levels. <see cref="LessonChoice"/> takes one as a level begins.</summary>
    public Lessons Lessons = new();

    // ---- The board. The template fills in this and what follows ----

    /// <summary>Holds the board and the components of the running level.</summary>
    public SceneObject? LevelRoot;

    public SceneObject? Mask,
        DarkLayer;

    public SoundSource? Music;

    // ---- The panel of moves and goals ----

    public SceneObject? TopPanel,
        ObjectiveRoot,
        BossObjectiveContainer,
        StarPanel;

    public TextView? ScoreText;

    /// <summary>The points to reach. Shown only if a level asks for nothing else.</summary>
    public TextView? TargetText;

    // ---- Above or beside the board ----

    public SceneObject? GhostSweetContainer,
        BossCharacter;

    // ---- What is done with them. Each of these has a state of its own ----

    internal BoardEntrance BoardEntrance => field ??= new BoardEntrance(this);

    internal BoardShade Shade => field ??= new BoardShade(this);

    internal BossColourPulse BossColourPulse => field ??= new BossColourPulse(this);

    internal ExitConfirmation ExitConfirmation => field ??= new ExitConfirmation(this);

    internal LevelLoss Loss => field ??= new LevelLoss(this);

    internal RescueOffer Rescue => field ??= new RescueOffer(this);
}
