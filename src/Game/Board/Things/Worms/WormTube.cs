using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.WormFigure;

namespace Pelloria.Game;

/// <summary>
/// Shows the tube in which a worm lies (<see cref="Worms"/>), a piece of it on each cell. The first hit breaks its
/// glass, and then the wrapping is seen.
/// </summary>
/// <example>
/// The pieces are the left end, the middle and the right end of a lying tube. A standing one is turned to the left, so
/// that its right end is at the top:
/// <code>
///                 3
///   1 2 3         2
///                 1
/// </code>
/// </example>
internal static class WormTube
{
    /// <summary>A pale picture of the cell's jelly behind the worm, as long as the tube has glass.</summary>
    private const string PaleJelly = "glassObject";

    /// <summary>Names of the pictures of the tube, with glass and without. The number of the piece follows.</summary>
    private const string GlassPicture = "big_worm_glass_",
        WrappingPicture = "big_worm_wraper_";

    private const char LeftEnd = '1',
        Middle = '2',
        RightEnd = '3';

    /// <param name="tube">The cell's picture of its jelly, which shows the tube from now on.</param>
    /// <param name="shape">One of the four shapes of worms, or another number, for which there is no tube.</param>
    /// <param name="place">Of the cell in the worm, from 0 at the left or at the top.</param>
    /// <param name="length">Cells that the worm covers.</param>
    internal static void ShowTube(BoardSprite tube, int shape, int place, int length)
    {
        AddPaleJelly(tube);
        // There are no pictures of a tube that the edge of the board cuts off.
        if (LengthOf(shape) != length)
            return;

        var isVertical = shape is VerticalWorm or SmallVerticalWorm;
        var isFirst = place == 0;
        var isLast = place == length - 1;
        tube.SetSprite(GlassPicture + PieceAt(isFirst, isLast, isVertical));
        if (isVertical)
            tube.Object.LocalAngle = 90;
        if (isFirst || isLast)
            MoveOutward(tube.Object, isFirst, isVertical, length);
    }

    /// <summary>Adds a pale picture of the jelly that the cell has shown until now.</summary>
    private static void AddPaleJelly(BoardSprite jelly)
    {
        var paleJelly = AddPart(jelly.Object, "Prefabs/GamePlay/glassObject", PaleJelly, new Vector3(0, 0, -0.006f));
        if (paleJelly != null)
            paleJelly.Require<BoardSprite>().SetSprite(jelly.Sprite);
    }

    private static char PieceAt(bool isFirst, bool isLast, bool isVertical)
    {
        if (isFirst)
            return isVertical ? RightEnd : LeftEnd;
        if (isLast)
            return isVertical ? LeftEnd : RightEnd;
        return Middle;
    }

    /// <summary>Cells that a worm of this shape covers; none for a shape without a tube.</summary>
    private static int? LengthOf(int shape) =>
        shape switch
        {
            VerticalWorm or HorizontalWorm => 3,
            SmallVerticalWorm or SmallHorizontalWorm => 2,
            _ => null,
        };

    /// <summary>Both ends of a tube reach a little over the edge of their cell.</summary>
    private static void MoveOutward(SceneObject end, bool isFirst, bool isVertical, int length)
    {
        const float depth = -0.006f;
        var overhang = length == 3 ? 0.021f : 0.01f;
        var outward = isFirst ? -overhang : overhang;
        end.LocalPosition = isVertical ? new Vector3(0, -outward, depth) : new Vector3(outward, 0, depth);
    }

    /// <summary>
    /// The glass over a piece of the tube goes, and its wrapping is seen. A worm without a tube lies in plain jelly.
    /// </summary>
    internal static void ShowWrapping(BoardSprite tube)
    {
        var hasTube = tube.Sprite.StartsWith(GlassPicture, StringComparison.Ordinal);
        tube.SetSprite(hasTube ? WrappingPicture + tube.Sprite[^1] : CellLook.OneJelly);
        EngineObject.Destroy(tube.Object.Find(PaleJelly));
    }
}
