using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Popsicles lie in ice on several cells. Each step that hits one takes a layer of its ice; the number on it says how
/// many are left. Without ice, the popsicle flies to its goal and its cells are free.
/// </summary>
public sealed class Popsicles : BoardThing
{
    private PopsicleIce PopsicleIce => field ??= Create<PopsicleIce>();

    private PopsicleFlight PopsicleFlight => field ??= Create<PopsicleFlight>();

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForLayer = 500,
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        PointsForPopsicle = 5000;

    private readonly List<Popsicle> popsiclesOnBoard = [];

    /// <summary>Popsicles without ice. They leave with the next fall.</summary>
    private readonly List<Popsicle> popsiclesToCollect = [];

    /// <summary>
    /// Popsicles that have taken their hit: a step that reaches several of their cells counts once.
    /// </summary>
    [PerStep]
    private readonly List<Popsicle> hitPopsicles = [];

    private readonly OrderTally freedPopsicles = new();

    public void Add(Popsicle popsicle) => popsiclesOnBoard.Add(popsicle);

    public IEnumerable<List<Cell>> CellsOfAll => popsiclesOnBoard.Select(popsicle => popsicle.Cells);

    private SceneObject? FirstFigure => popsiclesOnBoard.FirstOrDefault()?.FirstCell.Tile.Find(PopsicleFigure.FigureName);

    internal bool AnyOn(Cell cell) => PopsicleOn(cell) is not null;

    private Popsicle? PopsicleOn(Cell cell) => popsiclesOnBoard.Find(popsicle => popsicle.Cells.Contains(cell));

    /// <returns>Whether there is a popsicle on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        if (PopsicleOn(cell) is not { } popsicle)
            return false;
        var isFirstHit = !popsiclesToCollect.Contains(popsicle) && hitPopsicles.AddOnce(popsicle);
        if (isFirstHit)
            RemoveLayer(popsicle);
        return true;
    }

    private void RemoveLayer(Popsicle popsicle)
    {
        var tile = popsicle.FirstCell.Tile;
        var layers = tile.GetNumber(HealthPart) ?? 1;
        PopsicleIce.ShowHit(tile.Find(PopsicleFigure.FigureName), layers, popsicle.LayersAtStart);
        tile.SetNumber(HealthPart, layers - 1);

        var isFree = layers <= 1;
        AddPoints(isFree ? PointsForPopsicle : PointsForLayer);
        if (!isFree)
            return;
        tile.ShowPart(HealthPart, false);
        popsiclesToCollect.Add(popsicle);
        freedPopsicles.Count++;
    }

    /// <summary>Popsicles without ice leave the board, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        const float untilFigureIsCopied = PopsicleFlight.UntilCopyIsMade + 0.2f;
        foreach (var popsicle in popsiclesToCollect.ToList())
        {
            var tile = popsicle.FirstCell.Tile;
            var figure = tile.Find(PopsicleFigure.FigureName);
            if (figure != null)
                StartRoutine(PopsicleFlight.Send(figure));
            Board.FreeCells(popsicle.Cells, CellCode.VacantPlain);
            // By then a copy of the figure is on its way.
            yield return Wait.Seconds(untilFigureIsCopied);

            popsiclesOnBoard.Remove(popsicle);
            popsiclesToCollect.Remove(popsicle);
            Board.FreedThings.MarkThingLeft();
            Destroy(figure);
            Destroy(tile.Find(HealthPart));
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Popsicle, "", board => board.Popsicles.freedPopsicles)
            {
                FindRocketTargetShapes = board => board.Popsicles.CellsOfAll,
                FindHintTarget = board => board.Popsicles.FirstFigure,
                CountPlaced = level => level.CountEntries("IceCreamBlockX"),
            },
        ],
    };
}
