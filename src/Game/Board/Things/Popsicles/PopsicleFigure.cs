using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lays the figure of a popsicle over its cells, and the number that says how many layers of ice are left.
/// </summary>
public sealed class PopsicleFigure : BoardThing
{
    /// <summary>The figure, below the tile of the first cell.</summary>
    internal const string FigureName = "popsicle";

    /// <param name="shape">One of <see cref="PopsicleShapes"/>.</param>
    internal void Add(Popsicle popsicle, int shape)
    {
        AddIceAndPicture(popsicle.FirstCell, shape);
        AddNumber(popsicle);
    }

    private void AddIceAndPicture(Cell first, int shape)
    {
        // The edge of the board may cut a popsicle. Its figure has the full size all the same.
        var fullShape = PopsicleShapes.CellsOf(shape);
        var popsicle = SpawnLargeThing("popsicle" + PopsicleShapes.SizeNameOf(shape), FigureName, first, fullShape);
        if (popsicle == null)
            return;
        const float cellsInPicture = 4;
        var length = fullShape.Max(cell => Math.Max(cell.Row, cell.Column)) + 1;
        var picture = popsicle.Require("root/popsicle");
        SetPicture(picture, PopsicleShapes.PictureOf(shape));
        picture.LocalScale = new Vector3(new Vector2(length / cellsInPicture), 1);
    }

    /// <summary>The number of layers is a part of the first cell. It stands in the corner of the last one.</summary>
    private static void AddNumber(Popsicle popsicle)
    {
        var tile = popsicle.FirstCell.Tile;
        var number = AddPart(tile, "Prefabs/GamePlay/TextContainerPopsical", HealthPart, Vector3.Zero);
        if (number == null)
            return;
        tile.SetNumber(HealthPart, popsicle.LayersAtStart);
        var lowerRight = new Vector3(0.13f, -0.143f, 0);
        var corner = popsicle.Cells[^1].Tile.LocalPosition - tile.LocalPosition + lowerRight;
        number.LocalPosition = corner with { Z = -2 };
    }
}
