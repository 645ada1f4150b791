using Xunit;
using Pelloria.Engine;

namespace Pelloria.Game.Tests.Boards;

/// <summary>The introductory level records its own result, with its show or without.</summary>
public sealed class IntroShowTests : BoardTest
{
    [Theory]
    [InlineData("4")]
    [InlineData("-")]
    public void It_gives_three_stars_a_life_and_the_next_level(string middle)
    {
        new SceneObject("profile").Add<UserProfile>();
        Stage.Run(1);
        var board = Build($"""
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            5 1 2 3 4 5 1
            2 3 1 {middle} 5 1 2
            4 5 1 2 3 4 5
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            level 1
            moves 5
            """);
        Constants.introLevelNo = "1";
        StackManager.instance.PushScreen(GamePlayUI.instance!.Object);
        board.StartRoutine(board.ClosingSequence.SugerCrush());
        Stage.Run(14);
        Assert.Equal(3, UserProfile.instance.GetLevelData(1, "")!.LevelStar);
        Assert.NotNull(UserProfile.instance.GetLevelData(2, ""));
        Assert.Equal(2, UserProfile.LastUnlokedLevel);
        Assert.False(board.ClosingSequence.IsOver);
        Assert.Equal(ScreenNames.EpisodeScreen, StackManager.instance.PeekScreenName());
    }
}
