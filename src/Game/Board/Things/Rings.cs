using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Rings ("cakes") wait for sweets of their colours.</summary>
public sealed partial class Rings : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Ring, "objRinggg", board => ref board.Rings.ringggCounter, board => ref board.Rings.ringggTxt)
            {
                IconIn = level => level.Lists("RingSizeRow", LargeSize) ? "objRinggg2" : null,
            },
        ],
    };

    internal const string Look = "ring", Cake = "cake", SmallCake = "22", LargeCake = "33";
    private const int SmallRing = 1, LargeRing = 2, LargeSize = 102;

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<BlockManager>> ringggBlocks = [], ringggBlocksList = [];

    public readonly List<RingggManager> groupOfRinggg = [];

    /// <summary>All that their slots ask for.</summary>
    internal readonly List<int> ringggColours = [];

    [PerStep]
    public List<int> doneRings = [];

    public int ringggCounter;
    private TextView? ringggTxt;

    private List<int> ringggX = [], ringggY = [];

    internal Footprints ringCells = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> ringSizes = [], ringWidths = [];

    private List<List<int>> ringColours = [], ringCounts = [];

    /// <summary>A cake in its box. The first slot is a balloon, the others are sweets.</summary>
    internal void Place(List<BlockManager> cells, List<int> colours, List<int> counts)
    {
        ringggBlocks.Add([.. cells]);
        ringggBlocksList.Add([.. cells]);
        groupOfRinggg.Add(Make("ring", cells, colours, counts, slot => slot == 0 ? "balloon_" : BoardObject.CandyPrefix));
        if (cells[0]._Block.Find(Look + "/" + Cake) is { Tag: LargeCake } cake) SetPicture(cake, "cake-2");
    }

    /// <summary>Its record comes last: a ring that needs nothing is complete at once, and looks at its object.</summary>
    internal RingggManager Make(string template, List<BlockManager> cells, List<int> colours, List<int> counts, Func<int, string> slotPicture)
    {
        var shape = SidesOf(cells).Max() > 2 ? LargeRing : SmallRing;
        var look = SpawnLargeObject(template + Digits(shape), Look, cells[0], CellShapes.Square(shape));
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

        return new RingggManager(shape, cells[0], [.. cells], [.. colours], [.. counts]);
    }

    /// <summary>Rows and columns. The edge of the board may cut a ring.</summary>
    internal static int[] SidesOf(List<BlockManager> cells) =>
        [cells.Max(cell => cell._RowID) - cells[0]._RowID + 1, cells.Max(cell => cell._ColumnID) - cells[0]._ColumnID + 1];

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

    internal bool AreOn(BlockManager cell) => Holds(ringggBlocks, cell);

    internal bool isRingggBlock(BlockManager b) => GroupOf(ringggBlocksList, b) >= 0;

    /// <summary>Each unit goes to the open ring that needs the fewest of the colour.</summary>
    internal void Feed(SceneObject candy, List<RingggManager> rings)
    {
        if (rings.Count == 0) return;
        for (var units = Sweets.UnitsOf(candy); units > 0; units--)
            rings.Where(ring => !ring.IsCompleted && ring.colorCountInRing(candy.Colour()) > 0)
                .MinBy(ring => ring.colorCountInRing(candy.Colour()))
                ?.updateColorCountInRing(candy.Colour(), 1, candy, Object);
    }

    internal void CountFull() => ringggCounter++;

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in groupOfRinggg)
        {
            if (!ring.IsCompleted || Find(ringggBlocks, ring) is not (>= 0 and var i)) continue;
            FreeCells(ringggBlocks[i], CellCode.Plain);
            var look = ring._RingBlock._Block.Find(Look);
            if (look != null && look.Find(Cake) is { } cake) yield return StartRoutine(UnpackCake(look, cake));
            ringggBlocks[i].Clear();
            ringggBlocksList[i].Clear();
            NoteCleared();
        }
    }

    internal static int Find(List<List<BlockManager>> groups, RingggManager ring) =>
        groups.FindIndex(cells => cells is [var first, ..] && first == ring._RingBlock);

    /// <summary>The box opens, the cake shows itself in the middle of the board and flies to its goal.</summary>
    private IEnumerator<Wait> UnpackCake(SceneObject ring, SceneObject cake)
    {
        var sounds = GamePlaySounds.instance;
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
        StartClip(sounds.partyModeBoxOpen);
        yield return Wait.Seconds(1);
        EffectInFront(cake, "cake transition particle");
        yield return Wait.Seconds(0.5f);

        cake.Require<SpriteView>().SortingOrder = 2;
        cake.DoScale(2, 0.5f).SetEase(Ease.Linear);
        cake.DoMove(MiddleOfBoard, 0.5f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.4f);
        // The cake has grown by now, and would hide a smaller burst.
        EffectInFront(cake, "cake box oper", 3);
        StartClip(sounds.partyModePelloria);
        yield return Wait.Seconds(1);

        StartClip(sounds.partyModeCakeCollect);
        ring.DoScale(0.05f, 0.25f).SetEase(Ease.InQuad).OnComplete(() => Destroy(ring));
        cake.DoScale(0.7f, 0.5f).SetEase(Ease.Linear);
        if (IconOf(OrderId.Ring) is not { } icon)
        {
            Destroy(cake, 0.5f);
            yield break;
        }

        var end = icon.Position + new Vector3(0, 0.1f, 0);
        SendToGoal(cake, icon, [cake.Position, end with { Z = cake.Position.Z }], 0.5f, Ease.Linear, landed => StartRoutine(cakeCollect(landed)));
        yield return Wait.Seconds(0.4f);
        ParticleSpawner.ParticlePool.Spawn("cake transition particle", position: end - new Vector3(0, 0, 5));
    }

    private static void EffectInFront(SceneObject target, string effect, float size = 1)
    {
        if (ParticleSpawner.ParticlePool.Spawn(effect, position: target.Position - new Vector3(0, 0, 1)) is { } shown) shown.LocalScale = new Vector3(size);
    }

    /// <summary>The row shows the cake that has come.</summary>
    private IEnumerator<Wait> cakeCollect(collectCandyComplete ccc)
    {
        var image = ccc.targetObj == null ? null : ccc.targetObj.Get<ImageView>();
        var picture = ccc.candySmall != null && ccc.candySmall.Tag == SmallCake ? "objRinggg" : "objRinggg2";
        if (image != null) image.Sprite = SpriteLoader.GetSpriteFromSheet("Game-Objectives", picture) ?? image.Sprite;
        StartClip(GamePlaySounds.instance.partyModeCakeLand);
        return Board.DropOntoGoal(ccc);
    }

    internal void ReadPlaces(LevelDocument document)
    {
        ringggX = document.Ints("RingBlockX", ringggX);
        ringggY = document.Ints("RingBlockY", ringggY);
        ringSizes = document.Ints("RingSizeRow", ringSizes);
        ringWidths = document.Ints("RingSizeCol", ringWidths);
        ringColours = document.IntGroups("RingColourId");
        AddNew(ringggColours, ringColours);
        ringCounts = document.IntGroups("RingColourCount");
    }

    internal void FindCells() => ringCells = Footprints.SizedPlaces("RingBlockX", ringggX, ringggY, ringSizes, ringWidths, CustomRinggg);

    internal void PlaceAll() => PlaceAll("RingBlockX", ringCells, ringColours, ringCounts, Place);

    internal void PlaceAll(string name, Footprints places, List<List<int>> colours, List<List<int>> counts,
        Action<List<BlockManager>, List<int>, List<int>> place)
    {
        for (var i = 0; i < places.Count; i++)
        {
            var cells = Footprints.CellsOf(places, i);
            var (sides, isCut) = (Rings.SidesOf(cells), cells[^1]._RowID == Grid.RowCount - 1 || cells[^1]._ColumnID == Grid.ColumnCount - 1);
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

    private void CustomRinggg(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        CellShapes.Cover(CellShapes.Square(shapeId), ringggX[i], ringggY[i], i, rows, cols);
}
