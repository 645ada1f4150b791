using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Hidden objects lie over two or three cells in a line, under two layers of paper. Each hit on a cell tears off a
/// layer there. They are sweets, which fly to their goal once they lie open, or <see cref="Bears"/> in levels with a
/// boss.
/// </summary>
public sealed class HiddenObjects : BoardThing
{
    private HiddenObjectPaper HiddenObjectPaper => field ??= Create<HiddenObjectPaper>();

    private HiddenObjectFlight HiddenObjectFlight => field ??= Create<HiddenObjectFlight>();

    internal const string Sounds = "HiddenObjectSounds";

    /// <summary>The picture with its paper, below the tile of the object's first cell.</summary>
    internal const string Picture = "root/HiddenObj";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForObject = 5000;

    /// <summary>The first cell of each object without paper. They are collected with the next fall.</summary>
    public readonly List<Cell> ReadyHiddenObjects = [];

    private readonly OrderTally collectedHiddenObjects = new();

    // ---- Paper ----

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
    internal static bool AnyOn(Cell cell) => cell.Tile.Get<HiddenObjectCell>() != null;

    /// <summary>Whether paper over a hidden object still lies on a cell.</summary>
    internal static bool IsCovered(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        return hidden != null && hidden.CoversLeft >= 1;
    }

    /// <summary>Tears off a layer of a cell.</summary>
    /// <returns>False if no object lies there.</returns>
    public bool TearCover(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        if (hidden == null)
            return false;
        HiddenObjectPaper.Tear(hidden);
        hidden.CoversLeft--;
        if (!hidden.AllCells.Exists(IsCovered))
            ReadyHiddenObjects.AddOnce(hidden.FirstCell);
        return true;
    }

    // ---- Found ----

    /// <summary>Objects without paper leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var first in ReadyThings.Take(ReadyHiddenObjects))
        {
            var hidden = first.Tile.Get<HiddenObjectCell>();
            if (hidden == null)
                continue;
            collectedHiddenObjects.Count++;
            hidden.AllCells.ForEach(FreeCell);
            AddPoints(PointsForObject);
            PlaySound(GetSound(Sounds, "hiddenObject_collect"));
            if (first.Tile.Find(Picture) is not { } picture)
                continue;

            var found = HiddenObjectFlight.DetachObject(picture);
            if (IsOpen(Objective.BossHealth))
                yield return StartRoutine(Board.Bears.FlyAtBoss(found, length: hidden.AllCells.Count));
            // The boss is beaten: a bear has nothing left to do.
            else if (Board.BossFigure.IsVisible)
                Destroy(found);
            else
                StartRoutine(HiddenObjectFlight.FlyToGoal(found));
        }
    }

    private void FreeCell(Cell cell)
    {
        cell.Code = cell.Piece != null ? CellCode.Plain : CellCode.VacantPlain;
        Destroy(cell.Tile.Get<HiddenObjectCell>());
        MarkChanged(cell);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.HiddenObject, "HiddenObj", board => board.HiddenObjects.collectedHiddenObjects)
            {
                // Rockets find the paper by themselves. That this order also sends them at popsicles is an old rule. No
                // level has both now.
                FindRocketTargetShapes = board => board.Popsicles.CellsOfAll,
                FindHintTarget = board => board.HiddenObjects.FindFirstWithPaper(),
                CountPlaced = level => level.CountEntries("hiddenObjBlockX"),
            },
        ],
    };
}
