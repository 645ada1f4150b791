using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Random boards with creatures and machines, which act after each of the random moves.</summary>
public sealed class RandomCreaturePlayTests : RandomPlayTest
{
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
                HasSticksAndTeleports = true,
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
                    $"set movingMode {Conveyors.ByMoves}",
                    $"set lanes row:2:forward:{random.Next(2, 5)},column:1:back:{random.Next(2, 5)}",
                ],
            };
            Build(random, recipe);
            Play(random, moves: 20);
        }
    }
}
