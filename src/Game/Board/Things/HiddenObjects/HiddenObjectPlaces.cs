using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="HiddenObjects"/> lie, and lays them there under their paper.
/// </summary>
public sealed class HiddenObjectPlaces : BoardThing
{
    /// <summary>How many cells a hidden sweet has.</summary>
    internal const int Length = 3;

    /// <summary>The cells of each sweet that the level hides.</summary>
    private readonly List<CellLine> hiddenSweetsOfLevel = [];

    internal void Read(LevelDocument document)
    {
        const int standing = 1;
        var rows = document.GetInts("hiddenObjBlockX", []);
        var columns = document.GetInts("hiddenObjBlockY", []);
        var types = document.GetInts("hiddenObjBlockType", []);
        LevelChecks.RequireOneEach("hiddenObjBlockX", rows, columns);
        LevelChecks.RequireOneEach("hiddenObjBlockX", rows, types);
        for (var i = 0; i < rows.Count; i++)
            hiddenSweetsOfLevel.Add(new CellLine(rows[i], columns[i], Length, IsVertical: types[i] == standing));
    }

    /// <summary>
    /// Whether something will be hidden there. The reader of the level makes such cells plain ones: paper takes all
    /// hits, and what a goal counts could never be cleared below it.
    /// </summary>
    internal bool WillCover(int row, int column) =>
        hiddenSweetsOfLevel.Exists(sweet => sweet.Covers(row, column)) || Board.Bears.WillCover(row, column);

    internal void PlaceAll()
    {
        foreach (var sweet in hiddenSweetsOfLevel)
            Place(sweet.CellsFor("hiddenObjBlockX"), sweet.IsVertical);
    }

    // ---- On the board ----

    /// <summary>Lays a hidden sweet over three cells.</summary>
    public void Place(List<Cell> cells, bool isVertical)
    {
        var picture = Hide("HiddenObj", cells, isTurned: false);
        if (picture != null && !isVertical)
            picture.LocalAngle = 90;
    }

    /// <summary>Lays paper over the cells, and the object below it.</summary>
    /// <param name="isTurned">The object lies the other way round, and so do the pieces of its paper.</param>
    /// <returns>The picture of the object with its paper.</returns>
    internal SceneObject? Hide(string template, List<Cell> cells, bool isTurned)
    {
        LoadSoundSet(HiddenObjects.Sounds);
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            // The rules of jelly get the hits on cells with this code, and hand them on to HiddenObjects.
            cell.Code = CellCode.StrongJelly;
            var hidden = cell.Tile.Add<HiddenObjectCell>();
            hidden.AllCells = cells;
            hidden.Index = isTurned ? cells.Count - 1 - i : i;
        }

        return AddPart(cells[0].Tile.Require("root"), "Prefabs/GamePlay/" + template, "HiddenObj", Vector3.Zero);
    }
}
