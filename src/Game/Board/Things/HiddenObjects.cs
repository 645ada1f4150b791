using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Hidden objects lie over two or three cells in a line, under two layers of paper. Each hit on a cell tears off a
/// layer there. They are sweets, which fly to their goal once they lie open, or <see cref="Bears"/> in levels with a
/// boss.
/// </summary>
public sealed class HiddenObjects : ThingOnBoard
{
    internal const string Sounds = "HiddenObjectSounds";

    /// <summary>The picture with its paper, below the tile of the object's first cell.</summary>
    internal const string Picture = "root/HiddenObj";

    private const int PointsForObject = 5000;

    /// <summary>The first cell of each object without paper. They are collected with the next fall.</summary>
    public readonly List<Cell> ReadyHiddenObjects = [];

    private readonly OrderTally collectedHiddenObjects = new();

    // ---- From the level ----

    /// <summary>The cells of each sweet that the level hides.</summary>
    private readonly List<CellLine> hiddenSweetsOfLevel = [];

    internal void FindCells(LevelDocument document)
    {
        const int length = 3,
            standing = 1;
        var rows = document.Ints("hiddenObjBlockX", []);
        var columns = document.Ints("hiddenObjBlockY", []);
        var types = document.Ints("hiddenObjBlockType", []);
        LevelChecks.RequireOneEach("hiddenObjBlockX", rows, columns);
        LevelChecks.RequireOneEach("hiddenObjBlockX", rows, types);
        for (var i = 0; i < rows.Count; i++)
            hiddenSweetsOfLevel.Add(new CellLine(rows[i], columns[i], length, IsStanding: types[i] == standing));
    }

    /// <summary>
    /// Whether something will be hidden there. The reader of the level makes such cells plain ones: paper takes all
    /// hits, and what a goal counts could never be cleared below it.
    /// </summary>
    internal bool WillLieOn(int row, int column) =>
        hiddenSweetsOfLevel.Exists(sweet => sweet.Covers(row, column)) || Board.Bears.WillLieOn(row, column);

    internal void PlaceAll()
    {
        foreach (var sweet in hiddenSweetsOfLevel)
            Place(sweet.CellsFor("hiddenObjBlockX"), sweet.IsStanding);
    }

    // ---- On the board ----

    /// <summary>Lays a hidden sweet over three cells.</summary>
    public void Place(List<Cell> cells, bool isStanding)
    {
        var picture = Hide("HiddenObj", cells, isTurned: false);
        if (picture != null && !isStanding)
            picture.LocalAngle = 90;
    }

    /// <summary>Lays paper over the cells, and the object below it.</summary>
    /// <param name="isTurned">The object lies the other way round, and so do the pieces of its paper.</param>
    /// <returns>The picture of the object with its paper.</returns>
    internal SceneObject? Hide(string template, List<Cell> cells, bool isTurned)
    {
        LoadSoundSet(Sounds);
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            // Jelly.HitJelly gets the hits on cells with this code, and hands them on to TearCover.
            cell.Code = CellCode.StrongJelly;
            var hidden = cell.Tile.Add<HiddenObjectCell>();
            hidden.AllCells = cells;
            hidden.Index = isTurned ? cells.Count - 1 - i : i;
        }

        return AddPart(cells[0].Tile.Require("root"), "Prefabs/GamePlay/" + template, "HiddenObj", Vector3.Zero);
    }

    /// <summary>The first object with paper, at which a hint can point.</summary>
    private SceneObject? FindFirstWithPaper()
    {
        foreach (var cell in Grid)
            if (cell.Tile.Get<HiddenObjectCell>() is { CoversLeft: > 0 } hidden)
                return hidden.FirstCell.Tile.Find(Picture + "/root");
        return null;
    }

    /// <summary>
    /// Whether a cell belongs to an object that has not been found. Nothing that a goal counts may be laid there, for
    /// the paper takes all hits.
    /// </summary>
    internal static bool AreOn(Cell cell) => cell.Tile.Get<HiddenObjectCell>() != null;

    /// <summary>Whether paper over a hidden object still lies on a cell.</summary>
    internal static bool IsCovered(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        return hidden != null && hidden.CoversLeft >= 1;
    }

    // ---- Hits ----

    /// <summary>Tears off a layer of a cell.</summary>
    /// <returns>False if no object lies there.</returns>
    public bool TearCover(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        if (hidden == null)
            return false;
        hidden.CoversLeft--;
        Board.HiddenObjectPaper.Tear(hidden);
        if (!hidden.AllCells.Exists(IsCovered))
            ReadyHiddenObjects.AddOnce(hidden.FirstCell);
        return true;
    }

    // ---- Found ----

    /// <summary>Objects without paper leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var first in ReadyHiddenObjects.ToList())
        {
            collectedHiddenObjects.Count++;
            var hidden = first.Tile.Get<HiddenObjectCell>();
            if (hidden == null)
                continue;
            hidden.AllCells.ForEach(FreeCell);
            AddPoints(PointsForObject);
            StartClip(GetSound(Sounds, "hiddenObject_collect"));
            var picture = first.Tile.Find(Picture);
            if (picture == null)
                continue;
            var found = Board.HiddenObjectFlight.TakeOut(picture);
            if (IsOpen(Objective.BossHealth))
                yield return StartRoutine(Board.Bears.FlyAtBoss(found, length: hidden.AllCells.Count));
            else if (!Board.Boss.IsSeen)
                StartRoutine(Board.HiddenObjectFlight.FlyToGoal(found));
            else
                Destroy(found);
        }

        ReadyHiddenObjects.Clear();
    }

    private void FreeCell(Cell cell)
    {
        cell.Code = cell.Piece != null ? CellCode.Plain : CellCode.VacantPlain;
        Destroy(cell.Tile.Get<HiddenObjectCell>());
        NoteChanged(cell);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.HiddenObject, "HiddenObj", board => board.HiddenObjects.collectedHiddenObjects)
            {
                // Rockets find the paper by themselves. While this order is open, they look for popsicles, too.
                RocketsSeekShapes = board => board.Popsicles.CellsOfAll,
                HintsFind = board => board.HiddenObjects.FindFirstWithPaper(),
                Placed = level => level.CountEntries("hiddenObjBlockX"),
            },
        ],
    };
}
