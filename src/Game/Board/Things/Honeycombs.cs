using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells collect sweets of one colour.</summary>
public sealed class Honeycombs : ThingOnBoard
{
    internal static ThingRules Row => new(Stays | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | StopsWalkers)
    {
        Orders = [new(OrderId.Honeycomb, "shapedHcObj", board => ref board.Honeycombs.HoneycombCount, board => ref board.Honeycombs.honeycombText)],
    };

    /// <summary>On the board, and those of them that are full.</summary>
    public readonly List<Honeycomb> HoneycombsOnBoard = [];

    private readonly List<Honeycomb> fullHoneycombs = [];

    /// <summary>Sweets of one step arrive one after the other.</summary>
    [PerStep]
    private float honeycombDelay;

    public int HoneycombCount;
    private TextView? honeycombText;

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
    internal void Make(SceneObject piece, int colour, bool main, int id, int count)
    {
        Recolour(piece, colour);
        ShowOwnPicture(piece, false);
        piece.SetKind(PieceKind.Honeycomb);
        if (!main) return;
        var shape = Digits(id);
        var look = AddPart(piece, "GamePlay/shapedHC_" + shape, "shapedHC", new Vector3(0, 0, -0.01f));
        if (look == null) return;
        SetPicture(look.Require("shape"), $"pattern{piece.Colour()}_{shape}");
        var number = look.Require("badge").Require(Number);
        number.Require<TextView>().Text = Digits(count);
        number.SetActive(true);
    }

    private static SceneObject? LookOf(Honeycomb honeycomb)
    {
        var carrier = honeycomb.Cells[0].Piece;
        return carrier == null ? null : carrier.Find("shapedHC");
    }

    private static SceneObject? NumberOf(Honeycomb honeycomb)
    {
        var look = LookOf(honeycomb);
        return look == null ? null : look.Find("badge/main");
    }

    /// <summary>One unit for a sweet, whatever its badge says.</summary>
    internal void Feed(SceneObject piece)
    {
        var honeycomb = HoneycombsOnBoard.Where(one => one.Colour == piece.Colour() && one.SweetsLeft > 0 && NumberOf(one) != null)
            .MinBy(one => one.SweetsLeft);
        if (honeycomb is null) return;
        honeycombDelay = honeycombDelay > 1 ? 0 : honeycombDelay + 0.1f;
        honeycomb.SweetsLeft--;
        if (honeycomb.SweetsLeft < 1) fullHoneycombs.AddOnce(honeycomb);
        if (SmallCopy(piece, 0.1f, themed: false) is not { } copy) return;
        SendInto(copy, NumberOf(honeycomb)!.Position with { Z = 0 }, 0.5f, 0.5f, honeycombDelay, () => Land(copy, honeycomb));
    }

    private void Land(SceneObject copy, Honeycomb honeycomb)
    {
        StartClip(BoardClips.Instance.HoneycombCount);
        StartClip(BoardClips.Instance.HoneycombJellySplash);
        EffectAt(Chance.Pick(honeycomb.Cells), "shaped_honey_splash_" + Digits(honeycomb.Colour));
        var number = NumberOf(honeycomb);
        if (number != null)
        {
            Press(number);
            number.Parent!.ShowPart("shaped_honey_badge_blink", true);
        }

        LowerNumber(copy, number, 1);
    }

    private void LowerNumber(SceneObject copy, SceneObject? numberObject, int countToReduce)
    {
        if (copy == null) return;
        copy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(copy);
        var number = numberObject == null ? null : numberObject.Get<TextView>();
        if (number == null) return;
        var left = number.Text.ToIntOrDefault(0) - Math.Max(countToReduce, 1);
        if (left >= 0) number.Text = Digits(left);
        number.Object.DoScale(0.65f, 0.1f).OnComplete(() => number.Object.DoScale(1, 0.1f));
    }

    /// <summary>A power takes one off it.</summary>
    internal void TakeOneOff(Cell cell)
    {
        if (HoneycombsOnBoard.Find(one => one.Cells.Contains(cell)) is not { } honeycomb || NumberOf(honeycomb) is not { } number) return;
        StartClip(BoardClips.Instance.HoneycombCount);
        Press(number);
        honeycomb.SweetsLeft--;
        number.Require<TextView>().Text = Digits(Math.Max(honeycomb.SweetsLeft, 0));
        if (honeycomb.SweetsLeft < 1) fullHoneycombs.AddOnce(honeycomb);
    }

    /// <summary>The whole comb gives way a little.</summary>
    private static void Press(SceneObject number)
    {
        var comb = number.Parent!.Parent!;
        comb.DoScale(0.97f, 0.1f).SetEase(Ease.Linear).OnComplete(() => comb.LocalScale = Vector3.One);
    }

    internal void FindReady() => NoteReady(HoneycombsOnBoard, fullHoneycombs, IsFull);

    private static bool IsFull(Honeycomb honeycomb)
    {
        var look = LookOf(honeycomb);
        return look != null && look.Find("badge/main") == null;
    }

    internal IEnumerator<Wait> Collect()
    {
        if (fullHoneycombs.Count == 0) yield break;
        List<Cell> freed = [];
        foreach (var honeycomb in fullHoneycombs.ToList())
        {
            yield return StartRoutine(AwaitLastSweet(honeycomb));
            EffectOver(honeycomb.Cells[0], "objective_complete", 5);
            yield return Wait.Seconds(0.1f);
            if (LookOf(honeycomb) is { } look)
            {
                look.RemovePart("badge");
                look.DoShakePosition(0.5f, new Vector3(0.3f, 0, 0), 50);
            }

            StartClip(BoardClips.Instance.HoneycombDestroy);
            yield return Wait.Seconds(0.5f);
            Break(honeycomb, freed);
        }

        if (freed.Count > 0)
        {
            HitAndQueue(freed);
            yield return StartRoutine(ClearQueuedCells());
        }

        fullHoneycombs.Clear();
    }

    /// <summary>Its number runs down as the sweets land. One that got lost on its way must not hold the board.</summary>
    private static IEnumerator<Wait> AwaitLastSweet(Honeycomb honeycomb)
    {
        const float longestWait = 3;
        var end = Clock.Now + longestWait;
        while (Clock.Now < end && NumberOf(honeycomb) is { } number && number.Require<TextView>().Text.ToIntOrDefault(0) > 0) yield return Wait.Frame;
    }

    /// <summary>Breaks it. Its cells are emptied and added to the list.</summary>
    private void Break(Honeycomb honeycomb, List<Cell> freed)
    {
        if (!HoneycombsOnBoard.Remove(honeycomb)) return;
        HoneycombCount++;
        AddPoints(1000);
        if (LookOf(honeycomb) is { } look)
            foreach (var part in look.Children) part.SetActive(false);

        foreach (var cell in honeycomb.Cells)
        {
            freed.Add(cell);
            EffectOver(cell, "shaped_honey_break_" + Digits(honeycomb.Colour), 6);
            ClearCell(cell, cell.Piece, shrinks: false);
        }
    }

    internal void PlaceAll(LevelDocument document)
    {
        if (document.Has("ShapedHCBlockX"))
            LayHoneycombs(document.Ints("ShapedHCBlockX"), document.Ints("ShapedHCBlockY"), document.Ints("ShapedHCSizeRow"),
                document.Ints("ShapedHCColor"), document.Ints("ShapedHCCount"));
    }

    public void LayHoneycombs(List<int> rows, List<int> columns, List<int> shapes, List<int> colours, List<int> counts)
    {
        for (var i = 0; i < shapes.Count; i++)
        {
            var (row, column) = (rows[i], columns[i]);
            if (!Drawn.TryGetValue(shapes[i], out var shape))
                throw new LevelException("ShapedHCSizeRow", string.Create(CultureInfo.InvariantCulture, $"no honeycomb has the shape {shapes[i]}"));
            List<Cell> cells =
                [.. shape.Select(cell => LevelReader.CellAt("ShapedHCBlockX", row + cell.Row, column + cell.Column))];
            // 1010 to 1016 go on where 109 ends.
            if (shapes[i] > 1000) shapes[i] -= 900;
            HoneycombsOnBoard.Add(new Honeycomb(colours[i], counts[i], cells));
            foreach (var cell in cells.Where(cell => cell.Piece != null))
            {
                if (cell == cells[0]) Make(cell.Piece!, colours[i], true, shapes[i] - 100, counts[i]);
                else Make(cell.Piece!, colours[i], false, PlainHoneycombPart, PlainHoneycombCount);
            }
        }

        HoneycombsOnBoard.Reverse();
    }
}

/// <summary>A honeycomb of several cells that collects sweets of one colour.</summary>
public sealed class Honeycomb(int colour, int count, List<Cell> cells)
{
    public int Colour = colour;

    /// <summary>Sweets still to collect.</summary>
    public int SweetsLeft = count;

    /// <summary>The first cell carries the picture.</summary>
    public List<Cell> Cells = cells;
}
