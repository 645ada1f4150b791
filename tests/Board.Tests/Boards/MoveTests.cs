using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A move from the swipe until the player has the board again, as far as a written case cannot tell it.</summary>
public sealed class MoveTests : BoardTest
{
    private GamePlay board = null!;

    private void Swap(string from, string to, int axis = GamePlay.HorizontalSwipe)
    {
        board.TouchSwipeDirection = axis;
        board.StartRoutine(board.SwipeThisCandys(At(from), At(to)));
    }

    private double UntilOpen()
    {
        var start = Stage.Time;
        while (!InputController.canInput && Stage.Time < start + 60) Stage.Step();
        return Stage.Time - start;
    }

    [Fact]
    public void A_plain_move_gives_the_board_back_quickly()
    {
        // The right half keeps a move, so that no shuffle follows.
        board = Build("1 2 3 6 7 6 / 1 4 5 7 6 7 / 2 1 4 2 5 3 / 3 5 2 5 2 6 / 4 3 1 3 7 2\nrefill 5 3 5");
        Swap("2,1", "2,0");
        Assert.InRange(UntilOpen(), 0.55, 0.75);
        Assert.Equal(29, GamePlayUI.instance!.moveCount);
    }

    [Fact]
    public void The_moves_text_falls_before_the_board_has_settled()
    {
        board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4\nmoves 10");
        Swap("1,2", "0,2", GamePlay.VerticalSwipe);
        Stage.Run(0.4f);
        Assert.Equal(("9", 10), (GamePlayUI.instance!.txtMoves!.Text, GamePlayUI.instance.moveCount));
    }

    [Theory]
    [InlineData(4, "soda idle_ghost", 3)]
    [InlineData(4, "ghost", 1)]
    [InlineData(4, "ghost", 27)]
    public void A_colour_bomb_does_not_combine_with_a_ghost(int bomb, string child, int partner)
    {
        board = Build($"1 2 3 4 / 2 5:{bomb} 3:{partner} 1 / 3 1 1 2 / 1 4 2 1");
        var ghost = At("1,2")._Candy!;
        _ = new SceneObject(child, ghost);
        Swap("1,1", "1,2");
        UntilOpen();
        Assert.Same(ghost, At("1,2")._Candy);
        Assert.Equal((0, 30), (board.Score.Points, GamePlayUI.instance!.moveCount));
    }

    [Fact]
    public void A_colour_bomb_with_a_colour_of_its_own_takes_two()
    {
        board = Build("1 2 3 4 / 2 5:4 3 1 / 3 5 1 2 / 1 4 5 1");
        At("1,1")._Candy!.Require<sp2dSprite>().Sprite = "Candy_5";
        List<string> left = [];
        BlockManager.Emptied += (cell, _) => left.Add(cell.ToString());
        Swap("1,1", "1,2");
        Stage.Run(2.6f);
        Assert.Equal("1,2 2,1 3,2 0,2 1,1 2,0", string.Join(' ', left.Take(6)));
        Assert.Equal(1, Settings.GetInt("RainbowUsedChangedSprite"));
    }

    [Fact]
    public void The_second_wrapper_goes_off_where_it_has_fallen()
    {
        board = Build("""
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            5 1 2 3 4 5 1
            2 3 2:3 3:3 1 2 3
            4 5 1 2 3 4 5
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            """);
        var second = At("3,2")._Candy!;
        Swap("3,2", "3,3");
        Stage.Run(0.7f);
        Assert.Same(second, At("3,3")._Candy);
        Stage.Run(1);
        Assert.Same(second, At("5,3")._Candy);
        Assert.Equal((ObjectKind.Candy, "Candy_2"), (second.Kind(), second.Name));

        var left = new HashSet<string>();
        BlockManager.Emptied += (cell, _) => left.Add(cell.ToString());
        while (left.Count == 0) Stage.Step();

        Assert.Subset("4,2 4,3 4,4 5,2 5,3 5,4 6,2 6,3 6,4".Split(' ').ToHashSet(), left);
        UntilOpen();
        Assert.Equal(29, GamePlayUI.instance!.moveCount);
    }

    [Theory]
    [InlineData("3", "100", ObjectKind.Wrapper)]
    [InlineData("3", "0,100", ObjectKind.Wrapper)] // more weights than powers
    public void A_match_inside_a_positive_area_leaves_a_special(string powers, string weights, int kind)
    {
        board = Build($"1 2 4 5 / 3 3 1 4 / 5 1 3 2 / 4 5 2 1\nset posAreaPowersList {powers}\nset posAreaPowersProb {weights}");
        board.PositiveAreas.Add([At("1,0"), At("1,1")]);
        board.PositiveAreas.Add([At("1,2")]);
        Swap("2,2", "1,2", GamePlay.VerticalSwipe);
        Stage.Run(0.6f);
        Assert.Equal(kind, At("1,2")._Candy!.Kind());
        Assert.Equal(15 + 300 + 200 + 250 + 30, board.Score.Points);
    }

    [Fact]
    public void A_sweet_that_only_loses_its_wire_is_seen_again()
    {
        board = Build("1 2 3 5 / 3 3 1 3 / 5 1 3 2 / 4 5 2 1\ncodes\n46 46 46 46 / 46 41 46 46 / 46 46 46 46 / 46 46 46 46");
        var wired = At("1,1")._Candy!;
        Swap("2,2", "1,2", GamePlay.VerticalSwipe);
        UntilOpen();
        Assert.Same(wired, At("1,1")._Candy);
        Assert.Equal(CellCode.Plain, At("1,1")._BlockType);
        Assert.True(wired.Require<SpriteView>().Enabled);
    }

    [Fact]
    public void A_swap_leads_through_a_lesson()
    {
        board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4");
        Constants.showHelp = true;
        board.currentLevelHelpDetails = new HelpDetails { Step = 2 };
        board.CurrentHelpStep = 1;
        Swap("1,2", "0,2", GamePlay.VerticalSwipe);
        Assert.Equal(2, board.CurrentHelpStep);
        UntilOpen();
        Swap("0,0", "0,1");
        Assert.Equal(2, board.CurrentHelpStep);
    }
}
