using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Ice bags ask for sweets. A full one goes down by a cell, and is packed as a gift at its exit.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "2:Key:5" one with a 5 on it.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class IceBagTests : BoardTest
{
    /// <summary>In the middle of the second row is an ice bag that asks for three sweets.</summary>
    /// <param name="below">What lies below the bag.</param>
    private static string RowsWithBag(string below = "4") =>
        $"""
            1 2 1 4 5
            3 1 1:IceBag:3 2 4
            4 5 {below} 3 1
            5 3 4 4 2
            colours 5

            """;

    [Fact]
    public void A_full_bag_waits_for_what_falls_below_it()
    {
        var board = Build(
            $"""
            {RowsWithBag()}
            codes
            . . . . .
            . . . . .
            . . VacantJelly . .
            . . VacantJelly . .
            """
        );
        var bag = At("1,2").Piece!;
        foreach (var below in (Cell[])[At("2,2"), At("3,2")])
        {
            board.SpareSweets.Add(below.Piece!);
            below.Piece = null;
        }

        board.StartMove();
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

    [Theory]
    [InlineData("1:Butterfly", true)]
    [InlineData("0:Licorice", false)]
    [InlineData("1:HoneyBee", true)]
    [InlineData("0:Mine", false)]
    public void A_full_bag_changes_places_with_what_can_move_below_it(string below, bool changesPlaces)
    {
        var board = Build(RowsWithBag(below));
        var bag = At("1,2").Piece!;
        FillBag(board, bag);
        Stage.Run(0.3f);
        WaitForInput();
        Assert.Equal(At(changesPlaces ? "2,2" : "1,2"), board.Grid.FindCell(bag));
    }

    [Fact]
    public void A_hammered_bag_takes_one_sweet_less()
    {
        var board = Build(RowsWithBag());
        var bag = At("1,2").Piece!;
        Assert.True(board.PowerStrikes.TryUse(PowerIds.Hammer, At("1,2"), isLesson: false));
        WaitForInput();
        Assert.Equal(2, bag.GetNumber("counter"));
        Assert.Equal(2, bag.GetNumber(Board.NeedPart));
    }

    /// <summary>A frog may swallow a bag in the moment in which it is to be packed.</summary>
    [Fact]
    public void A_bag_that_goes_before_it_is_packed_holds_nothing_up()
    {
        var board = Build(RowsWithBag() + "exit 1,2");
        var bag = At("1,2").Piece!;
        FillBag(board, bag);
        Assert.True(board.IceBags.Unregister(bag));
        Stage.Run(0.3f);

        var waiting = board.StartRoutine(board.LeavingIceBags.WaitUntilGone());
        Assert.False(waiting.IsRunning);
    }

    [Fact]
    public void A_full_bag_is_packed_before_the_player_goes_on()
    {
        var board = Build(
            $"""
            {RowsWithBag()}
            orders IceBag=2
            exit 1,2
            refill 4 5 3 4 5 3
            {NoShuffle}
            """
        );

        // The goal is so far away that the gift still flies when its gap is filled.
        board.GoalPanel.IconOf(OrderId.IceBag)!.Position += new Vector3(0, 20, 0);

        // The swipe matches three sweets for the bag. Its gift has to arrive before the player may move again.
        Swipe("1,1", "0,1");
        var wasGiftSeen = false;
        for (var end = Stage.Time + 60; !InputController.IsInputEnabled; Stage.Step())
        {
            Assert.True(Stage.Time < end, "the input stays shut");
            wasGiftSeen |= IsGiftOnItsWay();
        }

        Assert.True(wasGiftSeen);
        Assert.False(IsGiftOnItsWay());
        Assert.Equal(1, board.Counted(OrderId.IceBag));
        Assert.NotNull(At("1,2").Piece);

        bool IsGiftOnItsWay() => Stage.Find(IceBagGifts.FlyingGift) != null;
    }

    /// <summary>A bag that asks for nothing more goes down by a cell.</summary>
    private static void FillBag(Board board, SceneObject bag) => board.IceBagCounts.LowerNumber(bag, by: 3);

    private static void Swipe(string from, string to)
    {
        var board = Board.Instance!;
        board.StartMove();
        board.StartRoutine(board.SwapPieces(At(from), At(to)));
    }
}
