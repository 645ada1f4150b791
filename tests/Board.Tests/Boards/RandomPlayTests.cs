using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Plays random boards with random moves. After each move the player must have the board back, and every sweet must
/// stand on one cell, where it is drawn.
/// </summary>
public sealed class RandomPlayTests : StageTest
{
    private const float Timeout = 60;

    private static readonly int[] Specials =
    [
        ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.ColourBomb, ObjectKind.WrapperPlus, ObjectKind.RocketSquare,
    ];

    /// <summary>Jelly, wire and plates, over anything.</summary>
    private static readonly int[] Covers = [9, 11, 12, 13, 14, 39, 40, 41, CellCode.StrongJelly, CellCode.Jelly];

    private GamePlay board = null!;

    [Fact]
    public void A_thousand_moves_take_less_than_ten_seconds()
    {
        var random = new Random(1);
        board = BoardBuilder.Build(WriteBoard(random, 9, 9, 5, 0, 0, 0));
        Stage.Step();
        Play(random, 20);
        var before = Process.GetCurrentProcess().TotalProcessorTime;
        Play(random, 1000);
        var taken = Process.GetCurrentProcess().TotalProcessorTime - before;
        Assert.True(taken.TotalSeconds < 10, $"1,000 moves took {taken.TotalSeconds:0.0} s");
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void The_player_always_gets_the_board_back(int seed)
    {
        var random = new Random(seed);
        board = BoardBuilder.Build(WriteBoard(random, random.Next(5, 10), random.Next(5, 10), random.Next(4, 8),
            holes: random.Next(0, 12), specials: random.Next(0, 40), covers: random.Next(0, 40)));
        Stage.Step();
        Play(random, 25);
    }

    /// <summary>Three to six kinds of creatures at once, each at its quickest. CREATURE_BOARDS=1000 plays 20,000 moves.</summary>
    [Fact]
    public void Creatures_always_give_the_board_back()
    {
        _ = int.TryParse(Environment.GetEnvironmentVariable("CREATURE_BOARDS"), CultureInfo.InvariantCulture, out var boards);
        for (var seed = 1; seed <= Math.Max(boards, 12); seed++)
        {
            var random = new Random(seed);
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            var kinds = random.GetItems(Creatures, random.Next(3, 7));
            board = BoardBuilder.Build(WriteBoard(random, random.Next(6, 10), random.Next(6, 10), 5, random.Next(0, 8), specials: 18, covers: random.Next(0, 20), kinds,
            [
                $"set posBugInterval {random.Next(1, 4)}", $"set negBugInterval {random.Next(1, 4)}", $"set spiderInterval {random.Next(1, 4)}",
                $"set rockInterval {random.Next(1, 3)}", "set topSpiderCounter 2", "set topSpiderInterval 3", "set MovingMode 0",
                "set swipeRowId 2", "set swipeRowDirection 1", $"set swipeRowInterval {random.Next(2, 5)}",
                "set swipeColId 1", "set swipeColDirection 0", $"set swipeColInterval {random.Next(2, 5)}",
            ]));
            Stage.Step();
            Play(random, 20);
        }
    }

    private static readonly string[] Creatures =
    [
        $"{ObjectKind.Bug}:0", $"{ObjectKind.Bug}:1", $"{ObjectKind.Bug}:2", $"{ObjectKind.Egg}:0", $"{ObjectKind.Egg}:1", $"{ObjectKind.Frog}",
        $"{ObjectKind.JellyMonster}:0", $"{ObjectKind.JellyMonster}:1", $"{ObjectKind.CandyBag}:3", $"{ObjectKind.Counter}:3", $"{ObjectKind.IceCreamFiller}:2",
        $"{ObjectKind.Mystery}", .. Enumerable.Range(0, ObjectKind.Count).Select(kind => $"{kind}"),
    ];

    /// <summary>Sweets leave as a blast passes, and before their cells are cleared. BLAST_BOARDS=1000 plays 20,000 moves.</summary>
    [Fact]
    public void Nothing_that_a_blast_has_passed_stays_unseen()
    {
        _ = int.TryParse(Environment.GetEnvironmentVariable("BLAST_BOARDS"), CultureInfo.InvariantCulture, out var boards);
        string[] kinds = [.. Specials.Select(kind => $"{kind}"), $"{ObjectKind.Mystery}", $"{ObjectKind.Cross}", $"{ObjectKind.CollectorJar}:4"];
        for (var seed = 1; seed <= Math.Max(boards, 12); seed++)
        {
            var random = new Random(seed);
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            var wanted = Enumerable.Range(0, 7).Where(_ => random.Next(2) == 0).Select(order => $"{order}=9999");
            board = BoardBuilder.Build(WriteBoard(random, random.Next(5, 10), random.Next(5, 10), random.Next(5, 8), random.Next(0, 8), specials: 25, covers: random.Next(0, 15),
                kinds, [$"orders {string.Join(' ', wanted)}"]));
            Stage.Step();
            Play(random, 20);
        }
    }

    /// <summary>Looks at every frame of some boards: a sweet travels, and it shrinks or bursts before it is gone.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nothing_jumps_and_nothing_blinks_away(int seed)
    {
        var random = new Random(seed);
        board = BoardBuilder.Build(WriteBoard(random, 8, 8, 5, 0, specials: 15, 0));
        Stage.Step();
        watches = true;
        Play(random, 15);
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 40)];

    // ---- Boards ----

    /// <summary>A board as a case would write it; shares in percent.</summary>
    private static BoardCase WriteBoard(Random random, int rows, int columns, int colours, int holes, int specials, int covers,
        string[]? kinds = null, string[]? settings = null)
    {
        kinds ??= [.. Specials.Select(kind => $"{kind}")];
        List<string> lines = ["case random", $"colours {colours}", $"seed {random.Next(1000)}", .. settings ?? [], "board"], codes = ["codes"];
        for (var row = 0; row < rows; row++)
        {
            var text = new StringBuilder();
            var code = new StringBuilder();
            for (var column = 0; column < columns; column++)
            {
                code.Append(random.Next(100) < covers ? Covers[random.Next(Covers.Length)] : CellCode.Plain).Append(' ');
                if (random.Next(100) < holes)
                {
                    text.Append("x ");
                    continue;
                }

                // Steps of two between rows and one between columns leave no match on the board.
                text.Append(CultureInfo.InvariantCulture, $"{(row * 2 + column) % colours + 1}");
                if (random.Next(100) < specials) text.Append(CultureInfo.InvariantCulture, $":{kinds[random.Next(kinds.Length)]}");
                text.Append(' ');
            }

            lines.Add(text.ToString());
            codes.Add(code.ToString());
        }

        if (holes > 0) AddSticksAndTeleports(codes, random, rows, columns);
        return BoardCase.Parse([.. lines, .. codes], "random")[0];
    }

    private static void AddSticksAndTeleports(List<string> lines, Random random, int rows, int columns)
    {
        for (var stick = random.Next(10); stick > 0; stick--)
        {
            var (row, column) = (random.Next(rows - 1), random.Next(columns - 1));
            var other = random.Next(2) == 0 ? $"{row + 1},{column} 1" : $"{row},{column + 1}";
            lines.Add($"stick {row},{column} {other}");
        }

        var ends = Enumerable.Range(0, random.Next(6)).Select(_ => $"{random.Next(rows)},{random.Next(columns)}").Distinct();
        lines.AddRange(ends.Chunk(2).Where(pair => pair.Length == 2).Select(pair => $"teleport {pair[0]} {pair[1]}"));
    }

    // ---- Moves ----

    private void Play(Random random, int moves)
    {
        var swaps = Neighbours();
        for (var i = 0; i < moves; i++)
        {
            // Moves go on being made, and never run out.
            (GamePlayUI.instance!.moveCount, GamePlayUI.instance!.totalMoves) = (30, 30 + i);
            var move = PickMove(random, swaps);
            if (move is not { } swap) return;
            var before = Draw();
            board.TouchSwipeDirection =
                swap.From._ColumnID == swap.To._ColumnID ? GamePlay.VerticalSwipe : GamePlay.HorizontalSwipe;
            board.StartRoutine(board.SwipeThisCandys(swap.From, swap.To));
            for (var end = Stage.Time + Timeout; !InputController.canInput; Stage.Step())
            {
                if (watches) Watch(i, swap, before);
                if (Stage.Time > end) Fail($"the input stayed shut after move {i + 1}, {swap.From} to {swap.To}", before);
            }

            Check(i, swap, before);
        }
    }

    private List<(BlockManager From, BlockManager To)> Neighbours() =>
    [
        .. board.Grid.SelectMany(
            cell => new[] { cell._RightAdjacentBlock, cell._DownAdjacentBlock }.OfType<BlockManager>(), (cell, other) => (cell, other)),
    ];

    /// <summary>A move that does something if one is found soon, else any.</summary>
    private (BlockManager From, BlockManager To)? PickMove(Random random, List<(BlockManager From, BlockManager To)> swaps)
    {
        (BlockManager, BlockManager)? any = null;
        for (var tries = 0; tries < 200; tries++)
        {
            var swap = swaps[random.Next(swaps.Count)];
            if (!swap.From.IsPlayable || !swap.To.IsPlayable || swap.From._Candy == null || swap.To._Candy == null) continue;
            any = swap;
            if (Matches(swap.From, swap.To)) return swap;
        }

        return any;
    }

    private bool Matches(BlockManager one, BlockManager other)
    {
        if (!one._Candy!.IsKind(ObjectKind.Candy) && !other._Candy!.IsKind(ObjectKind.Candy)) return true;
        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        var found = board.MatchFinder.GetAllMatchedAdjacentCandys(one).Count + board.MatchFinder.GetAllMatchedAdjacentCandys(other).Count > 0;
        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        return found;
    }

    // ---- What must hold in every frame ----

    private bool watches;
    private Dictionary<SceneObject, (Vector2 Place, bool IsSeen, bool IsOnCell)> lastFrame = [];

    private void Watch(int move, (BlockManager From, BlockManager To) swap, string before)
    {
        const float farthestInAFrame = 0.75f, small = 0.3f;
        HashSet<SceneObject?> onCells = [.. board.Grid.Select(cell => cell._Candy)];
        var frame = GameProcess.instance!._CandyRoot!.Children
            .ToDictionary(candy => candy, candy => (Place: Flat(candy), IsSeen: IsSeen(candy), IsOnCell: onCells.Contains(candy)));
        foreach (var (candy, now) in frame)
        {
            if (!lastFrame.TryGetValue(candy, out var last) || !last.IsSeen) continue;
            // One that is on a cell may be replaced by a copy that flies.
            var fault = now.IsSeen && Vector2.Distance(now.Place, last.Place) > farthestInAFrame ? "jumps"
                : !now.IsSeen && !last.IsOnCell && candy.LocalScale.X > small ? "blinks away" : null;
            if (fault is not null) Fail($"{candy.Name} {fault} at {last.Place} in move {move + 1}, {swap.From} to {swap.To}", before);
        }

        lastFrame = frame;
    }

    private static bool IsSeen(SceneObject candy) =>
        candy.ActiveInTree && candy.GetAllBelow<SpriteView>().Exists(picture => picture.Enabled && picture.Alpha > 0);

    // ---- What must hold when the player has the board ----

    private void Check(int move, (BlockManager From, BlockManager To) swap, string before)
    {
        HashSet<SceneObject> seen = [];
        foreach (var cell in board.Grid)
        {
            var candy = cell._Candy;
            if (candy == null) continue;
            string? fault = null;
            if (!seen.Add(candy!)) fault = "stands on another cell too";
            else if (board.SpareSweets.All.Contains(candy!)) fault = "lies among the spares";
            else if (!candy!.ActiveInTree || (candy.IsKind(ObjectKind.Candy) && !candy.Require<SpriteView>().Enabled)) fault = "is hidden";
            else if (!Tween.IsMoving(candy) && !candy.IsKind(ObjectKind.Bug) && Vector2.Distance(Flat(candy), Flat(cell._Block)) > 0.02f) fault = $"is drawn at {candy.LocalPosition}";
            if (fault is not null) Fail($"the sweet on {cell} {fault} after move {move + 1}, {swap.From} to {swap.To}", before);
        }
    }

    private static Vector2 Flat(SceneObject item) => new(item.LocalPosition.X, item.LocalPosition.Y);

    private void Fail(string what, string before) => Assert.Fail($"{what}\n\nbefore\n{before}\nafter\n{Draw()}");

    private string Draw() => string.Join('\n', board.Grid.Rows.Select(row => string.Join(' ', row.Select(cell => CaseObject.Write(cell).PadRight(4)))));
}
