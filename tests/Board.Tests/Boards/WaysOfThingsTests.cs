using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Ice bags, jelly monsters and thrown bombs go their ways while the board still moves.</summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class WaysOfThingsTests : BoardTest
{
    /// <summary>In the middle of the second row is an ice bag that asks for three sweets.</summary>
    private const string Rows = """
        1 2 1 4 5
        3 1 1:IceBag:3 2 4
        4 5 4 3 1
        5 3 4 4 2
        """;

    /// <summary>A bag that asks for nothing more goes down by a cell.</summary>
    private static void FillBag(Board board, SceneObject bag) => board.IceBagCounts.LowerNumber(bag, by: 3);

    private static void Swipe(string from, string to)
    {
        var board = Board.Instance!;
        board.BeginMove();
        board.StartRoutine(board.SwapPieces(At(from), At(to)));
    }

    [Fact]
    public void A_full_bag_waits_for_what_falls_below_it()
    {
        var board = Build(
            $"""
            {Rows}
            codes
            . . . . .
            . . . . .
            . . VacantJelly . .
            . . VacantJelly . .
            colours 5
            """
        );
        var bag = At("1,2").Piece!;
        foreach (var below in (Cell[])[At("2,2"), At("3,2")])
        {
            board.SpareSweets.Add(below.Piece!);
            below.Piece = null;
        }

        board.BeginMove();
        FillBag(board, bag);
        board.Unsettled.AddToFall(2);
        board.StartRoutine(board.PowerEffects.EndPower());
        WaitForInput();
        // The bag may set out only now.
        Stage.Run(0.3f);
        WaitForInput();

        // Once the cells below it were filled, it went down by one.
        Assert.Equal(At("2,2"), board.Grid.FindCell(bag));
    }

    /// <summary>A frog may swallow a bag in the moment in which it is to be packed.</summary>
    [Fact]
    public void A_bag_that_goes_before_it_is_packed_holds_nothing_up()
    {
        var board = Build(Rows + "\ncolours 5\nexit 1,2");
        var bag = At("1,2").Piece!;
        FillBag(board, bag);
        Assert.True(board.IceBags.Forget(bag));
        Stage.Run(0.3f);

        var waiting = board.StartRoutine(board.LeavingIceBags.WaitUntilGone());
        Assert.False(waiting.IsRunning);
    }

    /// <summary>What turns its colour at a tap goes through those of the level.</summary>
    [Fact]
    public void A_tap_turns_the_colour()
    {
        var board = Build("3:Chameleon 1 2 / 1 2 3\ncolours 4");
        foreach (var colour in (int[])[4, 1])
        {
            LevelController.Instance!.StartRoutine(board.PieceTaps.TapCell(At("0,0")));
            var thing = At("0,0").Piece!;
            Assert.Equal(colour, thing.Colour());
            Assert.Equal(PieceKind.Chameleon, thing.Kind());
            Assert.Equal($"Candy_{colour}_ObjA", thing.Require<BoardSprite>().Sprite);
        }
    }

    [Fact]
    public void A_hammered_bag_takes_one_sweet_less()
    {
        var board = Build(Rows + "\ncolours 5");
        var bag = At("1,2").Piece!;
        Assert.True(board.PowerStrikes.TryUse(PowerIds.Hammer, At("1,2"), isLesson: false));
        WaitForInput();
        Assert.Equal(2, bag.CountOf("counter"));
        Assert.Equal(2, bag.CountOf(Board.Need));
    }

    [Theory]
    [InlineData("1:Butterfly", true)]
    [InlineData("0:Licorice", false)]
    [InlineData("1:HoneyBee", true)]
    [InlineData("0:Mine", false)]
    public void The_next_thing_below_is_its_target(string below, bool changesPlaces)
    {
        var board = Build(
            $"""
            1 2 1 4 5
            3 1 1:IceBag:3 2 4
            4 5 {below} 3 1
            5 3 4 4 2
            colours 5
            """
        );
        var bag = At("1,2").Piece!;
        FillBag(board, bag);
        Stage.Run(0.3f);
        WaitForInput();
        Assert.Equal(At(changesPlaces ? "2,2" : "1,2"), board.Grid.FindCell(bag));
    }

    [Fact]
    public void Two_monsters_at_the_ends_of_a_teleport_both_get_on()
    {
        var board = Build(
            """
            1 2 1 4
            3 1:JellyMonster 3 2
            4 5 4 3
            5 3 2:JellyMonster 4
            2 4 3 1
            5 1 2 3
            colours 5
            teleport 1,1 3,2
            """
        );
        var (first, second) = (At("1,1").Piece!, At("3,2").Piece!);
        board.BeginMove();
        board.StartRoutine(board.EndMove(countMove: true));
        WaitForInput();
        Assert.Equal("3,2", $"{board.Grid.FindCell(first)}");
        Assert.Equal("4,2", $"{board.Grid.FindCell(second)}");
    }

    [Fact]
    public void A_sweet_that_a_flight_has_recoloured_matches_at_once()
    {
        var board = Build(
            """
            1 1 2 4
            3 4 3 2
            4 5 4 3
            colours 5
            refill 5 3 2
            """
        );
        board.BeginMove();
        new SceneObject("bomb", board.Object)
            .Add<WonSpecialFlight>()
            .StartAnimation(default, At("0,2").Piece!.Position, At("0,2"), SpecialType.Wrapper, 1);
        Stage.Run(1.1f);
        Assert.Equal(PieceKind.Wrapper, At("0,2").Piece!.Kind());
        board.Unsettled.AddToFall(2);
        board.StartRoutine(board.PowerEffects.EndPower());
        WaitForInput();
        Assert.DoesNotContain(board.Grid, cell => board.MatchFinder.FindMatches(cell).Count > 0);
    }

    [Fact]
    public void Nobody_swaps_while_a_bag_is_packed()
    {
        var board = Build(
            $"""
            {Rows}
            colours 5
            orders IceBag=2
            exit 1,2
            refill 4 5 3 4 5 3
            """
        );
        Swipe("1,1", "0,1");
        WaitForInput();
        Assert.Equal(1, board.Counted(OrderId.IceBag));
        Assert.NotNull(At("1,2").Piece);
        Assert.True(Stage.Time > 3, "the gift takes its time");
    }
}
