using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Rings ("cakes") wait for sweets of their colours.</summary>
public sealed partial class Rings : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Ring, "objRinggg", board => ref board.Rings.RingCount, board => ref board.Rings.ringText)
            {
                IconIn = level => level.Lists("RingSizeRow", LargeSize) ? "objRinggg2" : null,
            },
        ],
    };

    internal const string Look = "ring", Cake = "cake", SmallCake = "22", LargeCake = "33";
    private const int SmallRing = 1, LargeRing = 2, LargeSize = 102;

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<Cell>> RingCells = [], RingCellsToHit = [];

    public readonly List<Ring> AllRings = [];

    /// <summary>All that their slots ask for.</summary>
    internal readonly List<int> ColoursInRings = [];

    public int RingCount;
    private TextView? ringText;

    private List<int> ringRows = [], ringColumns = [];

    internal Footprints RingFootprints = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> ringSizes = [], ringWidths = [];

    private List<List<int>> ringColours = [], ringCounts = [];

    /// <summary>A cake in its box. The first slot is a balloon, the others are sweets.</summary>
    internal void Place(List<Cell> cells, List<int> colours, List<int> counts)
    {
        RingCells.Add([.. cells]);
        RingCellsToHit.Add([.. cells]);
        AllRings.Add(Make("ring", cells, colours, counts, slot => slot == 0 ? "balloon_" : PieceNames.NamePrefix));
        if (cells[0].Tile.Find(Look + "/" + Cake) is { Tag: LargeCake } cake) SetPicture(cake, "cake-2");
    }

    /// <summary>Its record comes last: a ring that needs nothing is complete at once, and looks at its object.</summary>
    internal Ring Make(string template, List<Cell> cells, List<int> colours, List<int> counts, Func<int, string> slotPicture)
    {
        var shape = SidesOf(cells).Max() > 2 ? LargeRing : SmallRing;
        var look = SpawnLargeThing(template + Digits(shape), Look, cells[0], CellShapes.Square(shape));
        if (look != null)
        {
            look.Tag = Digits(shape);
            look.Require(Cake).Tag = shape == LargeRing ? LargeCake : SmallCake;
            LaySlots(look, colours.Count, shape + 1);
            for (var slot = 0; slot < colours.Count; slot++)
            {
                if (look.Find("bomb" + Digits(slot + 1)) is not { } bomb) continue;
                SetPicture(bomb, slotPicture(slot) + Digits(colours[slot]));
                bomb.SetCount(ShownNumber, counts[slot]);
                bomb.SetCount(Need, counts[slot]);
                bomb.SetActive(counts[slot] > 0);
            }
        }

        return new Ring(shape, cells[0], [.. cells], [.. colours], [.. counts]);
    }

    /// <summary>Rows and columns. The edge of the board may cut a ring.</summary>
    internal static int[] SidesOf(List<Cell> cells) =>
        [cells.Max(cell => cell.Row) - cells[0].Row + 1, cells.Max(cell => cell.Column) - cells[0].Column + 1];

    /// <summary>Spreads the slots over the front, as large as there is room. On a box they begin below, so that the cake is seen.</summary>
    /// <param name="width">Of the ring, in cells.</param>
    internal static void LaySlots(SceneObject ring, int count, int width)
    {
        var columns = count switch { <= 3 => count, 4 => 2, _ => 3 };
        var rows = (count + columns - 1) / Math.Max(columns, 1);
        var step = MathF.Min(0.64f, width * 0.6f / Math.Max(columns, rows));
        var isBox = ring.Find("box") != null;
        var top = isBox ? (rows - 0.3f) * step - width * 0.395f : (rows - 1) / 2f * step;
        for (var slot = 0; slot < count; slot++)
        {
            if (ring.Find("bomb" + Digits(slot + 1)) is not { } bomb) return;
            var row = slot / columns;
            var inRow = Math.Min(columns, count - row * columns);
            bomb.LocalPosition += new Vector3((slot % columns - (inRow - 1) / 2f) * step, top - row * step, 0);
            bomb.LocalScale = new Vector3(new Vector2(step / 0.79f), 1);
        }
    }

    internal bool AreOn(Cell cell) => Holds(RingCells, cell);

    internal bool HaveCellToHit(Cell cell) => GroupOf(RingCellsToHit, cell) >= 0;

    /// <summary>Each unit goes to the open ring that needs the fewest of the colour.</summary>
    internal void Feed(SceneObject piece, List<Ring> rings)
    {
        if (rings.Count == 0) return;
        for (var units = Sweets.UnitsOf(piece); units > 0; units--)
            rings.Where(ring => !ring.IsCompleted && ring.CountNeeded(piece.Colour()) > 0)
                .MinBy(ring => ring.CountNeeded(piece.Colour()))
                ?.FillSlot(piece.Colour(), 1, piece);
    }

    internal void CountFull() => RingCount++;

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in AllRings)
        {
            if (!ring.IsCompleted || Find(RingCells, ring) is not (>= 0 and var i)) continue;
            FreeCells(RingCells[i], CellCode.Plain);
            var look = ring.FirstCell.Tile.Find(Look);
            if (look != null && look.Find(Cake) is { } cake) yield return StartRoutine(UnpackCake(look, cake));
            RingCells[i].Clear();
            RingCellsToHit[i].Clear();
            NoteCleared();
        }
    }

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

        ring.Require("box").SetLayer(InterfaceLayer, withChildren: true);
        cake.SetLayer(InterfaceLayer, withChildren: true);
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
        SendToGoal(cake, icon, [cake.Position, end with { Z = cake.Position.Z }], 0.5f, Ease.Linear, landed => StartRoutine(CollectCake(landed)));
        yield return Wait.Seconds(0.4f);
        ParticleSpawner.ParticlePool.Spawn("cake transition particle", position: end - new Vector3(0, 0, 5));
    }

    private static void EffectInFront(SceneObject target, string effect, float size = 1)
    {
        if (ParticleSpawner.ParticlePool.Spawn(effect, position: target.Position - new Vector3(0, 0, 1)) is { } shown) shown.LocalScale = new Vector3(size);
    }

    /// <summary>The row shows the cake that has come.</summary>
    private IEnumerator<Wait> CollectCake(FlightArrival arrival)
    {
        var image = arrival.Target == null ? null : arrival.Target.Get<ImageView>();
        var picture = arrival.FlyingCopy != null && arrival.FlyingCopy.Tag == SmallCake ? "objRinggg" : "objRinggg2";
        if (image != null) image.Sprite = SpriteLoader.FindSprite("Game-Objectives", picture) ?? image.Sprite;
        StartClip(BoardClips.Instance.RingCakeLand);
        return Board.DropOntoGoal(arrival);
    }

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

    internal void FindCells() => RingFootprints = Footprints.SizedPlaces("RingBlockX", ringRows, ringColumns, ringSizes, ringWidths, CoverRing);

    internal void PlaceAll() => PlaceAll("RingBlockX", RingFootprints, ringColours, ringCounts, Place);

    internal void PlaceAll(string name, Footprints places, List<List<int>> colours, List<List<int>> counts,
        Action<List<Cell>, List<int>, List<int>> place)
    {
        for (var i = 0; i < places.Count; i++)
        {
            var cells = Footprints.CellsOf(places, i);
            var (sides, isCut) = (Rings.SidesOf(cells), cells[^1].Row == Grid.RowCount - 1 || cells[^1].Column == Grid.ColumnCount - 1);
            if (sides.Max() > 3 || (!isCut && (sides[0] != sides[1] || sides[0] < 2))) throw new LevelException(name, "a ring is 2 x 2 or 3 x 3 cells large");
            if (i >= colours.Count || i >= counts.Count || counts[i].Count < colours[i].Count) throw new LevelException(name, "a ring lacks colours or counts");
            place(cells, colours[i], counts[i]);
        }
    }

    internal static void AddNew(List<int> colours, List<List<int>> groups)
    {
        foreach (var colour in groups.SelectMany(group => group))
            if (!colours.Contains(colour)) colours.Add(colour);
    }

    private void CoverRing(int shape, int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.Square(shape), ringRows[i], ringColumns[i], i, rows, columns);
}
