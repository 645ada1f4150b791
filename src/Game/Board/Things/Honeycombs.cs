using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells collect sweets of one colour.</summary>
public sealed class Honeycombs : ThingOnBoard
{
    internal static Thing Row => new(Stays | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | StopsWalkers)
    {
        Orders = [new(OrderId.ShapedHoneycomb, "shapedHcObj", board => ref board.Honeycombs.shapedHCCounter, board => ref board.Honeycombs.ShapedHCTxt)],
    };

    /// <summary>On the board, and those of them that are full.</summary>
    public readonly List<shapedHCManager> shapedHCList = [];

    private readonly List<shapedHCManager> doneShapedHC = [];

    /// <summary>Sweets of one step arrive one after the other.</summary>
    [PerStep]
    private float HoneyCombDelay;

    public int shapedHCCounter;
    private TextView? ShapedHCTxt;

    private const int PlainHoneycombPart = 1;

    private const int PlainHoneycombCount = 5;

    /// <summary>Honeycombs by id; the first cell is the one that carries the picture.</summary>
    internal static readonly Dictionary<int, (int Row, int Column)[]> Drawn = new()
    {
        [101] = [(1, 0), (0, 0), (2, 0), (2, 1)],
        [102] = [(1, 0), (0, 0), (2, 0), (2, -1)],
        [103] = [(1, 0), (0, 0), (0, 1), (2, 0)],
        [104] = [(1, 1), (0, 0), (0, 1), (2, 1)],
        [105] = [(0, 1), (0, 0), (0, 2)],
        [106] = [(1, 0), (0, 0), (2, 0)],
        [107] = [(1, 0), (0, 0), (2, 0), (3, 0), (3, 1)],
        [108] = [(1, 0), (0, 0), (2, 0), (3, 0), (3, -1)],
        [109] = [(2, 0), (0, 0), (1, 0), (3, 0), (0, 1)],
        [1010] = [(2, 0), (0, 0), (1, 0), (3, 0), (0, -1)],
        [1011] = [(0, 0), (1, 0), (1, 1)],
        [1012] = [(0, 0), (1, 0), (1, -1)],
        [1013] = [(0, 1), (0, 0), (1, 0)],
        [1014] = [(0, 0), (0, 1), (1, 1)],
        [1015] = [(0, 1), (0, 0), (0, 2), (0, 3)],
        [1016] = [(1, 0), (0, 0), (2, 0), (3, 0)],
    };

    /// <param name="main">The cell that carries the picture of the whole shape.</param>
    /// <param name="id">Shape, from 1.</param>
    internal void GenerateShapedHC(SceneObject Candy, int candyNo, bool main, int id, int count)
    {
        Recolour(Candy, candyNo);
        ShowOwnPicture(Candy, false);
        Candy.SetKind(ObjectKind.ShapedHoneycomb);
        if (!main) return;
        var shape = Digits(id);
        var look = AddPart(Candy, "GamePlay/shapedHC_" + shape, "shapedHC", new Vector3(0, 0, -0.01f));
        if (look == null) return;
        SetPicture(look.Require("shape"), $"pattern{Candy.Colour()}_{shape}");
        var number = look.Require("badge").Require(Number);
        number.Require<TextView>().Text = Digits(count);
        number.SetActive(true);
    }

    private static SceneObject? LookOf(shapedHCManager honeycomb)
    {
        var carrier = honeycomb._ShapeBlocks[0]._Candy;
        return carrier == null ? null : carrier.Find("shapedHC");
    }

    private static SceneObject? NumberOf(shapedHCManager honeycomb)
    {
        var look = LookOf(honeycomb);
        return look == null ? null : look.Find("badge/main");
    }

    /// <summary>One unit for a candy, whatever its badge says.</summary>
    internal void Feed(SceneObject candy)
    {
        var honeycomb = shapedHCList.Where(one => one._Color == candy.Colour() && one._Count > 0 && NumberOf(one) != null)
            .MinBy(one => one._Count);
        if (honeycomb is null) return;
        HoneyCombDelay = HoneyCombDelay > 1 ? 0 : HoneyCombDelay + 0.1f;
        honeycomb._Count--;
        if (honeycomb._Count < 1) doneShapedHC.AddOnce(honeycomb);
        if (SmallCopy(candy, 0.1f, themed: false) is not { } copy) return;
        SendInto(copy, NumberOf(honeycomb)!.Position with { Z = 0 }, 0.5f, 0.5f, HoneyCombDelay, () => Land(copy, honeycomb));
    }

    private void Land(SceneObject copy, shapedHCManager honeycomb)
    {
        StartClip(GamePlaySounds.instance.shapedHcCount);
        StartClip(GamePlaySounds.instance.shapedHcJellySplash);
        EffectAt(Chance.Pick(honeycomb._ShapeBlocks), "shaped_honey_splash_" + Digits(honeycomb._Color));
        var number = NumberOf(honeycomb);
        if (number != null)
        {
            Press(number);
            number.Parent!.ShowPart("shaped_honey_badge_blink", true);
        }

        destroyCandiesForSHC(copy, number, 1);
    }

    private void destroyCandiesForSHC(SceneObject candySmall, SceneObject? targetObj, int countToReduce)
    {
        if (candySmall == null) return;
        candySmall.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(candySmall);
        var number = targetObj == null ? null : targetObj.Get<TextView>();
        if (number == null) return;
        var left = number.Text.TryParseInt(0) - Math.Max(countToReduce, 1);
        if (left >= 0) number.Text = Digits(left);
        number.Object.DoScale(0.65f, 0.1f).OnComplete(() => number.Object.DoScale(1, 0.1f));
    }

    /// <summary>A power takes one off it.</summary>
    internal void reduceShapedHCCountInHammer(BlockManager block)
    {
        if (shapedHCList.Find(one => one._ShapeBlocks.Contains(block)) is not { } honeycomb || NumberOf(honeycomb) is not { } number) return;
        StartClip(GamePlaySounds.instance.shapedHcCount);
        Press(number);
        honeycomb._Count--;
        number.Require<TextView>().Text = Digits(Math.Max(honeycomb._Count, 0));
        if (honeycomb._Count < 1) doneShapedHC.AddOnce(honeycomb);
    }

    /// <summary>The whole comb gives way a little.</summary>
    private static void Press(SceneObject number)
    {
        var comb = number.Parent!.Parent!;
        comb.DoScale(0.97f, 0.1f).SetEase(Ease.Linear).OnComplete(() => comb.LocalScale = Vector3.One);
    }

    internal void FindReady() => NoteReady(shapedHCList, doneShapedHC, IsFull);

    private static bool IsFull(shapedHCManager honeycomb)
    {
        var look = LookOf(honeycomb);
        return look != null && look.Find("badge/main") == null;
    }

    internal IEnumerator<Wait> Collect()
    {
        if (doneShapedHC.Count == 0) yield break;
        List<BlockManager> freed = [];
        foreach (var honeycomb in doneShapedHC.ToList())
        {
            yield return StartRoutine(AwaitLastCandy(honeycomb));
            EffectOver(honeycomb._ShapeBlocks[0], "objective_complete", 5);
            yield return Wait.Seconds(0.1f);
            if (LookOf(honeycomb) is { } look)
            {
                look.RemovePart("badge");
                look.DoShakePosition(0.5f, new Vector3(0.3f, 0, 0), 50);
            }

            StartClip(GamePlaySounds.instance.shapedHcDestroy);
            yield return Wait.Seconds(0.5f);
            destroyShapedHC(honeycomb, freed);
        }

        if (freed.Count > 0)
        {
            addToMatchedBlock(freed);
            yield return StartRoutine(UpdateMatchBlocks());
        }

        doneShapedHC.Clear();
    }

    /// <summary>Its number runs down as the sweets land. One that got lost on its way must not hold the board.</summary>
    private static IEnumerator<Wait> AwaitLastCandy(shapedHCManager honeycomb)
    {
        const float longestWait = 3;
        var end = Clock.Now + longestWait;
        while (Clock.Now < end && NumberOf(honeycomb) is { } number && number.Require<TextView>().Text.TryParseInt(0) > 0) yield return Wait.Frame;
    }

    /// <summary>Breaks it. Its cells are emptied and added to the list.</summary>
    private void destroyShapedHC(shapedHCManager sh, List<BlockManager> block)
    {
        if (!shapedHCList.Remove(sh)) return;
        shapedHCCounter++;
        AddPoints(1000, sh._ShapeBlocks[0]);
        if (LookOf(sh) is { } look)
            foreach (var part in look.Children) part.SetActive(false);

        foreach (var cell in sh._ShapeBlocks)
        {
            block.Add(cell);
            EffectOver(cell, "shaped_honey_break_" + Digits(sh._Color), 6);
            ClearCell(cell, cell._Candy, shrinks: false);
        }
    }

    internal void PlaceAll(LevelDocument document)
    {
        if (document.Has("ShapedHCBlockX"))
            setupShapedHC(document.Ints("ShapedHCBlockX"), document.Ints("ShapedHCBlockY"), document.Ints("ShapedHCSizeRow"),
                document.Ints("ShapedHCColor"), document.Ints("ShapedHCCount"));
    }

    public void setupShapedHC(List<int> shapeHCX, List<int> shapeHCY, List<int> shapeHCShapeIds, List<int> shapeHCColor, List<int> shapeHCCount)
    {
        for (var i = 0; i < shapeHCShapeIds.Count; i++)
        {
            var (row, column) = (shapeHCX[i], shapeHCY[i]);
            if (!Drawn.TryGetValue(shapeHCShapeIds[i], out var shape))
                throw new LevelException("ShapedHCSizeRow", string.Create(CultureInfo.InvariantCulture, $"no honeycomb has the shape {shapeHCShapeIds[i]}"));
            List<BlockManager> cells =
                [.. shape.Select(cell => LevelReader.Cell("ShapedHCBlockX", row + cell.Row, column + cell.Column))];
            // 1010 to 1016 go on where 109 ends.
            if (shapeHCShapeIds[i] > 1000) shapeHCShapeIds[i] -= 900;
            shapedHCList.Add(new shapedHCManager(shapeHCColor[i], shapeHCCount[i], cells));
            foreach (var cell in cells.Where(cell => cell._Candy != null))
            {
                if (cell == cells[0]) GenerateShapedHC(cell._Candy!, shapeHCColor[i], true, shapeHCShapeIds[i] - 100, shapeHCCount[i]);
                else GenerateShapedHC(cell._Candy!, shapeHCColor[i], false, PlainHoneycombPart, PlainHoneycombCount);
            }
        }

        shapedHCList.Reverse();
    }
}

/// <summary>A honeycomb of several cells that collects candies of one colour.</summary>
public sealed class shapedHCManager(int color, int count, List<BlockManager> shapeBlocks)
{
    public int _Color = color;

    /// <summary>Candies still to collect.</summary>
    public int _Count = count;

    /// <summary>The first cell carries the picture.</summary>
    public List<BlockManager> _ShapeBlocks = shapeBlocks;
}
