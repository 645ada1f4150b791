using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Ice bags, jelly monsters and thrown bombs go their ways while the board still moves.</summary>
public sealed class WaysOfThingsTests : BoardTest
{
    private const string Rows = """
        1 2 1 4 5
        3 1 1:26:3 2 4
        4 5 4 3 1
        5 3 4 4 2
        """;

    private void Settle()
    {
        for (var end = Stage.Time + 30; !InputController.canInput; Stage.Step()) Assert.True(Stage.Time < end, "the input stays shut");
    }

    private static void Swipe(string from, string to)
    {
        var board = GamePlay.instance!;
        board.setVarBeforeMove();
        board.StartRoutine(board.SwipeThisCandys(At(from), At(to)));
    }

    [Fact]
    public void A_full_bag_waits_for_what_falls_below_it()
    {
        var board = Build($"""
            {Rows}
            codes
            46 46 46 46 46
            46 46 46 46 46
            46 46 45 46 46
            46 46 45 46 46
            colours 5
            """);
        var bag = At("1,2")._Candy!;
        foreach (var place in (string[])["2,2", "3,2"]) board.SpareSweets.Add(At(place)._Candy!);
        (At("2,2")._Candy, At("3,2")._Candy) = (null, null);
        board.setVarBeforeMove();
        board.IceBags.ShowCount(bag.Require("counter").Require<TextView>(), 0);
        board.affectedColumns.Add(2);
        board.StartRoutine(board.PowerEffects.EndPower());
        Settle();
        Stage.Run(0.3f);
        Settle();
        Assert.Equal(At("2,2"), board.Grid.returnBlockForCandy(bag));
    }

    /// <summary>What turns its colour at a tap goes through those of the level.</summary>
    [Fact]
    public void A_tap_turns_the_colour()
    {
        var board = Build("3:22 1 2 / 1 2 3\ncolours 4");
        foreach (var colour in (int[])[4, 1])
        {
            GameProcess.instance!.StartRoutine(board.PowerUse.triggerThis(At("0,0")));
            var thing = At("0,0")._Candy!;
            Assert.Equal((colour, ObjectKind.ObjectA, $"Candy_{colour}_ObjA"), (thing.Colour(), thing.Kind(), thing.Require<sp2dSprite>().Sprite));
        }
    }

    [Fact]
    public void A_hammered_bag_takes_one_sweet_less()
    {
        var board = Build(Rows + "\ncolours 5");
        var bag = At("1,2")._Candy!;
        Assert.True(board.PowerUse.UsePower(PowerIds.Hammer, At("1,2"), false));
        Settle();
        Assert.Equal((2, 2), (bag.CountOf("counter"), bag.CountOf("hide")));
    }

    [Theory]
    [InlineData("1:38", true)]
    [InlineData("0:8", false)]
    [InlineData("1:58", true)]
    [InlineData("0:42", false)]
    public void The_next_thing_below_is_its_target(string below, bool changesPlaces)
    {
        var board = Build($"""
            1 2 1 4 5
            3 1 1:26:3 2 4
            4 5 {below} 3 1
            5 3 4 4 2
            colours 5
            """);
        var bag = At("1,2")._Candy!;
        board.IceBags.ShowCount(bag.Require("counter").Require<TextView>(), 0);
        Stage.Run(0.3f);
        Settle();
        Assert.Equal(At(changesPlaces ? "2,2" : "1,2"), board.Grid.returnBlockForCandy(bag));
    }

    [Fact]
    public void Two_monsters_at_the_ends_of_a_teleport_both_get_on()
    {
        var board = Build("""
            1 2 1 4
            3 1:39 3 2
            4 5 4 3
            5 3 2:39 4
            2 4 3 1
            5 1 2 3
            colours 5
            teleport 1,1 3,2
            """);
        var (first, second) = (At("1,1")._Candy!, At("3,2")._Candy!);
        board.setVarBeforeMove();
        board.StartRoutine(board.afterMove(countMove: true, affected: false));
        Settle();
        Assert.Equal(("3,2", "4,2"), ($"{board.Grid.returnBlockForCandy(first)}", $"{board.Grid.returnBlockForCandy(second)}"));
    }

    [Fact]
    public void A_sweet_that_a_flight_has_recoloured_matches_at_once()
    {
        var board = Build("""
            1 1 2 4
            3 4 3 2
            4 5 4 3
            colours 5
            refill 5 3 2
            """);
        board.setVarBeforeMove();
        new SceneObject("bomb", board.Object).Add<SlerpTrophyTrail>().startAnimation(default, At("0,2")._Candy!.Position, At("0,2"), PowerType.Wrapper, 1, false);
        Stage.Run(1.1f);
        Assert.Equal(ObjectKind.Wrapper, At("0,2")._Candy!.Kind());
        board.affectedColumns.Add(2);
        board.StartRoutine(board.PowerEffects.EndPower());
        Settle();
        Assert.DoesNotContain(board.Grid, cell => board.MatchFinder.GetAllMatchedAdjacentCandys(cell).Count > 0);
    }

    [Fact]
    public void Nobody_swaps_while_a_bag_is_packed()
    {
        var board = Build($"""
            {Rows}
            colours 5
            orders 40=2
            exit 1,2
            refill 4 5 3 4 5 3
            """);
        Swipe("1,1", "0,1");
        Settle();
        Assert.Equal(1, board.IceBags.colorDiamondCounter);
        Assert.NotNull(At("1,2")._Candy);
        Assert.True(Stage.Time > 3, "the gift takes its time");
    }
}
