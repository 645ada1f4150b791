using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>The road shows at once what the player has won on another device.</summary>
public sealed class RoadOfTwoDevicesTests : RoadTest
{
    /// <param name="stars">No level has more than three, but a damaged row may say so.</param>
    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    public void Stars_won_on_another_device_are_seen_at_once(int stars)
    {
        OpenMap(level: 20);
        StartAgain();
        ToMap();
        // Two levels with as many stars look alike.
        Assert.Equal(Look(9), Look(8));
        LevelComparison.Compare([
            new LevelRecord
            {
                LevelNo = 8,
                LevelStar = stars,
                LevelScore = 9000,
            },
        ]);

        Stage.Run(1);
        Assert.NotEqual(Look(9), Look(8));
        Assert.True(IsSeen(20));
    }

    /// <summary>The newest level that was won there, and whether the loading screen hides the way to it.</summary>
    [Theory]
    [InlineData(24, false)]
    [InlineData(300, true)]
    public void Progress_from_another_device_leads_into_another_land_behind_the_loading_screen(
        int reached,
        bool isLoading
    )
    {
        OpenMap(level: 20);
        StartAgain();
        ToMap();
        LevelComparison.Compare([
            new LevelRecord
            {
                LevelNo = reached,
                LevelStar = 3,
                LevelScore = 9000,
            },
        ]);
        Assert.Equal(isLoading, TryWait(() => Stage.FindFirst<PlainLoadingScreen>() != null, 1));

        Stage.Run(2);
        Assert.Null(Stage.FindFirst<PlainLoadingScreen>());
        Assert.True(IsSeen(reached + 1));
        Assert.True(Map.PlayerPin!.IsAt(Button(UserProfile.LastUnlockedLevel)!));
    }
}
