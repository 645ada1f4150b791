using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Popsicles lie in ice on several cells. Each step that hits one takes a layer of its ice; the number beside it says
/// how many are left. Without ice, the popsicle flies to its goal and its cells are free.
/// </summary>
public sealed class Popsicles : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Popsicle, "", board => board.Popsicles.freedPopsicles)
            {
                RocketsSeekShapes = board => board.Popsicles.PopsicleCells,
                HintsFind = board => board.Popsicles.PopsicleCells.Find(cells => cells.Count > 0)?[0].Tile.Find("popsicle"),
                Placed = level => level.CountEntries("IceCreamBlockX"),
            },
        ],
    };

    // ---- From the level ----

    /// <summary>The cells that popsicles will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints PopsicleFootprints { get; private set; } = new();

    /// <summary>
    /// For each popsicle of <see cref="PopsicleFootprints"/>, in the same order: one of <see cref="PopsicleShapes"/>,
    /// and the layers of its ice.
    /// </summary>
    private List<(int Shape, int Layers)> popsiclesToPlace = [];

    internal int Icon => PopsicleShapes.IconFor(popsiclesToPlace.FirstOrDefault().Shape);

    internal void ReadPlaces(LevelDocument document)
    {
        const string element = "IceCreamBlockX";
        if (!document.Has(element))
            return;
        var rows = document.Ints(element);
        var shapes = document.Ints("IceCreamShape");
        var layers = document.Ints("IceCreamBlockHealth");
        LevelReader.RequireOneEach(element, rows, shapes);
        LevelReader.RequireOneEach(element, rows, layers);
        popsiclesToPlace = [.. shapes.Zip(layers)];
        PopsicleFootprints = Footprints.Find(element, rows, columns: document.Ints("IceCreamBlockY"), popsicle =>
            PopsicleShapes.CellsOf(shapes[popsicle])
        );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < PopsicleFootprints.Count; i++)
        {
            var (shape, layers) = popsiclesToPlace[i];
            Place(Footprints.CellsOf(PopsicleFootprints, i), shape, layers);
        }
    }

    // ---- On the board ----

    /// <summary>
    /// The cells of each popsicle, the upper left one first. The list of one that has left the board is empty.
    /// </summary>
    public readonly List<List<Cell>> PopsicleCells = [];

    /// <summary>
    /// Popsicles without ice, by their place in <see cref="PopsicleCells"/>. They leave with the next fall.
    /// </summary>
    private readonly List<int> popsiclesToCollect = [];

    /// <summary>
    /// Popsicles that have taken their hit, by the same place: a step that reaches several of their cells counts once.
    /// </summary>
    [PerStep]
    private readonly List<int> hitPopsicles = [];

    private readonly OrderTally freedPopsicles = new();

    /// <param name="shape">One of <see cref="PopsicleShapes"/>.</param>
    /// <param name="health">Layers of ice.</param>
    internal void Place(List<Cell> cells, int shape, int health)
    {
        PopsicleCells.Add([.. cells]);
        LoadSoundSet("PopsicleSounds");
        Board.PopsicleFigure.Add(cells, shape, health);
    }

    internal bool AreOn(Cell cell) => Holds(PopsicleCells, cell);

    /// <returns>Whether there is a popsicle on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        var group = PopsicleCells.FindIndex(cells => cells.Contains(cell));
        if (group < 0)
            return false;
        var isFirstHit = !popsiclesToCollect.Contains(group) && hitPopsicles.AddOnce(group);
        if (isFirstHit)
            Hit(group);
        return true;
    }

    /// <param name="group">The popsicle's place in <see cref="PopsicleCells"/>.</param>
    private void Hit(int group)
    {
        var first = PopsicleCells[group][0].Tile;
        var layers = first.CountOf(Health) ?? 1;
        Board.PopsicleIce.ShowHit(first.Find(PopsicleFigure.Look), layers, PopsicleFigure.FullHealthOf(first));
        first.SetCount(Health, layers - 1);

        var isFree = layers <= 1;
        AddPoints(isFree ? 5000 : 500);
        if (!isFree)
            return;
        first.ShowPart(Health, false);
        popsiclesToCollect.AddOnce(group);
        freedPopsicles.Count++;
    }

    /// <summary>Popsicles without ice leave the board, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var i in popsiclesToCollect.ToList())
        {
            if (PopsicleCells[i] is not [var first, ..] cells)
                continue;
            var popsicle = first.Tile.Find(PopsicleFigure.Look);
            if (popsicle != null)
                StartRoutine(Board.PopsicleFlight.Send(popsicle));
            FreeCells(cells, CellCode.VacantPlain);
            yield return Wait.Seconds(0.5f);
            cells.Clear();
            NoteCleared();
            Destroy(popsicle);
            Destroy(first.Tile.Find(Health));
        }
    }
}
