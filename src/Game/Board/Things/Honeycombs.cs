using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Honeycombs cover several cells and never move. Each sweet of their colour that is cleared anywhere flies into one of
/// them. With the last one the comb breaks and frees its cells.
/// </summary>
public sealed class Honeycombs : ThingOnBoard
{
    internal static ThingRules Row => new(Stays | BlocksIceBags | BlocksCandyBags | KeepsFrogsOff | StopsWalkers)
    {
        Orders = [new(OrderId.Honeycomb, "shapedHcObj", board => board.Honeycombs.collectedHoneycombs)],
    };

    /// <summary>
    /// The comb's figure below the piece of its first cell, and its number in there. It goes when the comb is full.
    /// </summary>
    private const string Look = "shapedHC",
        ShownNeed = "badge/" + Number;

    public readonly List<Honeycomb> HoneycombsOnBoard = [];

    /// <summary>Those that need no more sweets. They break with the next fall.</summary>
    private readonly List<Honeycomb> fullHoneycombs = [];

    /// <summary>Seconds until the next sweet sets out. Those of one step fly one after the other.</summary>
    [PerStep]
    private float honeycombDelay;

    private const float LongestDelay = 1;

    private readonly OrderTally collectedHoneycombs = new();

    /// <summary>
    /// The cells of a honeycomb by its shape. The first one carries the picture of the whole comb. Levels write "10"
    /// and the number of the shape: 103 is shape 3, 1016 is shape 16.
    /// </summary>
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

    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        ShowOwnPicture(piece, shown: false);
        piece.SetKind(PieceKind.Honeycomb);
    }

    /// <param name="first">The piece of the comb's first cell.</param>
    /// <param name="shape">Its number, from 1 on, which the pictures have, too.</param>
    private static void ShowComb(SceneObject first, int shape, int count)
    {
        var look = AddPart(first, "GamePlay/shapedHC_" + Digits(shape), Look, new Vector3(0, 0, -0.01f));
        if (look == null)
            return;
        SetPicture(look.Require("shape"), $"pattern{first.Colour()}_{Digits(shape)}");
        var number = look.Require(ShownNeed);
        number.Require<TextView>().Text = Digits(count);
        number.SetActive(true);
    }

    private static SceneObject? LookOf(Honeycomb honeycomb)
    {
        var carrier = honeycomb.Cells[0].Piece;
        return carrier == null ? null : carrier.Find(Look);
    }

    private static SceneObject? NumberOf(Honeycomb honeycomb)
    {
        var look = LookOf(honeycomb);
        return look == null ? null : look.Find(ShownNeed);
    }

    /// <summary>
    /// A sweet is cleared. The comb of its colour that needs the fewest gets it; it counts for one, whatever its badge
    /// says.
    /// </summary>
    internal void Feed(SceneObject piece)
    {
        var honeycomb = HoneycombsOnBoard
            .Where(one => one.Colour == piece.Colour() && one.SweetsLeft > 0 && NumberOf(one) != null)
            .MinBy(one => one.SweetsLeft);
        if (honeycomb is null)
            return;
        honeycombDelay = honeycombDelay > LongestDelay ? 0 : honeycombDelay + 0.1f;
        TakeSweet(honeycomb);
        if (Board.SweetCopies.Replace(piece, 0.1f, themed: false) is not { } copy)
            return;
        SendInto(copy, NumberOf(honeycomb)!.Position with { Z = 0 }, 0.5f, 0.5f, honeycombDelay, () =>
            Land(copy, honeycomb)
        );
    }

    private void TakeSweet(Honeycomb honeycomb)
    {
        honeycomb.TakeSweet();
        if (honeycomb.SweetsLeft < 1)
            fullHoneycombs.AddOnce(honeycomb);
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

        if (copy == null)
            return;
        copy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(copy);
        if (number != null)
            LowerNumber(number);
    }

    /// <summary>The number on a comb is behind <see cref="Honeycomb.SweetsLeft"/> while sweets fly.</summary>
    private static void LowerNumber(SceneObject number)
    {
        var text = number.Require<TextView>();
        var left = text.Text.ToIntOrDefault(0) - 1;
        if (left >= 0)
            text.Text = Digits(left);
        number.DoScale(0.65f, 0.1f).OnComplete(() => number.DoScale(1, 0.1f));
    }

    /// <summary>A power has struck a comb: it needs one sweet less.</summary>
    internal void TakeOneOff(Cell cell)
    {
        var honeycomb = HoneycombsOnBoard.Find(one => one.Cells.Contains(cell));
        if (honeycomb is null || NumberOf(honeycomb) is not { } number)
            return;
        StartClip(BoardClips.Instance.HoneycombCount);
        Press(number);
        TakeSweet(honeycomb);
        number.Require<TextView>().Text = Digits(Math.Max(honeycomb.SweetsLeft, 0));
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
        return look != null && look.Find(ShownNeed) == null;
    }

    /// <summary>Full combs break, one after the other. Then all of their cells are hit.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (fullHoneycombs.Count == 0)
            yield break;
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

    /// <summary>
    /// Waits until all sweets have landed, and the number on the comb is 0. A sweet that got lost on its way must not
    /// hold the board for good.
    /// </summary>
    private static IEnumerator<Wait> AwaitLastSweet(Honeycomb honeycomb)
    {
        const float longestWait = 3;
        var end = Clock.Now + longestWait;
        while (
            Clock.Now < end
            && NumberOf(honeycomb) is { } number
            && number.Require<TextView>().Text.ToIntOrDefault(0) > 0
        )
            yield return Wait.Frame;
    }

    /// <param name="freed">Gets the cells of the comb.</param>
    private void Break(Honeycomb honeycomb, List<Cell> freed)
    {
        if (!HoneycombsOnBoard.Remove(honeycomb))
            return;
        collectedHoneycombs.Count++;
        AddPoints(1000);
        if (LookOf(honeycomb) is { } look)
            foreach (var part in look.Children)
                part.SetActive(false);

        foreach (var cell in honeycomb.Cells)
        {
            freed.Add(cell);
            EffectOver(cell, "shaped_honey_break_" + Digits(honeycomb.Colour), 6);
            ClearCell(cell, cell.Piece, shrinks: false);
        }
    }

    internal void PlaceAll(LevelDocument document)
    {
        if (!document.Has("ShapedHCBlockX"))
            return;
        var rows = document.Ints("ShapedHCBlockX");
        var columns = document.Ints("ShapedHCBlockY");
        var shapes = document.Ints("ShapedHCSizeRow");
        var colours = document.Ints("ShapedHCColor");
        var counts = document.Ints("ShapedHCCount");
        for (var i = 0; i < shapes.Count; i++)
            Place(shapes[i], new Honeycomb(colours[i], counts[i], CellsOf(shapes[i], rows[i], columns[i])));
    }

    /// <param name="row">Of the place from which the cells of a shape are counted, as
    /// <paramref name="column"/>.</param>
    internal static List<Cell> CellsOf(int shape, int row, int column)
    {
        if (!Drawn.TryGetValue(shape, out var cells))
            throw new LevelException(
                "ShapedHCSizeRow",
                string.Create(CultureInfo.InvariantCulture, $"no honeycomb has the shape {shape}")
            );
        return [.. cells.Select(cell => LevelReader.CellAt("ShapedHCBlockX", row + cell.Row, column + cell.Column))];
    }

    /// <param name="shape">Of <see cref="Drawn"/>.</param>
    internal void Place(int shape, Honeycomb honeycomb)
    {
        // Of two combs that need as many sweets, the one that the level names last is fed first.
        HoneycombsOnBoard.Insert(0, honeycomb);
        foreach (var cell in honeycomb.Cells)
            if (cell.Piece != null)
                Make(cell.Piece, honeycomb.Colour);
        var first = honeycomb.Cells[0].Piece;
        if (first != null)
            ShowComb(first, Footprints.ShapeNumber("ShapedHCSizeRow", shape), honeycomb.SweetsLeft);
    }
}
