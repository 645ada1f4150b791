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
        PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper, PieceKind.ColourBomb, PieceKind.WrapperPlus, PieceKind.RocketSquare,
    ];

    /// <summary>Jelly, wire and plates, over anything.</summary>
    private static readonly int[] Covers = [9, 11, 12, 13, 14, 39, 40, 41, CellCode.StrongJelly, CellCode.Jelly];

    private Board board = null!;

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
        board = BoardBuilder.Build(
            WriteBoard(
                random,
                random.Next(5, 10),
                random.Next(5, 10),
                random.Next(4, 8),
                holes: random.Next(0, 12),
                specials: random.Next(0, 40),
                covers: random.Next(0, 40)
            )
        );
        Stage.Step();
        Play(random, 25);
    }

    /// <summary>
    /// Three to six kinds of creatures at once, each at its quickest. CREATURE_BOARDS=1000 plays 20,000 moves.
    /// </summary>
    [Fact]
    public void Creatures_always_give_the_board_back()
    {
        _ = int.TryParse(
            Environment.GetEnvironmentVariable("CREATURE_BOARDS"),
            CultureInfo.InvariantCulture,
            out var boards
        );
        for (var seed = 1; seed <= Math.Max(boards, 12); seed++)
        {
            var random = new Random(seed);
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            var kinds = random.GetItems(Creatures, random.Next(3, 7));
            board = BoardBuilder.Build(
                WriteBoard(
                    random,
                    random.Next(6, 10),
                    random.Next(6, 10),
                    5,
                    random.Next(0, 8),
                    specials: 18,
                    covers: random.Next(0, 20),
                    kinds,
                    [
                        $"set goodBugInterval {random.Next(1, 4)}",
                        $"set badBugInterval {random.Next(1, 4)}",
                        $"set spiderInterval {random.Next(1, 4)}",
                        $"set frogInterval {random.Next(1, 3)}",
                        "set topSpidersLeft 2",
                        "set topSpiderInterval 3",
                        "set movingMode 0",
                        "set movingRows 2",
                        "set movingRowDirections 1",
                        $"set movingRowIntervals {random.Next(2, 5)}",
                        "set movingColumns 1",
                        "set movingColumnDirections 0",
                        $"set movingColumnIntervals {random.Next(2, 5)}",
                    ]
                )
            );
            Stage.Step();
            Play(random, 20);
        }
    }

    private static readonly string[] Creatures =
    [
        $"{PieceKind.Creature}:0", $"{PieceKind.Creature}:1", $"{PieceKind.Creature}:2", $"{PieceKind.Egg}:0", $"{PieceKind.Egg}:1", $"{PieceKind.Frog}",
        $"{PieceKind.JellyMonster}:0", $"{PieceKind.JellyMonster}:1", $"{PieceKind.CandyBag}:3", $"{PieceKind.Counter}:3", $"{PieceKind.IceCreamMachine}:2",
        $"{PieceKind.Mystery}", .. Enumerable.Range(0, PieceKind.Count).Select(kind => $"{kind}"),
    ];

    /// <summary>
    /// Sweets leave as a blast passes, and before their cells are cleared. BLAST_BOARDS=1000 plays 20,000 moves.
    /// </summary>
    [Fact]
    public void Nothing_that_a_blast_has_passed_stays_unseen()
    {
        _ = int.TryParse(
            Environment.GetEnvironmentVariable("BLAST_BOARDS"),
            CultureInfo.InvariantCulture,
            out var boards
        );
        string[] kinds =
        [
            .. Specials.Select(kind => $"{kind}"),
            $"{PieceKind.Mystery}",
            $"{PieceKind.Cross}",
            $"{PieceKind.CollectorJar}:4",
        ];
        for (var seed = 1; seed <= Math.Max(boards, 12); seed++)
        {
            var random = new Random(seed);
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            var wanted = Enumerable.Range(0, 7).Where(_ => random.Next(2) == 0).Select(order => $"{order}=9999");
            board = BoardBuilder.Build(
                WriteBoard(
                    random,
                    random.Next(5, 10),
                    random.Next(5, 10),
                    random.Next(5, 8),
                    random.Next(0, 8),
                    specials: 25,
                    covers: random.Next(0, 15),
                    kinds,
                    [$"orders {string.Join(' ', wanted)}"]
                )
            );
            Stage.Step();
            Play(random, 20);
        }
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
        board = BoardBuilder.Build(WriteBoard(random, 8, 8, 5, 0, specials: 15, 0));
        Stage.Step();
        watches = true;
        Play(random, 15);
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 40)];

    // ---- Boards ----

    /// <summary>A board as a case would write it; shares in percent.</summary>
    private static BoardCase WriteBoard(
        Random random,
        int rows,
        int columns,
        int colours,
        int holes,
        int specials,
        int covers,
        string[]? kinds = null,
        string[]? settings = null
    )
    {
        kinds ??= [.. Specials.Select(kind => $"{kind}")];
        List<string> lines =
            ["case random", $"colours {colours}", $"seed {random.Next(1000)}", .. settings ?? [], "board"],
            codes = ["codes"];
        for (var row = 0; row < rows; row++)
        {
            var text = new StringBuilder();
            var code = new StringBuilder();
            for (var column = 0; column < columns; column++)
            {
                code.Append(random.Next(100) < covers ? Covers[random.Next(Covers.Length)] : CellCode.Plain)
                    .Append(' ');
                if (random.Next(100) < holes)
                {
                    text.Append("x ");
                    continue;
                }

                // Steps of two between rows and one between columns leave no match on the board.
                text.Append(CultureInfo.InvariantCulture, $"{(row * 2 + column) % colours + 1}");
                if (random.Next(100) < specials)
                    text.Append(CultureInfo.InvariantCulture, $":{kinds[random.Next(kinds.Length)]}");
                text.Append(' ');
            }

            lines.Add(text.ToString());
            codes.Add(code.ToString());
        }

        if (holes > 0)
            AddSticksAndTeleports(codes, random, rows, columns);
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

        var ends = Enumerable
            .Range(0, random.Next(6))
            .Select(_ => $"{random.Next(rows)},{random.Next(columns)}")
            .Distinct();
        lines.AddRange(ends.Chunk(2).Where(pair => pair.Length == 2).Select(pair => $"teleport {pair[0]} {pair[1]}"));
    }

    // ---- Moves ----

    private void Play(Random random, int moves)
    {
        var swaps = Neighbours();
        for (var i = 0; i < moves; i++)
        {
            // Moves go on being made, and never run out.
            LevelScreen.Instance!.BeginWithMoves(30 + i);
            LevelScreen.Instance.LeaveMoves(30);
            var move = PickMove(random, swaps);
            if (move is not { } swap)
                return;
            var before = Draw();
            board.StartRoutine(board.SwapPieces(swap.From, swap.To));
            for (var end = Stage.Time + Timeout; !InputController.IsInputEnabled; Stage.Step())
            {
                if (watches)
                    Watch(i, swap, before);
                if (Stage.Time > end)
                    Fail($"the input stayed shut after move {i + 1}, {swap.From} to {swap.To}", before);
            }

            Check(i, swap, before);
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
            if (!swap.From.IsPlayable || !swap.To.IsPlayable || swap.From.Piece == null || swap.To.Piece == null)
                continue;
            any = swap;
            if (Matches(swap.From, swap.To))
                return swap;
        }

        return any;
    }

    private bool Matches(Cell one, Cell other)
    {
        if (!one.Piece!.IsKind(PieceKind.Sweet) && !other.Piece!.IsKind(PieceKind.Sweet))
            return true;
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        var found = board.MatchFinder.FindMatches(one).Count + board.MatchFinder.FindMatches(other).Count > 0;
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        return found;
    }

    // ---- What must hold in every frame ----

    private bool watches;
    private Dictionary<SceneObject, (Vector2 Place, bool IsSeen, bool IsOnCell)> lastFrame = [];

    private void Watch(int move, (Cell From, Cell To) swap, string before)
    {
        const float farthestInAFrame = 0.75f,
            small = 0.3f;
        HashSet<SceneObject?> onCells = [.. board.Grid.Select(cell => cell.Piece)];
        var frame = LevelController.Instance!.PieceRoot!.Children.ToDictionary(
            piece => piece,
            piece => (Place: Flat(piece), IsSeen: IsSeen(piece), IsOnCell: onCells.Contains(piece))
        );
        foreach (var (piece, now) in frame)
        {
            if (!lastFrame.TryGetValue(piece, out var last) || !last.IsSeen)
                continue;
            // One that is on a cell may be replaced by a copy that flies.
            var fault =
                now.IsSeen && Vector2.Distance(now.Place, last.Place) > farthestInAFrame ? "jumps"
                : !now.IsSeen && !last.IsOnCell && piece.LocalScale.X > small ? "blinks away"
                : null;
            if (fault is not null)
                Fail($"{piece.Name} {fault} at {last.Place} in move {move + 1}, {swap.From} to {swap.To}", before);
        }

        lastFrame = frame;
    }

    private static bool IsSeen(SceneObject piece) =>
        piece.ActiveInTree && piece.GetAllBelow<SpriteView>().Exists(picture => picture.Enabled && picture.Alpha > 0);

    // ---- What must hold when the player has the board ----

    private void Check(int move, (Cell From, Cell To) swap, string before)
    {
        HashSet<SceneObject> seen = [];
        foreach (var cell in board.Grid)
        {
            var piece = cell.Piece;
            if (piece == null)
                continue;
            string? fault = null;
            if (!seen.Add(piece!))
                fault = "stands on another cell too";
            else if (board.SpareSweets.All.Contains(piece!))
                fault = "lies among the spares";
            else if (!piece!.ActiveInTree || (piece.IsKind(PieceKind.Sweet) && !piece.Require<SpriteView>().Enabled))
                fault = "is hidden";
            else if (
                !Tween.IsMoving(piece)
                && !piece.IsKind(PieceKind.Creature)
                && Vector2.Distance(Flat(piece), Flat(cell.Tile)) > 0.02f
            )
                fault = $"is drawn at {piece.LocalPosition}";
            if (fault is not null)
                Fail($"the sweet on {cell} {fault} after move {move + 1}, {swap.From} to {swap.To}", before);
        }
    }

    private static Vector2 Flat(SceneObject item) => new(item.LocalPosition.X, item.LocalPosition.Y);

    private void Fail(string what, string before) => Assert.Fail($"{what}\n\nbefore\n{before}\nafter\n{Draw()}");

    private string Draw() =>
        string.Join(
            '\n',
            board.Grid.Rows.Select(row => string.Join(' ', row.Select(cell => CasePiece.Write(cell).PadRight(4))))
        );
}
