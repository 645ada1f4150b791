using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// A move from the swipe until the player has the board again, as far as a written case cannot tell it.
/// </summary>
public sealed class MoveTests : BoardTest
{
    private Board board = null!;

    private void Swap(string from, string to) => board.StartRoutine(board.SwapPieces(At(from), At(to)));

    private double UntilOpen()
    {
        var start = Stage.Time;
        while (!InputController.IsInputEnabled && Stage.Time < start + 60)
            Stage.Step();
        return Stage.Time - start;
    }

    [Fact]
    public void A_plain_move_gives_the_board_back_quickly()
    {
        // The right half keeps a move, so that no shuffle follows.
        board = Build("1 2 3 6 7 6 / 1 4 5 7 6 7 / 2 1 4 2 5 3 / 3 5 2 5 2 6 / 4 3 1 3 7 2\nrefill 5 3 5");
        Swap("2,1", "2,0");
        Assert.InRange(UntilOpen(), 0.55, 0.75);
        Assert.Equal(29, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void The_moves_text_falls_before_the_board_has_settled()
    {
        board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4\nmoves 10");
        Swap("1,2", "0,2");
        Stage.Run(0.4f);
        Assert.Equal("9", LevelScreen.Instance!.MovesText!.Text);
        Assert.Equal(10, LevelScreen.Instance.MovesLeft);
    }

    [Theory]
    [InlineData(4, "soda idle_ghost", 3)]
    [InlineData(4, "ghost", 1)]
    [InlineData(4, "ghost", 27)]
    public void A_colour_bomb_does_not_combine_with_a_ghost(int bomb, string child, int partner)
    {
        board = Build($"1 2 3 4 / 2 5:{bomb} 3:{partner} 1 / 3 1 1 2 / 1 4 2 1");
        var ghost = At("1,2").Piece!;
        _ = new SceneObject(child, ghost);
        Swap("1,1", "1,2");
        UntilOpen();
        Assert.Same(ghost, At("1,2").Piece);
        Assert.Equal(0, board.Score.Points);
        Assert.Equal(30, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void A_colour_bomb_with_a_colour_of_its_own_takes_two()
    {
        board = Build("1 2 3 4 / 2 5:ColourBomb 3 1 / 3 5 1 2 / 1 4 5 1");
        At("1,1").Piece!.Require<BoardSprite>().Sprite = "Candy_5";
        List<string> left = [];
        Cell.Emptied += (cell, _) => left.Add(cell.ToString());
        Swap("1,1", "1,2");
        Stage.Run(2.6f);
        Assert.Equal("1,2 2,1 3,2 0,2 1,1 2,0", string.Join(' ', left.Take(6)));
        Assert.Equal(1, Settings.GetInt("RainbowUsedChangedSprite"));
    }

    [Fact]
    public void The_second_wrapper_goes_off_where_it_has_fallen()
    {
        board = Build(
            """
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            5 1 2 3 4 5 1
            2 3 2:Wrapper 3:Wrapper 1 2 3
            4 5 1 2 3 4 5
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            """
        );
        var second = At("3,2").Piece!;
        Swap("3,2", "3,3");
        Stage.Run(0.7f);
        Assert.Same(second, At("3,3").Piece);
        Stage.Run(1);
        Assert.Same(second, At("5,3").Piece);
        Assert.Equal(PieceKind.Sweet, second.Kind());
        Assert.Equal("Candy_2", second.Name);

        var left = new HashSet<string>();
        Cell.Emptied += (cell, _) => left.Add(cell.ToString());
        while (left.Count == 0)
            Stage.Step();

        Assert.Subset("4,2 4,3 4,4 5,2 5,3 5,4 6,2 6,3 6,4".Split(' ').ToHashSet(), left);
        UntilOpen();
        Assert.Equal(29, LevelScreen.Instance!.MovesLeft);
    }

    [Theory]
    [InlineData("3:100", PieceKind.Wrapper)]
    [InlineData("3:0", PieceKind.Wrapper)] // the percentages leave a rest
    public void A_match_inside_a_positive_area_leaves_a_special(string specials, int kind)
    {
        board = Build($"1 2 4 5 / 3 3 1 4 / 5 1 3 2 / 4 5 2 1\nset areaSpecials {specials}");
        board.PositiveAreas.Add([At("1,0"), At("1,1")]);
        board.PositiveAreas.Add([At("1,2")]);
        Swap("2,2", "1,2");
        Stage.Run(0.6f);
        Assert.Equal(kind, At("1,2").Piece!.Kind());
        Assert.Equal(15 + 300 + 200 + 250 + 30, board.Score.Points);
    }

    [Fact]
    public void A_sweet_that_only_loses_its_wire_is_seen_again()
    {
        board = Build("1 2 3 5 / 3 3 1 3 / 5 1 3 2 / 4 5 2 1\ncodes / . . . . / . Wired . . / . . . . / . . . .");
        var wired = At("1,1").Piece!;
        Swap("2,2", "1,2");
        UntilOpen();
        Assert.Same(wired, At("1,1").Piece);
        Assert.Equal(CellCode.Plain, At("1,1").Code);
        Assert.True(wired.Require<SpriteView>().Enabled);
    }

    [Fact]
    public void A_swap_leads_through_a_lesson()
    {
        board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4");
        Constants.OfferLessons(true);
        board.BeginLesson(new Lesson { StepCount = 2 });
        Swap("1,2", "0,2");
        Assert.Equal(2, board.LessonStepNumber);
        UntilOpen();
        Swap("0,0", "0,1");
        Assert.Equal(2, board.LessonStepNumber);
    }
}
