using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Big worms lie on two by two cells. Each hit on one of these cells takes a heart, the last one frees the cells. Some
/// levels lock every worm in one of the <see cref="WormCages"/>, which has to be opened and broken first.
/// </summary>
/// <remarks>
/// A worm is known here by the list of its cells, the upper left one first. The tile of that one carries the worm's
/// figure (<see cref="BigWorm"/>), and a hidden number: the health, for which the figure shows hearts. Levels call
/// worms "ringggWorm", and their cages "ringggIsOpen".
/// </remarks>
public sealed class BigWorms : BoardThing
{
    /// <summary>
    /// A worm with more health than this has many hearts, which stand in two rows. Hearts.tpl has as many in a row.
    /// </summary>
    public const int FewHearts = 4;

    /// <summary>
    /// For the last hit on a worm with few hearts. Stars follow from this: "LevelWorkshop --tune" finds them anew.
    /// </summary>
    private const int PointsForFewHearts = 3000;

    /// <summary>Seconds in which the figure of a beaten worm shrinks away.</summary>
    private const float TimeToVanish = 0.35f;

    /// <summary>
    /// The worm's figure below the tile of its first cell. The spotlight and the entrance of the board look for this
    /// name, which the figures of cake boxes and slotted bombs have, too.
    /// </summary>
    internal const string FigureName = SlottedFigure.FigureName;

    /// <summary>All worms on the board.</summary>
    public readonly List<List<Cell>> BigWormCells = [];

    /// <summary>Those of them without health, which leave with the next fall.</summary>
    private readonly List<List<Cell>> beatenWorms = [];

    /// <summary>
    /// Those that have taken their hit in this step: a blast over all four cells of a worm counts once.
    /// </summary>
    [PerStep]
    private readonly List<List<Cell>> hitWorms = [];

    private readonly OrderTally collectedBigWorms = new();

    internal bool AnyOn(Cell cell) => BigWormCells.Exists(cells => cells.Contains(cell));

    /// <summary>Hits the worm on a cell, unless it was hit in this step or is beaten.</summary>
    /// <returns>Whether a worm is on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        if (BigWormCells.Find(cells => cells.Contains(cell)) is not { } worm)
            return false;
        var isFirstHit = !beatenWorms.Contains(worm) && hitWorms.AddOnce(worm);
        if (isFirstHit)
            HitWormOrCage(worm);
        return true;
    }

    private void HitWormOrCage(List<Cell> cells)
    {
        var figure = cells[0].Tile.Find(FigureName);
        var hasCageTakenIt = figure != null && Board.WormCages.TakeHit(figure);
        if (!hasCageTakenIt)
            RemoveHeart(cells, figure);
    }

    private void RemoveHeart(List<Cell> cells, SceneObject? figure)
    {
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        const int pointsForHit = 500;
        var tile = cells[0].Tile;
        var worm = figure == null ? null : figure.Get<BigWorm>();
        var healthLeft = (tile.GetNumber(HealthPart) ?? 1) - 1;
        tile.SetNumber(HealthPart, healthLeft);
        if (worm != null)
            worm.TakeHit(healthLeft);
        if (healthLeft > 0)
        {
            AddPoints(pointsForHit);
            return;
        }

        // A worm with many hearts has brought enough points with the hits that it has taken.
        if (worm == null || !worm.HasManyHearts)
            AddPoints(PointsForFewHearts);
        tile.ShowPart(HealthPart, false);
        beatenWorms.Add(cells);
        collectedBigWorms.Count++;
        if (figure != null)
            ShowDeath(figure);
    }

    private void ShowDeath(SceneObject figure)
    {
        figure.DoScale(0, TimeToVanish).SetEase(Ease.InBack);
        PlaySound("wormDeath", 0.2f);
        StartRoutine(ShowSmoke(figure));
    }

    private static IEnumerator<Wait> ShowSmoke(SceneObject figure)
    {
        const float untilSmoke = 0.2f;
        yield return Wait.Seconds(untilSmoke);
        if (figure == null)
            yield break;
        var place = figure.Position - new Vector3(0, 0, 0.5f);
        ParticleSpawner.ParticlePool.Spawn("worm_death_smoke-pink", position: place);
    }

    /// <summary>Beaten worms leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var cells in beatenWorms.ToList())
        {
            Board.FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(TimeToVanish);
            BigWormCells.Remove(cells);
            beatenWorms.Remove(cells);
            Board.FreedThings.MarkThingLeft();
            var tile = cells[0].Tile;
            Destroy(tile.Find(FigureName));
            Destroy(tile.Find(HealthPart));
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigWorm, "ObjBigWorm", board => board.BigWorms.collectedBigWorms)
            {
                PickIcon = level => level.CountEntries("ringggIsOpen") > 0 ? "ObjBigWorm-caged" : null,
                FindRocketTargetShapes = board => board.BigWorms.BigWormCells,
                CountPlaced = level => level.CountEntries("ringggWormX"),
                Sentence = "txtLevelObj5",
            },
        ],
    };
}
