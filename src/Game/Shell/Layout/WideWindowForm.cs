using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Calculates the wide form of a common window from its upright one, for <see cref="WindowFrame"/>: how large it is,
/// and how far each part moves.
/// </summary>
/// <remarks>
/// <code>
/// upright                 wide
/// +--------------+        +------------ribbon-----------+
/// |    ribbon    |        |              |              |
/// |    stage     |        |    stage     |    ground    |
/// +--------------+        |              |              |
/// |    ground    |        +--------------+--------------+
/// +--------------+
/// </code>
/// Each part moves together with the region in which it lies. Places and heights are counted from the middle of the
/// window, upwards.
/// </remarks>
/// <param name="uprightSize">Size of the upright window.</param>
/// <param name="stageDepth">How far its stage reaches below its upper edge.</param>
/// <param name="roomForClock">
/// What has to stay free below the stage for a clock that hangs on its lower edge; 0 without one.
/// </param>
internal sealed class WideWindowForm(Vector2 uprightSize, float stageDepth, float roomForClock)
{
    /// <summary>Where a part lies in the upright window.</summary>
    private enum Region
    {
        /// <summary>On the upper edge: the ribbon in its middle, and the button that closes in a corner.</summary>
        UpperEdge,
        Stage,
        Ground,
        BelowWindow,
    }

    // ---- The upright window ----

    /// <summary>A part whose middle is nearer than this to the upper edge lies on the edge.</summary>
    private const float EdgeDepth = 36;

    /// <summary>
    /// The upper end of an upright stage, which a wide window leaves out: there the ribbon has its own room.
    /// </summary>
    private const float StageHead = 48;

    private readonly float upperEdge = uprightSize.Y / 2,
        lowerEdge = -uprightSize.Y / 2;

    /// <summary>Where the stage ends and the ground begins.</summary>
    private float StageFoot => upperEdge - stageDepth;

    private Area Stage => new(Top: upperEdge - StageHead, Bottom: StageFoot);

    private Area Ground => new(Top: StageFoot, Bottom: lowerEdge + WindowPictures.LowerRim);

    internal bool IsOnUpperEdge(Vector2 middle) => middle.Y > upperEdge - EdgeDepth;

    internal bool IsAboveGround(Vector2 middle) => middle.Y > Ground.Top;

    private bool IsInCorner(Vector2 middle) => MathF.Abs(middle.X) > uprightSize.X / 4;

    private Region RegionOf(Vector2 middle)
    {
        if (IsOnUpperEdge(middle))
            return Region.UpperEdge;
        if (IsAboveGround(middle))
            return Region.Stage;
        return middle.Y > lowerEdge ? Region.Ground : Region.BelowWindow;
    }

    // ---- The wide window ----

    /// <summary>How far the ribbon hangs into the window. Stage and ground keep their parts below it.</summary>
    private const float RibbonDepth = 76;

    /// <summary>
    /// Both columns lie between the ribbon and the lower rim. As the ribbon is deeper, their middle is below that of
    /// the window.
    /// </summary>
    private const float MiddleOfColumns = (WindowPictures.LowerRim - RibbonDepth) / 2;

    /// <summary>Stage and ground become columns, each as wide as the upright window.</summary>
    internal float ColumnWidth => uprightSize.X - 2 * WindowPictures.Rim;

    private float ColumnHeight => MathF.Max(Stage.Height + roomForClock, Ground.Height);

    internal Vector2 Size =>
        new(2 * (ColumnWidth + WindowPictures.Rim), RibbonDepth + ColumnHeight + WindowPictures.LowerRim);

    /// <summary>How much further each edge lies from the middle than in the upright window.</summary>
    internal Vector2 Growth => (Size - uprightSize) / 2;

    /// <summary>How far a part moves when the window becomes wide.</summary>
    /// <param name="middle">Of the part, in the upright window.</param>
    internal Vector2 ShiftOf(Vector2 middle) =>
        RegionOf(middle) switch
        {
            Region.UpperEdge when IsInCorner(middle) => new Vector2(MathF.Sign(middle.X) * Growth.X, Growth.Y),
            Region.UpperEdge => new Vector2(0, Growth.Y),
            Region.Stage => new Vector2(-ColumnWidth / 2, StageLift),
            Region.Ground => new Vector2(ColumnWidth / 2, MiddleOfColumns - Ground.Middle),
            _ => new Vector2(0, -Growth.Y),
        };

    /// <summary>
    /// How much higher the stage's parts lie: in the middle of their column, or above it if the clock below needs the
    /// room.
    /// </summary>
    private float StageLift
    {
        get
        {
            // The stage would stand in the middle, with the same room above it and below.
            var roomBelowStage = (ColumnHeight - Stage.Height) / 2;
            var liftForClock = MathF.Max(roomForClock - roomBelowStage, 0);
            return MiddleOfColumns - Stage.Middle + liftForClock;
        }
    }

    private readonly record struct Area(float Top, float Bottom)
    {
        internal float Height => Top - Bottom;

        internal float Middle => (Top + Bottom) / 2;
    }
}
