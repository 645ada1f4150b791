using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board of a running level: its cells, everything on them and the rules of the level. One lives for each level,
/// on the object that also carries the level controller. Each concern has a file of its own, which also holds its fields;
/// this one holds what all of them need. The things that can stand on the board are classes of their own.
/// </summary>
public partial class GamePlay : Component
{
    public bool noMatchCase;

    /// <summary>The board of the running level. It outlives the level, but a removed board equals null.</summary>
    public static GamePlay? instance;

    /// <summary>The goodies picture of this level's ghosts; the level reader moves on to the next one.</summary>
    public static int goodiesId;

    /// <summary>All objectives are met; the level is won once the closing sequence has run.</summary>
    public bool gameComplete;

    /// <summary>Moves or time ran out with objectives open.</summary>
    public bool gameOver;

    /// <summary>The end of the level is decided; from then on it cannot be lost.</summary>
    public bool askedOnce;

    public bool boardMoveAnimDone;

    /// <summary>Size of a cell. The level controller sets 0.79 before a level is read.</summary>
    public float ObjectBaseScale = 0.7917f;

    /// <summary>Scale of board places in collection flights.</summary>
    public float aspectDiff = 1;

    private readonly ResettableFields<PerStepAttribute> ofStep = new();
    private readonly ResettableFields<PerMoveAttribute> ofMove = new();
    private readonly ResettableFields<UntilNextMoveAttribute> ofLastMove = new();

    public GamePlay() => TrackFields(this);

    protected override void OnCreate()
    {
        if (instance != null && instance != this)
        {
            // Only the duplicate goes: the object carries the whole level.
            Log.Warn("A second board was added while one is alive");
            Destroy(this);
            return;
        }

        instance = this;
    }

    private void TrackFields<T>(T owner) where T : notnull
    {
        ofStep.Keep(owner);
        ofMove.Keep(owner);
        ofLastMove.Keep(owner);
    }

    /// <summary>What lost the level although there were moves left, as a text for the player; empty if it was the last move.</summary>
    public string LossReason { get; internal set; } = "";
}
