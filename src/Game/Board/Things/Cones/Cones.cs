using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Cones of ice cream cover several cells, each of them under a pane of ice. A hit breaks the pane of its cell. With
/// the last pane the cone is free: it flies to its goal, and its cells take sweets again. <see cref="ConePlaces"/> lays
/// them on the board.
/// </summary>
public sealed class Cones : BoardThing
{
    private ConeFlight ConeFlight => field ??= Create<ConeFlight>();

    /// <summary>
    /// The picture of a cone below the tile of its first cell, and the ice below the tile of each of its cells.
    /// </summary>
    internal const string Picture = "cone",
        Ice = "coneIce";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForPane = 750;

    private readonly List<Cone> conesOnBoard = [];

    private readonly OrderTally collectedCones = new();

    public void Add(Cone cone) => conesOnBoard.Add(cone);

    /// <summary>For each cone, its cells that still have ice.</summary>
    internal IEnumerable<List<Cell>> CellsWithIce => conesOnBoard.Select(cone => cone.CellsWithIce);

    private Cone? ConeOn(Cell cell)
    {
        foreach (var cone in conesOnBoard)
            if (cone.Cells.Contains(cell))
                return cone;
        return null;
    }

    private static SceneObject? PictureOf(Cone cone) => cone.Cells[0].Tile.Find(Picture);

    internal bool AnyOn(Cell cell) => ConeOn(cell) is not null;

    /// <summary>Whether a cell belongs to a cone and has lost its ice.</summary>
    internal bool IsBare(Cell cell) => ConeOn(cell) is { } cone && !cone.CellsWithIce.Contains(cell);

    /// <summary>Breaks the ice of a cell. A cell without ice stays closed until the whole cone is free.</summary>
    /// <returns>Whether there is a cone on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        if (ConeOn(cell) is not { } cone)
            return false;
        if (cone.CellsWithIce.Remove(cell))
            BreakIce(cone, cell);
        return true;
    }

    private void BreakIce(Cone cone, Cell cell)
    {
        AddPoints(PointsForPane);
        Destroy(cell.Tile.Find(Ice));
        SpawnEffectInFront(cell, "ice_blast_1_layer");
        PlaySound(GetSound("PopsicleSounds", "Ice_crack_layer_3"), oncePerStep: true);
        if (PictureOf(cone) is { } picture)
            Shake(picture, 0.4f, 30);
        if (!cone.HasIce)
            collectedCones.Count++;
    }

    /// <summary>Cones without ice leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var cone in conesOnBoard.ToList())
        {
            if (cone.HasIce)
                continue;
            Board.FreeCells(cone.Cells, CellCode.Plain);
            if (PictureOf(cone) is { } picture)
                yield return StartRoutine(ConeFlight.FlyToGoal(picture));
            conesOnBoard.Remove(cone);
            Board.FreedThings.MarkThingLeft();
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Cone, "", board => board.Cones.collectedCones)
            {
                FindRocketTargetShapes = board => board.Cones.CellsWithIce,
            },
        ],
    };
}
