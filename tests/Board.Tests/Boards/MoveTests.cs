using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// A move from the swipe until the player has the board again, as far as a written case cannot tell it.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class MoveTests : BoardTest
{
    private Board board = null!;

    private void Swap(string from, string to) => board.StartRoutine(board.SwapPieces(At(from), At(to)));

    [Fact]
    public void A_plain_move_gives_the_board_back_quickly()
    {
        // The right half keeps a move, so that no shuffle follows.
        board = Build("1 2 3 6 7 6 / 1 4 5 7 6 7 / 2 1 4 2 5 3 / 3 5 2 5 2 6 / 4 3 1 3 7 2\nrefill 5 3 5");
        var start = Stage.Time;
        Swap("2,1", "2,0");
        WaitForInput();
        Assert.InRange(Stage.Time - start, 0.55, 0.75);
        Assert.Equal(BoardBuilder.DefaultMoves - 1, LevelScreen.Instance!.MovesLeft);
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

    /// <summary>While a season runs, specials can wear a ghost, which is a part of them.</summary>
    [Theory]
    [InlineData("Wrapper")]
    [InlineData("StripeUp")]
    [InlineData("WrapperPlus")]
    public void A_colour_bomb_does_not_combine_with_a_ghost(string partner)
    {
        board = Build($"1 2 3 4 / 2 5:ColourBomb 3:{partner} 1 / 3 1 1 2 / 1 4 2 1");
        var ghost = At("1,2").Piece!;
        _ = new SceneObject(GhostFigure.Name, ghost);
        Swap("1,1", "1,2");
        WaitForInput();

        // They have changed back, and the move costs nothing.
        Assert.Same(ghost, At("1,2").Piece);
        Assert.Equal(0, board.Score.Points);
        Assert.Equal(BoardBuilder.DefaultMoves, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void A_colour_bomb_with_a_colour_of_its_own_takes_two()
    {
        board = Build("1 2 3 4 / 2 5:ColourBomb 3 1 / 3 5 1 2 / 1 4 5 1");
        At("1,1").Piece!.Require<BoardSprite>().Sprite = "Candy_5";
        List<string> emptied = [];
        Cell.Emptied += (cell, _) => emptied.Add(cell.ToString());
        Swap("1,1", "1,2");
        Stage.Run(2 * ColourBombTrails.TrailTime + 0.6f);

        // First the sweets of its colour 5 go, the bomb among them, and then those of colour 3, with which it was
        // swapped. What matches after that is no matter here.
        string[] fives = ["1,2", "2,1", "3,2"],
            threes = ["0,2", "1,1", "2,0"];
        Assert.Equal([.. fives, .. threes], emptied.Take(6));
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

        // The first blast has taken what was below it. By now it looks like a plain sweet.
        Stage.Run(1);
        Assert.Same(second, At("5,3").Piece);
        Assert.Equal(PieceKind.Sweet, second.Kind());
        Assert.Equal("Candy_2", second.Name);

        // Its own blast takes the cells around the new place.
        var emptied = new HashSet<string>();
        Cell.Emptied += (cell, _) => emptied.Add(cell.ToString());
        while (emptied.Count == 0)
            Stage.Step();
        Assert.Subset("4,2 4,3 4,4 5,2 5,3 5,4 6,2 6,3 6,4".Split(' ').ToHashSet(), emptied);

        WaitForInput();
        Assert.Equal(BoardBuilder.DefaultMoves - 1, LevelScreen.Instance!.MovesLeft);
    }

    /// <summary>A level says which specials come there, and how likely each is in percent.</summary>
    [Theory]
    [InlineData(100)]
    [InlineData(0)] // The percentages leave a rest, and the last special takes it.
    public void A_match_inside_a_positive_area_leaves_a_special(int chanceOfWrapper)
    {
        const int threeSweets = 45,
            newWrapper = 300,
            matchInArea = 450;
        board = Build(
            $"1 2 4 5 / 3 3 1 4 / 5 1 3 2 / 4 5 2 1\nset areaSpecials {SpecialType.Wrapper}:{chanceOfWrapper}"
        );
        board.PositiveAreas.Add([At("1,0"), At("1,1")]);
        board.PositiveAreas.Add([At("1,2")]);
        Swap("2,2", "1,2");
        Stage.Run(0.6f);
        Assert.Equal(PieceKind.Wrapper, At("1,2").Piece!.Kind());
        Assert.Equal(threeSweets + newWrapper + matchInArea, board.Score.Points);
    }

    [Fact]
    public void A_sweet_that_only_loses_its_wire_is_seen_again()
    {
        board = Build("1 2 3 5 / 3 3 1 3 / 5 1 3 2 / 4 5 2 1\ncodes / . . . . / . Wired . . / . . . . / . . . .");
        var wired = At("1,1").Piece!;
        Swap("2,2", "1,2");
        WaitForInput();
        Assert.Same(wired, At("1,1").Piece);
        Assert.Equal(CellCode.Plain, At("1,1").Code);
        Assert.True(wired.Require<SpriteView>().Enabled);
    }

    [Fact]
    public void A_swap_leads_through_a_lesson()
    {
        board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4");
        GameSwitches.SetLessonsEnabled(true);
        board.LessonCourse.Start(new Lesson { StepCount = 2 });
        Swap("1,2", "0,2");
        Assert.Equal(2, board.LessonCourse.StepNumber);

        // After the last step there is none to go on to.
        WaitForInput();
        Swap("0,0", "0,1");
        Assert.Equal(2, board.LessonCourse.StepNumber);
    }
}
