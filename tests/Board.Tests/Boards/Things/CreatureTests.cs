using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Things that move, count down or spread by themselves at the end of each move.</summary>
public sealed class CreatureTests : LevelPlayTest
{
    /// <summary>Opens a level to which no spider is added during play, so that its creatures can be counted.</summary>
    private void OpenWithoutArrivals(string level)
    {
        Open(level);
        Board.Set("spidersToCome", 0);
    }

    /// <summary>A move in which the player does nothing: only its end happens, when creatures go their ways.</summary>
    private void MakeEmptyMove()
    {
        InputController.Instance.DisableInput();
        Board.StartMove();
        Board.StartRoutine(Board.EndMove(countMove: true));
        Settle();
    }

    private static Cell[] CellsWith(int kind) =>
        [.. Board.Grid.Where(cell => cell.Piece != null && cell.Piece.IsKind(kind))];

    /// <param name="interval">Creatures jump with every second or third move.</param>
    [Theory]
    [InlineData("good-bugs", 2, 2)]
    [InlineData("bad-bugs", 3, 1)]
    [InlineData("spiders", 3, 1)]
    public void Creatures_jump_by_their_countdown_and_leave_something_behind(string level, int interval, int creatures)
    {
        OpenWithoutArrivals(level);
        var before = CellsWith(PieceKind.Creature);
        Assert.Equal(creatures, before.Length);

        for (var move = 1; move < interval; move++)
            MakeEmptyMove();
        Assert.Equal(before, CellsWith(PieceKind.Creature));

        // Now as many creatures stand on other cells.
        MakeEmptyMove();
        Assert.Equal(creatures, CellsWith(PieceKind.Creature).Length);
        Assert.Empty(before.Intersect(CellsWith(PieceKind.Creature)));
        Assert.All(before, cell => Assert.True(cell.Piece != null || cell.Code != CellCode.Plain));
    }

    [Theory]
    [InlineData("good-bugs", 2)]
    [InlineData("spiders", 3)]
    public void A_creature_lands_on_its_cell_also_when_the_window_is_turned_meanwhile(string level, int interval)
    {
        OpenWithoutArrivals(level);
        for (var move = 1; move < interval; move++)
            MakeEmptyMove();

        // With the next move it jumps.
        var before = CellsWith(PieceKind.Creature);
        InputController.Instance.DisableInput();
        Board.StartMove();
        Board.StartRoutine(Board.EndMove(countMove: true));
        while (CellsWith(PieceKind.Creature).SequenceEqual(before))
            Stage.Step();
        Stage.Run(0.9f);

        // When a window is turned, the board moves to another place in it.
        LevelController.Instance!.BoardRoot!.Position += new Vector3(1, -2, 0);
        Stage.Run(4);
        Assert.All(CellsWith(PieceKind.Creature), cell =>
        {
            var (creature, ground) = (cell.Piece!.LocalPosition, cell.Tile.LocalPosition);
            Assert.Equal(ground.X, creature.X, 0.007f);
            Assert.Equal(ground.Y, creature.Y, 0.007f);
        });
    }

    [Fact]
    public void What_a_good_bug_leaves_grows_behind_it()
    {
        // Levels name gifts by numbers (SurpriseGifts).
        const int stripeToTheSide = 74,
            percent = 100;
        Open("good-bugs");
        Board.Set("goodBugSurprises", (Choice[])[new(stripeToTheSide, percent)]);
        var left = CellsWith(PieceKind.Creature)[0];
        Board.StartRoutine(Board.CreatureJumps.Jump(left, Board.CreatureJumps.FindTargets()[0]));
        while (left.Piece == null)
            Stage.Step();
        Assert.Equal(PieceKind.StripeSide, left.Piece.Kind());
        Assert.Equal(Board.BoardLayer, left.Piece.Layer);
        Assert.Equal(0, left.Piece.LocalScale.X);
        Stage.Run(0.6f);
        Assert.Equal(1, left.Piece.LocalScale.X);
    }

    [Fact]
    public void Two_hits_kill_in_one_move_or_in_two_that_follow()
    {
        Open("bad-bugs");
        // Else the bug would jump away between the hits.
        Board.Set("badBugInterval", 0);
        var cell = CellsWith(PieceKind.Creature)[0];

        // A move without a hit lies between these two.
        Board.Creatures.Hit(cell, cell.Piece!);
        MakeEmptyMove();
        MakeEmptyMove();
        Board.Creatures.Hit(cell, cell.Piece!);
        Assert.Single(Board.Creatures.CreaturesOnBoard);

        // The next one follows at once.
        MakeEmptyMove();
        Board.Creatures.Hit(cell, cell.Piece!);
        Assert.Empty(Board.Creatures.CreaturesOnBoard);
    }

    [Fact]
    public void A_jelly_monster_lights_its_saucer_and_leaves_with_the_next_move()
    {
        Open("jelly-monsters");
        // No others come: they could get in its way.
        Board.Set("comingFromAbove", "");
        const int saucerColumn = 5;
        var monster = CellsWith(PieceKind.JellyMonster).First(cell => cell.Column == saucerColumn).Piece!;
        // The level has four colours, so no match gets the monster on its way.
        monster.Name = PieceNames.SweetName(7);

        // It sinks by a cell with each move, down to the saucer in the last row.
        const int lastRow = 6;
        for (var move = 0; Board.Grid.FindCell(monster)!.Row < lastRow; move++)
        {
            Assert.InRange(move, 0, 8);
            MakeEmptyMove();
        }

        Assert.True(Board.Grid[lastRow, saucerColumn].Tile.Require("robotSaucer/blueLight").ActiveSelf);
        Assert.False(Board.IsGameOver);

        // When it escapes, the level is lost.
        MakeEmptyMove();
        Assert.True(Board.IsGameOver && Board.IsBeyondRescue);
        Assert.Null(Board.Grid.FindCell(monster));
    }

    [Fact]
    public void A_candy_bag_sinks_leaves_and_comes_back_as_it_was()
    {
        Open("candy-bags");
        const int hitsLeft = 2;
        var bag = CellsWith(PieceKind.CandyBag).First(cell => cell.Column == 5).Piece!;
        bag.SetNumber("health", hitsLeft);
        // The level has four colours, so no match gets the bag on its way.
        bag.Name = PieceNames.SweetName(7);
        for (var move = 0; Board.CandyBags.CandyBagsOnBoard.Contains(bag); move++)
        {
            Assert.InRange(move, 0, 9);
            MakeEmptyMove();
        }

        // The first row is cleared, and the bag enters as it is refilled.
        Board.StartMove();
        InputController.Instance.DisableInput();
        Board.HitAndQueue([.. Board.Grid.Rows[0]]);
        Board.StartRoutine(Board.PowerEffects.EndPower());
        Settle();
        Assert.Contains(CellsWith(PieceKind.CandyBag), cell =>
            cell.Piece!.GetNumber("health") == hitsLeft && cell.Row < 3
        );
    }

    /// <summary>The level has a counter that begins with 4, and a big one that begins with 5.</summary>
    [Fact]
    public void Counters_burst_at_zero()
    {
        const string counter = "6,6",
            bigCounter = "6,0";
        Open("counters");
        for (var move = 1; move <= 3; move++)
            MakeEmptyMove();
        Assert.Equal(1, At(counter).Piece!.GetNumber(Shown));
        MakeEmptyMove();
        MakeEmptyMove();
        Assert.Empty(CellsWith(PieceKind.Counter));
        Assert.NotNull(At(bigCounter).Tile.Find("megaBlastObject"));
        Assert.True(Board.Stones.HitsLeft >= 4);
    }

    /// <summary>Two machines in the last row fill a cup with every second move.</summary>
    [Fact]
    public void Ice_cream_machines_warn_one_move_ahead()
    {
        Open("ice-cream-machines");
        MakeEmptyMove();
        Assert.True(At("6,0").Piece!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf);
        MakeEmptyMove();
        Assert.Equal(2, CellsWith(PieceKind.IceCreamCup).Length + Board.Counted(OrderId.IceCream));
    }

    [Fact]
    public void Jam_spreads_by_one_cell_and_only_if_none_was_cleaned()
    {
        // The jam begins with two cells.
        Open("spread-jam");
        MakeEmptyMove();
        Assert.Equal(3, Board.SpreadJams.SpreadingCells.Count);

        // A move that cleans one of them.
        Board.StartMove();
        Board.HitCell(Board.SpreadJams.SpreadingCells[0]);
        InputController.Instance.DisableInput();
        Board.StartRoutine(Board.EndMove(countMove: true));
        Settle();
        Assert.Equal(2, Board.SpreadJams.SpreadingCells.Count);
    }

    [Fact]
    public void Two_monsters_at_the_ends_of_a_teleport_both_get_on()
    {
        Build(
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
        Board.StartMove();
        Board.StartRoutine(Board.EndMove(countMove: true));
        WaitForInput();
        Assert.Equal("3,2", $"{Board.Grid.FindCell(first)}");
        Assert.Equal("4,2", $"{Board.Grid.FindCell(second)}");
    }
}
