using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows worms on their cells, piece by piece: the worm itself, the tube in which it lies, and the glass.
/// </summary>
public sealed partial class Worms
{
    /// <summary>
    /// Below the tile of each of its cells: the piece of the worm that lies there. Its tag is the worm's shape.
    /// </summary>
    private const string PartOfWorm = "worms";

    /// <summary>Shapes. Small worms have two cells, the others three.</summary>
    private const int StandingWorm = 1,
        SmallStandingWorm = 2,
        LyingWorm = 3,
        SmallLyingWorm = 4;

    /// <summary>The glass takes over the picture of the jelly layer, which then shows the tube.</summary>
    private static void LayGlass(BoardSprite jelly)
    {
        var glass = AddPart(jelly.Object, "Prefabs/GamePlay/glassObject", "glassObject", new Vector3(0, 0, -0.006f));
        if (glass != null)
            glass.Require<BoardSprite>().SetSprite(jelly.Sprite);
    }

    /// <param name="place">Of the cell in the worm, from 0 on. The head is on the first one.</param>
    private static void LayPieceOfWorm(Cell cell, int shape, int place)
    {
        var template = "Prefabs/GamePlay/worm" + Digits(shape);
        var piece = AddPart(cell.Tile, template, PartOfWorm, new Vector3(0, 0, -0.001f));
        if (piece == null)
            return;
        piece.Tag = Digits(shape);
        piece.Require<BoardSprite>().SpriteId = place;
        if (place > 0)
            return;
        var eyes = AddPart(piece, "Prefabs/GamePlay/wormEyes", "eyes", Vector3.Zero);
        if (eyes != null)
            eyes.LocalAngle = shape is LyingWorm or SmallLyingWorm ? 90 : 0;
    }

    /// <summary>
    /// Shows a cell's piece of the tube. There are pictures of a lying tube: its left end, its middle and its right
    /// end. Turned upright, the left end is the lower one.
    /// </summary>
    /// <param name="place">Of the cell in the worm, from 0 at the left or at the top.</param>
    private static void LayTube(BoardSprite tube, int shape, int place, int length)
    {
        if (LengthOf(shape) is not { } fullLength)
            return;
        var isCutByEdge = length != fullLength;
        if (isCutByEdge)
            return;

        var isStanding = shape is StandingWorm or SmallStandingWorm;
        var isFirst = place == 0;
        var isLast = place == length - 1;
        var isLeftEnd = isStanding ? isLast : isFirst;
        var isRightEnd = isStanding ? isFirst : isLast;
        var picture = "big_worm_glass_2";
        if (isLeftEnd)
            picture = "big_worm_glass_1";
        else if (isRightEnd)
            picture = "big_worm_glass_3";
        tube.SetSprite(picture);
        if (isStanding)
            tube.Object.LocalAngle = 90;
        if (isFirst || isLast)
            MoveOutward(tube.Object, isFirst, isStanding, length);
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
}
