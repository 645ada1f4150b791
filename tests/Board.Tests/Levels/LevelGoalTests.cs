using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>What the panel at the start of a level asks for.</summary>
public sealed class LevelGoalTests : LevelTest
{
    [Theory]
    [InlineData("True,False,False", "12,000")]
    [InlineData("True,True,False", "3")]
    [InlineData("False,True,True", "3 25")]
    public void Points_are_named_where_nothing_else_is_asked(string objectives, string expected)
    {
        Read(
            Document(
                $"<Objectives>{objectives}</Objectives><TargetScore>12000</TargetScore><Orders><No>0</No><Counts>25</Counts></Orders>",
                "46,42,43,46/46,46,46,46"
            )
        );
        var panel = Templates.Load("UIScreeens/Level-Objective")!.Spawn(LevelScreen.Instance!.Object);
        var rows = panel
            .Require("Window/Objectives")
            .Children.Where(row => row.Name.StartsWith("Objective_Template", StringComparison.Ordinal));
        Assert.Equal(expected, string.Join(' ', rows.Select(row => row.Children[1].Require<TextView>().Text)));
    }

    [Theory]
    [InlineData("23,37", "Chase off the big worm!")]
    [InlineData("37,23", "Chase off the big worm!")]
    [InlineData("0,23", "Take the cookies!")]
    public void The_worm_has_the_word_before_the_cages(string orders, string expected)
    {
        Read(
            Document(
                $"<Objectives>False,False,True</Objectives><Orders><No>{orders}</No><Counts>1,1</Counts></Orders>",
                "46,46,46,46/46,46,46,46"
            )
        );
        var panel = Templates.Load("UIScreeens/Level-Objective")!.Spawn(LevelScreen.Instance!.Object);
        Assert.Equal(expected, panel.Require<ObjectivesPanel>().MessageText!.Require<TextView>().Text);
    }

    /// <summary>Its paper takes all hits.</summary>
    [Theory]
    [InlineData(
        "<hiddenObjBlockX>0</hiddenObjBlockX><hiddenObjBlockY>0</hiddenObjBlockY><hiddenObjBlockType>2</hiddenObjBlockType>",
        "False,True,True,True"
    )]
    [InlineData(
        "<bearsBlockX>0</bearsBlockX><bearsBlockY>0</bearsBlockY><bearsSizeRow>103</bearsSizeRow><bearsFlip>False</bearsFlip>",
        "False,True,True,True,False,False,False,False,False,True"
    )]
    public void No_goal_counts_what_lies_below_a_picture(string picture, string objectives)
    {
        const string clouds = "<Orders><No>42</No><Counts>0</Counts></Orders>";
        var board = Read(
            Document($"<Objectives>{objectives}</Objectives>{clouds}{picture}", "42,32,50,46/43,14,50,46")
        );
        Assert.Equal(1, board.Jelly.AtStart);
        Assert.Equal(1, board.Stones.AtStart);
        Assert.Equal(1, Assert.Single(board.Goals.OrderCounts));
        Assert.All(board.Grid.Rows[0], cell => Assert.NotNull(cell.Piece));
    }
}
