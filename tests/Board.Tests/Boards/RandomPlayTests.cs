using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Plays random boards with random moves. After each move the player must have the board back, and every sweet must
/// stand on one cell, where it is drawn.
/// </summary>
public sealed class RandomPlayTests : StageTest
{
    /// <summary>Seconds of game time that a move may take.</summary>
    private const float Timeout = 60;

    /// <summary>
    /// What stands on the boards of <see cref="Creatures_always_give_the_board_back"/>: "kind:count".
    /// </summary>
    private static readonly string[] Creatures =
    [
        $"{PieceKind.Creature}:0", $"{PieceKind.Creature}:1", $"{PieceKind.Creature}:2",
        $"{PieceKind.Egg}:0", $"{PieceKind.Egg}:1", $"{PieceKind.Frog}",
        $"{PieceKind.JellyMonster}:0", $"{PieceKind.JellyMonster}:1",
        $"{PieceKind.CandyBag}:3", $"{PieceKind.Counter}:3", $"{PieceKind.IceCreamMachine}:2",
        $"{PieceKind.Mystery}",
        .. Enumerable.Range(0, PieceKind.Count).Select(kind => $"{kind}"),
    ];

    private Board board = null!;

    /// <summary>Only for tests that look at every frame.</summary>
    private FrameWatch? frameWatch;

    /// <summary>For the message of a fault: which move it was, and the board before it.</summary>
    private string lastMove = "",
        boardBeforeMove = "";

    [Fact]
    public void A_thousand_moves_take_less_than_ten_seconds()
    {
        var random = new Random(1);
        Build(
            random,
            new RandomBoard
            {
                Rows = 9,
                Columns = 9,
                Colours = 5,
            }
        );
        // The first moves also load the game's code.
        Play(random, moves: 20);

        var before = Process.GetCurrentProcess().TotalProcessorTime;
        Play(random, moves: 1000);
        var taken = Process.GetCurrentProcess().TotalProcessorTime - before;
        Assert.True(taken.TotalSeconds < 10, $"1,000 moves took {taken.TotalSeconds:0.0} s");
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 40)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void The_player_always_gets_the_board_back(int seed)
    {
        var random = new Random(seed);
        var recipe = new RandomBoard
        {
            Rows = random.Next(5, 10),
            Columns = random.Next(5, 10),
            Colours = random.Next(4, 8),
            Holes = random.Next(0, 12),
            Specials = random.Next(0, 40),
            Covers = random.Next(0, 40),
        };
        Build(random, recipe);
        Play(random, moves: 25);
    }

    /// <summary>
    /// Three to six kinds of creatures at once, each at its quickest. CREATURE_BOARDS=1000 plays 20,000 moves.
    /// </summary>
    [Fact]
    public void Creatures_always_give_the_board_back()
    {
        for (var seed = 1; seed <= BoardsToPlay("CREATURE_BOARDS"); seed++)
        {
            var random = new Random(seed);
            BeginAnew();
            var recipe = new RandomBoard
            {
                Kinds = random.GetItems(Creatures, random.Next(3, 7)),
                Rows = random.Next(6, 10),
                Columns = random.Next(6, 10),
                Colours = 5,
                Holes = random.Next(0, 8),
                Specials = 18,
                Covers = random.Next(0, 20),
                Settings =
                [
                    $"set goodBugInterval {random.Next(1, 4)}",
                    $"set badBugInterval {random.Next(1, 4)}",
                    $"set spiderInterval {random.Next(1, 4)}",
                    $"set frogInterval {random.Next(1, 3)}",
                    "set spidersToCome 2",
                    "set arrivalInterval 3",
                    "set movingMode 0",
                    $"set lanes row:2:forward:{random.Next(2, 5)},column:1:back:{random.Next(2, 5)}",
                ],
            };
            Build(random, recipe);
            Play(random, moves: 20);
        }
    }

    /// <summary>
    /// Sweets leave as a blast passes, and before their cells are cleared. BLAST_BOARDS=1000 plays 20,000 moves.
    /// </summary>
    [Fact]
    public void Nothing_that_a_blast_has_passed_stays_unseen()
    {
        string[] kinds =
        [
            .. RandomBoard.SpecialKinds.Select(kind => $"{kind}"),
            $"{PieceKind.Mystery}",
            $"{PieceKind.Cross}",
            $"{PieceKind.CollectorJar}:4",
        ];
        for (var seed = 1; seed <= BoardsToPlay("BLAST_BOARDS"); seed++)
        {
            var random = new Random(seed);
            BeginAnew();
            var recipe = new RandomBoard
            {
                Kinds = kinds,
                Rows = random.Next(5, 10),
                Columns = random.Next(5, 10),
                Colours = random.Next(5, 8),
                Holes = random.Next(0, 8),
                Specials = 25,
                Covers = random.Next(0, 15),
                Settings = [$"orders {RandomOrders(random)}"],
            };
            Build(random, recipe);
            Play(random, moves: 20);
        }
    }

    /// <summary>
    /// Sweets that the level asks for leave in a way of their own. More are asked for than ever come.
    /// </summary>
    private static string RandomOrders(Random random)
    {
        var colours = Enumerable.Range(OrderId.Sweet1, 7).Where(_ => random.Next(2) == 0);
        return string.Join(' ', colours.Select(order => $"{order}=9999"));
    }

    /// <summary>
    /// Looks at every frame of some boards: a sweet travels, and it shrinks or bursts before it is gone.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nothing_jumps_and_nothing_blinks_away(int seed)
    {
        var random = new Random(seed);
        Build(
            random,
            new RandomBoard
            {
                Rows = 8,
                Columns = 8,
                Colours = 5,
                Specials = 15,
            }
        );
        frameWatch = new FrameWatch();
        Play(random, moves: 15);
    }

    /// <summary>Twelve, unless a variable of the environment asks for more.</summary>
    private static int BoardsToPlay(string variable)
    {
        const int least = 12;
        var asked = Environment.GetEnvironmentVariable(variable);
        return int.TryParse(asked, CultureInfo.InvariantCulture, out var boards) ? Math.Max(boards, least) : least;
    }

    private void BeginAnew()
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test);
    }

    private void Build(Random random, RandomBoard recipe)
    {
        board = BoardBuilder.Build(recipe.Write(random));
        Stage.Step();
    }

    private void Play(Random random, int moves)
    {
        const int movesLeft = 30;
        var swaps = Neighbours();
        for (var made = 0; made < moves; made++)
        {
            // The level counts the moves that were made, but it never runs out of them.
            LevelScreen.Instance!.Moves.Begin(movesLeft + made);
            LevelScreen.Instance.Moves.SetLeft(movesLeft);
            if (PickMove(random, swaps) is not var (from, to))
                return;
            lastMove = $"move {made + 1}, {from} to {to}";
            boardBeforeMove = Draw();
            board.StartRoutine(board.SwapPieces(from, to));
            WaitForInput();
            CheckPieces();
        }
    }

    private void WaitForInput()
    {
        var end = Stage.Time + Timeout;
        while (!InputController.IsInputEnabled)
        {
            if (frameWatch?.FindFault() is { } fault)
                Fail(fault);
            if (Stage.Time > end)
                Fail("the input stayed shut");
            Stage.Step();
        }
    }

    private List<(Cell From, Cell To)> Neighbours() =>
    [
        .. board.Grid.SelectMany(
            cell => new[] { cell.Right, cell.Down }.OfType<Cell>(), (cell, other) => (cell, other)),
    ];

    /// <summary>A move that does something if one is found soon, else any.</summary>
    private (Cell From, Cell To)? PickMove(Random random, List<(Cell From, Cell To)> swaps)
    {
        (Cell, Cell)? any = null;
        for (var tries = 0; tries < 200; tries++)
        {
            var swap = swaps[random.Next(swaps.Count)];
            if (!CanBeSwapped(swap.From) || !CanBeSwapped(swap.To))
                continue;
            any = swap;
            if (DoesSomething(swap.From, swap.To))
                return swap;
        }

        return any;
    }

    private static bool CanBeSwapped(Cell cell) => cell.IsPlayable && cell.Piece != null;

    /// <summary>Two things that are no plain sweets, or a match.</summary>
    private bool DoesSomething(Cell one, Cell other)
    {
        if (!one.Piece!.IsKind(PieceKind.Sweet) && !other.Piece!.IsKind(PieceKind.Sweet))
            return true;
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        var matches = board.MatchFinder.FindMatches(one).Count + board.MatchFinder.FindMatches(other).Count;
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        return matches > 0;
    }

    private void CheckPieces()
    {
        HashSet<SceneObject> seen = [];
        foreach (var cell in board.Grid)
        {
            var piece = cell.Piece;
            if (piece == null)
                continue;
            var fault = seen.Add(piece) ? FindFault(piece, cell) : "stands on another cell too";
            if (fault is not null)
                Fail($"the sweet on {cell} {fault}");
        }
    }

    private string? FindFault(SceneObject piece, Cell cell)
    {
        const float tolerance = 0.02f;
        if (board.SpareSweets.All.Contains(piece))
            return "lies among the spares";
        // Other things are drawn by parts of their own.
        var isUndrawn = piece.IsKind(PieceKind.Sweet) && !piece.Require<SpriteView>().Enabled;
        if (!piece.ActiveInTree || isUndrawn)
            return "is hidden";
        if (Tween.IsMoving(piece) || piece.IsKind(PieceKind.Creature))
            return null;
        return Vector2.Distance(Flat(piece), Flat(cell.Tile)) > tolerance ? $"is drawn at {piece.LocalPosition}" : null;
    }

    private static Vector2 Flat(SceneObject item) => new(item.LocalPosition.X, item.LocalPosition.Y);

    private void Fail(string fault) =>
        Assert.Fail($"{fault} in {lastMove}\n\nbefore\n{boardBeforeMove}\nafter\n{Draw()}");

    private string Draw() =>
        string.Join(
            '\n',
            board.Grid.Rows.Select(row => string.Join(' ', row.Select(cell => CasePiece.Write(cell).PadRight(4))))
        );
}
