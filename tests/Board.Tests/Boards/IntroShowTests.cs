using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>The introductory level records its own result, with its show or without.</summary>
public sealed class IntroShowTests : BoardTest
{
    /// <param name="middle">The show begins with the sweet in the middle. Without one there is no show.</param>
    [Theory]
    [InlineData("4")]
    [InlineData("-")]
    public void It_gives_three_stars_a_life_and_the_next_level(string middle)
    {
        new SceneObject("profile").Add<UserProfile>();
        Stage.Run(1);
        var board = Build(
            $"""
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            5 1 2 3 4 5 1
            2 3 1 {middle} 5 1 2
            4 5 1 2 3 4 5
            1 2 3 4 5 1 2
            3 4 5 1 2 3 4
            level 1
            moves 5
            """
        );
        IntroductionProgress.Level = 1;
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        board.StartRoutine(board.ClosingSequence.Run());
        const float longerThanShow = 14;
        Stage.Run(longerThanShow);

        Assert.Equal(3, LevelRecords.Find(1, "")!.LevelStar);
        Assert.NotNull(LevelRecords.Find(2, ""));
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        // A closing sequence that is over would have the level controller record the result once more.
        Assert.False(board.ClosingSequence.IsOver);
        Assert.Equal(ScreenNames.Map, ScreenStack.Instance.PeekScreenName());
    }
}
