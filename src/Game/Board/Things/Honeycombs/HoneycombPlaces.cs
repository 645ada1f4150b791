using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="Honeycombs"/> lie, which cover several cells, and lays them there. Levels
/// call them "ShapedHC".
/// </summary>
public sealed class HoneycombPlaces : BoardThing
{
    internal void PlaceAll(LevelDocument document)
    {
        if (!document.Has("ShapedHCBlockX"))
            return;
        // Levels write the row of a cell as X, and its column as Y.
        var rows = document.GetInts("ShapedHCBlockX");
        var columns = document.GetInts("ShapedHCBlockY");
        // A comb has the number of its shape where other large things have a size.
        var shapes = document.GetInts("ShapedHCSizeRow");
        var colours = document.GetInts("ShapedHCColor");
        var counts = document.GetInts("ShapedHCCount");
        foreach (var others in (List<int>[])[rows, columns, colours, counts])
            LevelChecks.RequireOneEach("ShapedHCSizeRow", shapes, others);
        for (var i = 0; i < shapes.Count; i++)
        {
            var cells = HoneycombShapes.CellsOnBoard(shapes[i], rows[i], columns[i]);
            Place(shapes[i], new Honeycomb(colours[i], counts[i], cells));
        }
    }

    /// <param name="shape">One of <see cref="HoneycombShapes"/>.</param>
    internal void Place(int shape, Honeycomb honeycomb)
    {
        // Of two combs that need as many sweets, the one that the level names last is fed first.
        Board.Honeycombs.HoneycombsOnBoard.Insert(0, honeycomb);
        foreach (var cell in honeycomb.Cells)
            if (cell.Piece != null)
                MakePiece(cell.Piece, honeycomb.Colour);
        var first = honeycomb.Cells[0].Piece;
        if (first != null)
            ShowComb(first, HoneycombShapes.NumberOf(shape), honeycomb);
    }

    /// <summary>Makes the piece on one cell of a comb. It is not seen: the figure of the comb lies over it.</summary>
    private void MakePiece(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        ShowPicture(piece, isShown: false);
        piece.SetKind(PieceKind.Honeycomb);
    }

    private static void ShowComb(SceneObject first, int picture, Honeycomb honeycomb)
    {
        var figure = AddPart(
            first,
            "GamePlay/shapedHC_" + FormatNumber(picture),
            Honeycomb.FigureName,
            new Vector3(0, 0, -0.01f)
        );
        if (figure == null)
            return;
        SetPicture(figure.Require("shape"), $"pattern{first.Colour()}_{FormatNumber(picture)}");
        var number = figure.Require($"{Honeycomb.Badge}/{CountPart}");
        number.Require<TextView>().Text = FormatNumber(honeycomb.SweetsLeft);
        number.SetActive(true);
    }
}
