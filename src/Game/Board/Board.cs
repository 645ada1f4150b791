using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board of a running level. It lies on the object that also carries the level controller, and there is a new one
/// for each level. The board itself runs the course of a move (folder Move). Each rule and each thing is a class of its
/// own, of which it has one object. Each folder lists its own, as in Gravity/Board.Gravity.cs.
/// </summary>
public partial class Board : Component
{
    /// <summary>Height and width of a cell.</summary>
    public const float CellSize = 0.79f;

    /// <summary>
    /// Seconds that a fall takes, however deep it is. A swap has times of its own (<see cref="SwapMotion"/>). With faster
    /// falls, levels against the clock are easier.
    /// </summary>
    internal const float MoveTime = 0.2f;

    /// <summary>The board of the running level. It outlives the level, but a removed board equals null.</summary>
    public static Board? Instance;

    /// <summary>
    /// The document that the board was read from. "How to play" looks there for the things that it has.
    /// </summary>
    internal LevelDocument? Document;

    /// <summary>As a level opens, its board slides in and the pieces pop up. True once that is over.</summary>
    public bool HavePiecesAppeared { get; private set; }

    internal void MarkPiecesAppeared() => HavePiecesAppeared = true;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
        {
            // Only the duplicate goes: the object carries the whole level.
            Log.Warn("A second board was added while one is alive");
            Destroy(this);
            return;
        }

        Instance = this;
    }

    protected override void OnEnable()
    {
        // First the player sees the goals, and then the board slides in (GoalsIntro).
        const float untilBoardIsSeen = 3.5f;
        BoardSurroundings.Prepare();
        CallLater(nameof(StartLevel), untilBoardIsSeen);
        InputController.Instance.DisableInput();
    }

    /// <summary>The player sees the level open. Its play starts a moment later, see <see cref="PlayStart"/>.</summary>
    public void StartLevel()
    {
        StarBar.EmptyBar(isShown: true);
        Boss.Start();
        // Windows may have closed meanwhile, after which the input opens again. But the board is not the player's yet.
        InputController.Instance.CancelEnableInputLater();
    }

    protected override void OnDisable() => BoardSurroundings.CleanUp();

    // ---- Fields that a move resets, in the board and all its parts ----

    /// <summary>Fields with [PerStep]. They get their first value back when a step of the cascade begins.</summary>
    private readonly ResettableFields<PerStepAttribute> fieldsOfStep = new();

    /// <summary>Fields with [PerMove], which are reset when a move ends.</summary>
    private readonly ResettableFields<PerMoveAttribute> fieldsOfMove = new();

    /// <summary>Fields with [UntilNextMove], which are reset when the next move begins.</summary>
    private readonly ResettableFields<UntilNextMoveAttribute> fieldsOfLastMove = new();

    public Board() => TrackFields(this);

    /// <summary>Called for the board itself, and for each part that it makes.</summary>
    private void TrackFields(object owner)
    {
        fieldsOfStep.Track(owner);
        fieldsOfMove.Track(owner);
        fieldsOfLastMove.Track(owner);
    }
}
