using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows <see cref="Worms"/> on their cells, piece by piece: the worm itself, the tube in which it lies, and the glass.
/// Levels name the shape of a worm by its number.
/// </summary>
internal static class WormFigure
{
    /// <summary>
    /// Below the tile of each of its cells: the piece of the worm that lies there. Its tag is the worm's shape.
    /// </summary>
    private const string PartOfWorm = "worms";

    private const string Glass = "glassObject";

    /// <summary>Shapes. Small worms have two cells, the others three.</summary>
    private const int StandingWorm = 1,
        SmallStandingWorm = 2,
        LyingWorm = 3,
        SmallLyingWorm = 4;

    /// <param name="shape">One of the four shapes, or the rows of a rectangle, which has no tube.</param>
    internal static void Lay(List<Cell> cells, int shape)
    {
        for (var place = 0; place < cells.Count; place++)
        {
            var cell = cells[place];
            LayGlass(cell.Jelly!);
            LayTube(cell.Jelly!, shape, place, cells.Count);
            LayPieceOfWorm(cell, shape, place);
        }
    }

    /// <summary>The glass takes over the picture of the jelly layer, which then shows the tube.</summary>
    private static void LayGlass(BoardSprite jelly)
    {
        var glass = AddPart(jelly.Object, "Prefabs/GamePlay/glassObject", Glass, new Vector3(0, 0, -0.006f));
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

    // ---- Later ----

    /// <summary>Whether the worm on the cell has three cells.</summary>
    internal static bool IsLargeOn(Cell cell) =>
        cell.Tile.Find(PartOfWorm) is { } piece && piece.TagNumber() is StandingWorm or LyingWorm;

    internal static void RemoveFrom(Cell cell) => EngineObject.Destroy(cell.Tile.Find(PartOfWorm));

    /// <summary>The glass has broken: the worm is drawn over the jelly layer, where its glass has been.</summary>
    internal static void ShowAboveJelly(Cell cell)
    {
        const int aboveJelly = -4;
        if (cell.Tile.Find(PartOfWorm) is { } worm)
            worm.Require<BoardSprite>().SortingOrder = aboveJelly;
    }

    /// <summary>The glass over a piece of the tube goes. Its wrapping is seen now.</summary>
    internal static void ShowWrapping(BoardSprite tube)
    {
        // Pieces of glass and wrapping have the same numbers.
        if (tube.Sprite.Length > 0)
            tube.SetSprite("big_worm_wraper_" + tube.Sprite[^1]);
        EngineObject.Destroy(tube.Object.Find(Glass));
    }
}
