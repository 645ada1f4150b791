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
/// Places and heights are counted from the middle of the window, upwards.
/// </remarks>
/// <param name="uprightSize">Size of the upright window.</param>
/// <param name="stageDepth">How far its stage reaches below its upper edge.</param>
/// <param name="roomForClock">What has to stay free below the stage.</param>
internal sealed class WideWindowForm(Vector2 uprightSize, float stageDepth, float roomForClock)
{
    /// <summary>How far the ribbon hangs into a wide window. Stage and ground keep their parts below it.</summary>
    private const float RibbonDepth = 76;

    /// <summary>
    /// The upper end of an upright stage, which a wide window leaves out: there the ribbon has its own room.
    /// </summary>
    private const float StageHead = 48;

    /// <summary>
    /// Parts whose middle is nearer than this to the window's upper edge belong to the edge: the ribbon and the button
    /// that closes.
    /// </summary>
    private const float EdgeDepth = 36;

    /// <summary>Both columns lie between the ribbon and the lower rim.</summary>
    private const float MiddleOfColumns = (WindowPictures.LowerRim - RibbonDepth) / 2;

    private readonly float upperEdge = uprightSize.Y / 2;

    /// <summary>The two areas of the upright window. Each becomes a column of the wide one.</summary>
    private Area Stage => new(Top: upperEdge - StageHead, Bottom: upperEdge - stageDepth);

    private Area Ground => new(Top: upperEdge - stageDepth, Bottom: WindowPictures.LowerRim - upperEdge);

    /// <summary>Each column is as wide as the upright window.</summary>
    internal float ColumnWidth => uprightSize.X - 2 * WindowPictures.Rim;

    private float ColumnHeight => MathF.Max(Stage.Height + roomForClock, Ground.Height);

    /// <summary>Size of the wide window.</summary>
    internal Vector2 Size =>
        new(2 * (ColumnWidth + WindowPictures.Rim), RibbonDepth + ColumnHeight + WindowPictures.LowerRim);

    /// <summary>How much further each edge lies from the middle than in the upright window.</summary>
    internal Vector2 Growth => (Size - uprightSize) / 2;

    internal bool IsOnUpperEdge(Vector2 middle) => middle.Y > upperEdge - EdgeDepth;

    internal bool IsAboveGround(Vector2 middle) => middle.Y > Ground.Top;

    /// <summary>How far a part moves when the window becomes wide.</summary>
    /// <param name="middle">Of the part, in the upright window.</param>
    internal Vector2 ShiftOf(Vector2 middle)
    {
        if (IsOnUpperEdge(middle))
            return new Vector2(IsInCorner(middle) ? MathF.Sign(middle.X) * Growth.X : 0, Growth.Y);
        if (IsAboveGround(middle))
            return new Vector2(-ColumnWidth / 2, StageLift);
        var isBelowWindow = middle.Y <= -upperEdge;
        if (isBelowWindow)
            return new Vector2(0, -Growth.Y);
        return new Vector2(ColumnWidth / 2, MiddleOfColumns - Ground.Middle);
    }

    private bool IsInCorner(Vector2 middle) => MathF.Abs(middle.X) > uprightSize.X / 4;

    /// <summary>
    /// The stage's parts move to the middle of their column, or higher if the clock below needs the room.
    /// </summary>
    private float StageLift
    {
        get
        {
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
