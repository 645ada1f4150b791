using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board of a running level. It lies on the object that also carries the level controller, and there is a new one
/// for each level. The board itself runs the course of a move (folder Move). Each rule and each thing is a class of its
/// own, of which it has one object: see Board.Parts.cs and Things/Board.Things.cs.
/// </summary>
public partial class Board : Component
{
    /// <summary>The board of the running level. It outlives the level, but a removed board equals null.</summary>
    public static Board? Instance;

    /// <summary>The board has come in, and all its pieces have popped up. The level's screen says so.</summary>
    public bool HasBoardEntered { get; private set; }

    /// <summary>Height and width of a cell.</summary>
    public const float CellSize = 0.79f;

    // The fields of the board and its parts that have such an attribute. The course of a move resets them.

    private readonly ResettableFields<PerStepAttribute> ofStep = new();
    private readonly ResettableFields<PerMoveAttribute> ofMove = new();
    private readonly ResettableFields<UntilNextMoveAttribute> ofLastMove = new();

    public Board() => TrackFields(this);

    internal void NoteEntered() => HasBoardEntered = true;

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

    private void TrackFields<T>(T owner)
        where T : notnull
    {
        ofStep.Keep(owner);
        ofMove.Keep(owner);
        ofLastMove.Keep(owner);
    }
}
