using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="Birds"/> sit, which cover several cells, and lays them there behind their
/// glass. Levels call them princesses.
/// </summary>
public sealed class BirdPlaces : BoardThing
{
    /// <summary>What the level says of a bird besides its cells.</summary>
    /// <param name="Corner">The upper left of its drawing; the bird itself may leave this cell free.</param>
    /// <param name="ShapeOrRows">The number of one of the <see cref="BirdShapes"/>, or how many rows a rectangle
    /// has.</param>
    /// <param name="IsMirrored">Without effect on a bird whose mirror image would need other cells.</param>
    internal sealed record BirdDefinition((int Row, int Column) Corner, int ShapeOrRows, bool IsMirrored);

    /// <summary>In the order of their footprints.</summary>
    private readonly List<BirdDefinition> birdsOfLevel = [];

    /// <summary>The cells that birds will cover, for the reader of the level, which puts them under glass.</summary>
    internal Footprints BirdFootprints { get; private set; } = new();

    /// <summary>
    /// The code that the reader of the level gives to the cells of all birds: glass with one pane or two.
    /// </summary>
    internal int GlassCode { get; private set; } = CellCode.OnePane;

    internal void Read(LevelDocument document)
    {
        GlassCode = document.GetBool("DoubleLayer") ? CellCode.TwoPanes : CellCode.OnePane;
        // Levels write the row of a cell as X, and its column as Y.
        var rows = document.GetInts("PrincessBlockX");
        var columns = document.GetInts("PrincessBlockY");
        List<bool> flips = document.Has("PrincessFlip") ? document.GetBools("PrincessFlip") : [];
        // This also makes sure that each bird has a row, a column and a shape.
        BirdFootprints = FootprintReader.Read(document, "Princess", BirdShapes.CellsOf);
        for (var i = 0; i < rows.Count; i++)
        {
            var corner = (rows[i], columns[i]);
            birdsOfLevel.Add(new BirdDefinition(corner, BirdFootprints.Shapes[i], flips.ElementAtOrDefault(i)));
        }
    }

    internal void PlaceAll()
    {
        foreach (var (cells, bird) in BirdFootprints.With(birdsOfLevel))
            Place(cells, bird);
    }

    /// <summary>
    /// Lays a bird behind the glass that its cells already have. Each cell gets its part of the bird's picture.
    /// </summary>
    internal void Place(List<Cell> cells, BirdDefinition bird)
    {
        Board.Birds.Add(new Bird(cells));
        LoadSoundSet("BirdSounds");

        var drawing = new BirdDrawing([.. cells.Select(PlaceInDrawing)], bird.ShapeOrRows);
        var isMirrored = bird.IsMirrored && drawing.IsSymmetrical;
        foreach (var cell in cells)
        {
            var part = Templates.Load("Prefabs/GamePlay/princess" + FormatNumber(drawing.Shape))?.Spawn(cell.Tile);
            if (part == null)
                continue;
            part.Name = Birds.PartOfBird;
            part.LocalPosition = new Vector3(0, 0, -0.1f);
            var (row, column) = PlaceInDrawing(cell);
            ShowPart(part, drawing.PartOf(row, column, isMirrored), isMirrored);
            if (cell.Code != CellCode.TwoPanes)
                BirdGlass.HideUpperPane(part);
        }

        (int Row, int Column) PlaceInDrawing(Cell cell) =>
            (cell.Row - bird.Corner.Row, cell.Column - bird.Corner.Column);
    }

    /// <summary>The bird and the glass over it show the same part of their pictures.</summary>
    private static void ShowPart(SceneObject part, PicturePart shown, bool isMirrored)
    {
        foreach (var picture in part.GetAllInChildren<SpriteView>(withInactive: true))
        {
            picture.Part = shown;
            picture.Size = new Vector2(Board.CellSize);
            picture.FlipX = isMirrored;
        }
    }
}
