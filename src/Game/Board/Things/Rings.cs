using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Cakes in boxes, called rings in levels. A box covers two by two or three by three cells. It opens when each slot on
/// it has got the sweets that it asks for, which players clear anywhere on the board. The cake then flies to its goal,
/// and the cells are free. <see cref="Ring"/> keeps count of the slots of one box, Rings.Slots.cs lets the sweets fly
/// into them.
/// </summary>
public sealed partial class Rings : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Ring, "objRinggg", board => ref board.Rings.fullBoxes, board => ref board.Rings.ringText)
            {
                IconIn = level => level.Lists("RingSizeRow", LargeSize) ? "objRinggg2" : null,
            },
        ],
    };

    /// <summary>
    /// The figure of a ring below the tile of its first cell, and its part that shows the cake or the bomb.
    /// </summary>
    internal const string Look = "ring",
        Cake = "cake";

    /// <summary>Tags of that part, which tell small cakes and bombs from large ones.</summary>
    internal const string SmallCake = "22",
        LargeCake = "33";

    /// <summary>Shapes: two by two cells, and three by three.</summary>
    private const int SmallRing = 1,
        LargeRing = 2;

    /// <summary>How levels write the large shape.</summary>
    private const int LargeSize = 102;

    /// <summary>
    /// The cells of each box, the upper left one first. The list of a box that has been opened is empty.
    /// </summary>
    public readonly List<List<Cell>> RingCells = [];

    /// <summary>All boxes of the level, also those that have been opened.</summary>
    public readonly List<Ring> AllRings = [];

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal readonly List<int> ColoursInRings = [];

    private int fullBoxes;
    private TextView? ringText;

    /// <summary>What the level says of each box: its upper left cell.</summary>
    private List<int> ringRows = [],
        ringColumns = [];

    /// <summary>
    /// Its rows and columns. From 101 on, the size is a shape instead, and the width says nothing: 101 is two cells
    /// wide, 102 three.
    /// </summary>
    private List<int> ringSizes = [],
        ringWidths = [];

    /// <summary>The colour of each of its slots, and how many sweets the slot takes.</summary>
    private List<List<int>> ringColours = [],
        ringCounts = [];

    /// <summary>The cells that boxes will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints RingFootprints { get; private set; } = new(0);

    /// <summary>The first slot of a box is a balloon, the others are sweets.</summary>
    internal void Place(List<Cell> cells, List<int> colours, List<int> counts)
    {
        RingCells.Add([.. cells]);
        AllRings.Add(Make("ring", cells, colours, counts, slot => slot == 0 ? "balloon_" : PieceNames.NamePrefix));
        if (cells[0].Tile.Find(Look + "/" + Cake) is { Tag: LargeCake } cake)
            SetPicture(cake, "cake-2");
    }

    /// <summary>Puts the figure of a cake or a bomb on its cells, and its slots on the figure.</summary>
    /// <param name="template">"ring" or "bigBomb". The shape follows it in the names of templates, as in
    /// "ring1".</param>
    /// <param name="slotPicture">The picture of a slot by its place, without the colour at its end.</param>
    internal Ring Make(
        string template,
        List<Cell> cells,
        List<int> colours,
        List<int> counts,
        Func<int, string> slotPicture
    )
    {
        var shape = SidesOf(cells).Max() > 2 ? LargeRing : SmallRing;
        var look = SpawnLargeThing(template + Digits(shape), Look, cells[0], CellShapes.Square(shape));
        if (look != null)
        {
            look.Require(Cake).Tag = shape == LargeRing ? LargeCake : SmallCake;
            LaySlots(look, colours.Count, shape + 1);
            for (var slot = 0; slot < colours.Count; slot++)
            {
                if (look.Find("bomb" + Digits(slot + 1)) is not { } figure)
                    continue;
                SetPicture(figure, slotPicture(slot) + Digits(colours[slot]));
                figure.SetCount(ShownNumber, counts[slot]);
                figure.SetCount(Need, counts[slot]);
                figure.SetActive(counts[slot] > 0);
            }
        }

        return new Ring(cells, colours, counts);
    }

    /// <summary>How many rows and columns the cells take up.</summary>
    private static int[] SidesOf(List<Cell> cells) =>
        [cells.Max(cell => cell.Row) - cells[0].Row + 1, cells.Max(cell => cell.Column) - cells[0].Column + 1];

    /// <summary>
    /// Spreads the slots over the figure in one to three columns, as large as there is room. On a box the lowest row of
    /// them stands at the lower edge, so that the cake is seen above. On a bomb they are in the middle.
    /// </summary>
    /// <param name="width">Of the ring, in cells.</param>
    internal static void LaySlots(SceneObject ring, int count, int width)
    {
        const float largestStep = 0.64f;
        var columns = count switch
        {
            <= 3 => count,
            4 => 2,
            _ => 3,
        };
        var rows = (count + columns - 1) / Math.Max(columns, 1);
        var step = MathF.Min(largestStep, width * 0.6f / Math.Max(columns, rows));
        var lowerEdge = width * (CellSize / 2);
        var isBox = ring.Find("box") != null;
        var top = isBox ? (rows - 0.3f) * step - lowerEdge : (rows - 1) / 2f * step;
        for (var slot = 0; slot < count; slot++)
        {
            if (ring.Find("bomb" + Digits(slot + 1)) is not { } figure)
                return;
            var (row, column) = (slot / columns, slot % columns);
            var columnsOfRow = Math.Min(columns, count - row * columns);
            figure.LocalPosition += new Vector3((column - (columnsOfRow - 1) / 2f) * step, top - row * step, 0);
            figure.LocalScale = new Vector3(new Vector2(step / CellSize), 1);
        }
    }

    internal bool AreOn(Cell cell) => Holds(RingCells, cell);

    /// <summary>
    /// A sweet has been cleared, which may count for more than one. Each unit goes to the ring that needs the fewest of
    /// the colour.
    /// </summary>
    /// <param name="rings">Cakes, or bombs.</param>
    internal void Feed(SceneObject piece, List<Ring> rings)
    {
        if (rings.Count == 0)
            return;
        var colour = piece.Colour();
        for (var units = Sweets.UnitsOf(piece); units > 0; units--)
        {
            var next = rings.Where(ring => ring.CountNeeded(colour) > 0).MinBy(ring => ring.CountNeeded(colour));
            next?.FillSlot(colour, 1, piece);
        }
    }

    /// <summary>The last slot of a box is full.</summary>
    internal void CountFull() => fullBoxes++;

    /// <summary>Full boxes open, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in AllRings)
        {
            if (!ring.IsCompleted || Find(RingCells, ring) is not (>= 0 and var i))
                continue;
            FreeCells(RingCells[i], CellCode.Plain);
            var look = ring.FirstCell.Tile.Find(Look);
            if (look != null && look.Find(Cake) is { } cake)
                yield return StartRoutine(UnpackCake(look, cake));
            RingCells[i].Clear();
            NoteCleared();
        }
    }

    /// <returns>The place of a ring's cells in the list; -1 once it has left the board.</returns>
    internal static int Find(List<List<Cell>> groups, Ring ring) =>
        groups.FindIndex(cells => cells is [var first, ..] && first == ring.FirstCell);

    /// <summary>The box opens, the cake shows itself in the middle of the board and flies to its goal.</summary>
    private IEnumerator<Wait> UnpackCake(SceneObject ring, SceneObject cake)
    {
        var sounds = BoardClips.Instance;
        // The last sweets have to land first.
        yield return Wait.Seconds(1.5f);
        if (ring.Part("ribbon") is { } ribbon)
        {
            var bow = new Vector3(0, 0.54f, 0);
            ParticleSpawner.ParticlePool.Spawn("box ribbon", position: ribbon.ToWorld(bow) - Vector3.UnitZ);
            ribbon.Require<SpriteView>().DoFade(0, 0.2f).SetEase(Ease.Linear);
        }

        yield return Wait.Seconds(0.5f);

        ring.Require("box").SetLayer(AboveDarkness, withChildren: true);
        cake.SetLayer(AboveDarkness, withChildren: true);
        cake.SetParent(Object);
        Trigger(ring, "box", "open");
        StartClip(sounds.RingBoxOpen);
        yield return Wait.Seconds(1);
        EffectInFront(cake, "cake transition particle");
        yield return Wait.Seconds(0.5f);

        cake.Require<SpriteView>().SortingOrder = 2;
        cake.DoScale(2, 0.5f).SetEase(Ease.Linear);
        cake.DoMove(MiddleOfBoard, 0.5f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.4f);
        // The cake has grown by now, and would hide a smaller burst.
        EffectInFront(cake, "cake box oper", 3);
        StartClip(sounds.RingCakeShown);
        yield return Wait.Seconds(1);

        StartClip(sounds.RingCakeCollect);
        ring.DoScale(0.05f, 0.25f).SetEase(Ease.InQuad).OnComplete(() => Destroy(ring));
        cake.DoScale(0.7f, 0.5f).SetEase(Ease.Linear);
        if (IconOf(OrderId.Ring) is not { } icon)
        {
            Destroy(cake, 0.5f);
            yield break;
        }

        var end = icon.Position + new Vector3(0, 0.1f, 0);
        SendToGoal(cake, icon, [cake.Position, end with { Z = cake.Position.Z }], 0.5f, Ease.Linear, landed =>
            StartRoutine(CollectCake(landed))
        );
        yield return Wait.Seconds(0.4f);
        ParticleSpawner.ParticlePool.Spawn("cake transition particle", position: end - new Vector3(0, 0, 5));
    }

    private static void EffectInFront(SceneObject target, string effect, float size = 1)
    {
        if (ParticleSpawner.ParticlePool.Spawn(effect, position: target.Position - new Vector3(0, 0, 1)) is { } shown)
            shown.LocalScale = new Vector3(size);
    }

    /// <summary>The goal's row shows the cake that has come, a small or a large one.</summary>
    private IEnumerator<Wait> CollectCake(FlightArrival arrival)
    {
        var image = arrival.Target == null ? null : arrival.Target.Get<ImageView>();
        var picture = arrival.FlyingCopy != null && arrival.FlyingCopy.Tag == SmallCake ? "objRinggg" : "objRinggg2";
        if (image != null)
            image.Sprite = SpriteLoader.FindSprite("Game-Objectives", picture) ?? image.Sprite;
        StartClip(BoardClips.Instance.RingCakeLand);
        return Board.DropOntoGoal(arrival);
    }

    // ---- From the level ----

    internal void ReadPlaces(LevelDocument document)
    {
        ringRows = document.Ints("RingBlockX", ringRows);
        ringColumns = document.Ints("RingBlockY", ringColumns);
        ringSizes = document.Ints("RingSizeRow", ringSizes);
        ringWidths = document.Ints("RingSizeCol", ringWidths);
        ringColours = document.IntGroups("RingColourId");
        AddNew(ColoursInRings, ringColours);
        ringCounts = document.IntGroups("RingColourCount");
    }

    internal void FindCells() =>
        RingFootprints = Footprints.SizedPlaces("RingBlockX", ringRows, ringColumns, ringSizes, ringWidths, CoverRing);

    internal void PlaceAll() => PlaceAll("RingBlockX", RingFootprints, ringColours, ringCounts, Place);

    /// <summary>Places all cakes or all bombs of a level.</summary>
    /// <param name="name">The element of the level that is named when something is wrong with them.</param>
    internal void PlaceAll(
        string name,
        Footprints places,
        List<List<int>> colours,
        List<List<int>> counts,
        Action<List<Cell>, List<int>, List<int>> place
    )
    {
        for (var i = 0; i < places.Count; i++)
        {
            var cells = Footprints.CellsOf(places, i);
            if (!HasRingSize(cells))
                throw new LevelException(name, "a ring is 2 x 2 or 3 x 3 cells large");
            if (i >= colours.Count || i >= counts.Count || counts[i].Count < colours[i].Count)
                throw new LevelException(name, "a ring lacks colours or counts");
            place(cells, colours[i], counts[i]);
        }
    }

    /// <summary>Rings at the last row or column may be cut off there.</summary>
    private bool HasRingSize(List<Cell> cells)
    {
        var (sides, last) = (SidesOf(cells), cells[^1]);
        if (sides.Max() > 3)
            return false;
        var isCut = last.Row == Grid.RowCount - 1 || last.Column == Grid.ColumnCount - 1;
        return isCut || (sides[0] == sides[1] && sides[0] >= 2);
    }

    /// <summary>Adds the colours that the list doesn't have yet.</summary>
    internal static void AddNew(List<int> colours, List<List<int>> groups)
    {
        foreach (var colour in groups.SelectMany(group => group))
            if (!colours.Contains(colour))
                colours.Add(colour);
    }

    private void CoverRing(int shape, int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.Square(shape), ringRows[i], ringColumns[i], i, rows, columns);
}
