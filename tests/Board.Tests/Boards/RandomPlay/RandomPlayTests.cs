using System.Diagnostics;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Random boards with specials, covers and holes, on which random moves are made.</summary>
public sealed class RandomPlayTests : RandomPlayTest
{
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 40)];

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

        // Only this test runs now (xunit.runner.json), so all that the process works is the play.
        var before = Process.GetCurrentProcess().TotalProcessorTime;
        Play(random, moves: 1000);
        var taken = Process.GetCurrentProcess().TotalProcessorTime - before;
        Assert.True(taken.TotalSeconds < 10, $"1,000 moves took {taken.TotalSeconds:0.0} s");
    }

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
            HasSticksAndTeleports = true,
            Specials = random.Next(0, 40),
            Covers = random.Next(0, 40),
        };
        Build(random, recipe);
        Play(random, moves: 25);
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
        FrameWatch = new FrameWatch();
        Play(random, moves: 15);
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
                HasSticksAndTeleports = true,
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
}
