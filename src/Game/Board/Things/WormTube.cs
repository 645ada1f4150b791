using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.WormFigure;

namespace Pelloria.Game;

/// <summary>
/// Shows the tube in which a worm lies (<see cref="Worms"/>), a piece on each cell: on top the glass, below it the
/// wrapping. The cell's picture of its jelly shows the tube, and a part in front of that the glass.
/// </summary>
internal static class WormTube
{
    private const string Glass = "glassObject";

    /// <summary>Names of the pictures of the tube, with glass and without. The number of the piece follows.</summary>
    private const string GlassPicture = "big_worm_glass_",
        WrappingPicture = "big_worm_wraper_";

    /// <param name="tube">The picture of the cell's jelly.</param>
    /// <param name="shape">One of the four shapes of worms, or another number, for which there is no tube.</param>
    /// <param name="place">Of the cell in the worm, from 0 at the left or at the top.</param>
    /// <param name="length">Cells that the worm covers.</param>
    internal static void Lay(BoardSprite tube, int shape, int place, int length)
    {
        LayGlass(tube);
        ShowTube(tube, shape, place, length);
    }

    /// <summary>The glass takes over the picture of the jelly layer, which then shows the tube.</summary>
    private static void LayGlass(BoardSprite jelly)
    {
        var glass = AddPart(jelly.Object, "Prefabs/GamePlay/glassObject", Glass, new Vector3(0, 0, -0.006f));
        if (glass != null)
            glass.Require<BoardSprite>().SetSprite(jelly.Sprite);
    }

    /// <summary>
    /// The pictures show a lying tube. A standing one is the same, turned so that its left end is the lower one.
    /// </summary>
    private static void ShowTube(BoardSprite tube, int shape, int place, int length)
    {
        if (LengthOf(shape) is not { } fullLength)
            return;
        // There are no pictures of a tube that the edge of the board cuts off.
        if (length != fullLength)
            return;

        var isStanding = shape is StandingWorm or SmallStandingWorm;
        var isFirst = place == 0;
        var isLast = place == length - 1;
        var isLeftEnd = isStanding ? isLast : isFirst;
        var isRightEnd = isStanding ? isFirst : isLast;

        tube.SetSprite(GlassPicture + PieceOf(isLeftEnd, isRightEnd));
        if (isStanding)
            tube.Object.LocalAngle = 90;
        if (isFirst || isLast)
            MoveOutward(tube.Object, isFirst, isStanding, length);
    }

    /// <summary>With this number the name of a picture ends.</summary>
    private static char PieceOf(bool isLeftEnd, bool isRightEnd)
    {
        const char leftEnd = '1',
            middle = '2',
            rightEnd = '3';
        if (isLeftEnd)
            return leftEnd;
        return isRightEnd ? rightEnd : middle;
    }

    /// <summary>Cells that a worm of this shape covers; none for a shape without a tube.</summary>
    private static int? LengthOf(int shape) =>
        shape switch
        {
            StandingWorm or LyingWorm => 3,
            SmallStandingWorm or SmallLyingWorm => 2,
            _ => null,
        };

    /// <summary>Both ends of a tube reach a little over the edge of their cell.</summary>
    private static void MoveOutward(SceneObject end, bool isFirst, bool isStanding, int length)
    {
        const float depth = -0.006f;
        var overhang = length == 3 ? 0.021f : 0.01f;
        var outward = isFirst ? -overhang : overhang;
        end.LocalPosition = isStanding ? new Vector3(0, -outward, depth) : new Vector3(outward, 0, depth);
    }

    /// <summary>The glass over a piece of the tube goes. Its wrapping is seen now.</summary>
    internal static void ShowWrapping(BoardSprite tube)
    {
        if (tube.Sprite is [.., var piece])
            tube.SetSprite(WrappingPicture + piece);
        EngineObject.Destroy(tube.Object.Find(Glass));
    }
}
