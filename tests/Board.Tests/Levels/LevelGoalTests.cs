using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>What the panel at the start of a level asks for, and how much of it.</summary>
public sealed class LevelGoalTests : LevelTest
{
    [Theory]
    [InlineData("Score", "12,000")]
    [InlineData("Score Jelly", "3")]
    [InlineData("Jelly Orders", "3 25")]
    public void Points_are_named_where_nothing_else_is_asked(string goals, string expected)
    {
        // Strong jelly counts twice.
        var elements = Goals(goals) + "<TargetScore>12000</TargetScore>" + Orders("Sweet1=25");
        Read(Document(elements, ". StrongJelly Jelly . / . . . ."));

        var panel = Templates.Load("UIScreeens/Level-Objective")!.Spawn(LevelScreen.Instance!.Object);
        var rows = panel.Require("Window/Objectives").Children.Where(row => row.ActiveSelf);
        var counts = rows.Select(row => row.Children[1].Require<TextView>().Text);
        Assert.Equal(expected, string.Join(' ', counts));
    }

    [Theory]
    [InlineData("Cage=1 BigWorm=1", "txtLevelObj5")]
    [InlineData("BigWorm=1 Cage=1", "txtLevelObj5")]
    [InlineData("Sweet1=1 Cage=1", "txtReleaseFromCage")]
    public void The_worm_has_the_word_before_the_cages(string orders, string textId)
    {
        Read(Document(Goals("Orders") + Orders(orders)));
        var panel = Templates.Load("UIScreeens/Level-Objective")!.Spawn(LevelScreen.Instance!.Object);
        Assert.Equal(Words.Of(textId), panel.Require<ObjectivesPanel>().MessageText!.Require<TextView>().Text);
    }

    /// <summary>
    /// The picture lies over the first three cells of the first row. Its paper takes all hits, so nobody could collect
    /// what is below.
    /// </summary>
    [Theory]
    [InlineData(HiddenPicture, "Jelly Orders Stone")]
    [InlineData(HiddenBear, "Jelly Orders Stone Bears")]
    public void No_goal_counts_what_lies_below_a_picture(string picture, string goals)
    {
        var board = Read(
            Document(
                Goals(goals) + Orders("Cloud=0") + picture,
                "StrongJelly VacantStone Cloud . / Jelly Stone Cloud ."
            )
        );

        // Each goal counts only what it finds in the second row.
        Assert.Equal(1, board.Jelly.LayersAtStart);
        Assert.Equal(1, board.Stones.HitsAtStart);
        Assert.Equal(1, Assert.Single(board.OpenOrders.All).Wanted);
        Assert.All(board.Grid.Rows[0], cell => Assert.NotNull(cell.Piece));
    }

    private const string HiddenPicture = """
        <hiddenObjBlockX>0</hiddenObjBlockX><hiddenObjBlockY>0</hiddenObjBlockY>
        <hiddenObjBlockType>2</hiddenObjBlockType>
        """;

    private const string HiddenBear = """
        <bearsBlockX>0</bearsBlockX><bearsBlockY>0</bearsBlockY>
        <bearsSizeRow>103</bearsSizeRow><bearsFlip>False</bearsFlip>
        """;
}
