using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board of a running level, and the course of a move on it: the folder Move. One lives for each level, on the object
/// that also carries the level controller. Each rule and each thing is a class of its own, of which the board has one object.
/// </summary>
public partial class Board : Component
{
    /// <summary>The board of the running level. It outlives the level, but a removed board equals null.</summary>
    public static Board? Instance;

    /// <summary>The goodies picture of this level's ghosts; the level reader moves on to the next one.</summary>
    public static int GoodiesId;

    public bool HasBoardEntered;

    /// <summary>Height and width of a cell.</summary>
    public const float CellSize = 0.79f;

    private readonly ResettableFields<PerStepAttribute> ofStep = new();
    private readonly ResettableFields<PerMoveAttribute> ofMove = new();
    private readonly ResettableFields<UntilNextMoveAttribute> ofLastMove = new();

    public Board() => TrackFields(this);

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

    private void TrackFields<T>(T owner) where T : notnull
    {
        ofStep.Keep(owner);
        ofMove.Keep(owner);
        ofLastMove.Keep(owner);
    }
}
