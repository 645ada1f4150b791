using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>After a level that is marked as introduction its stars fly to their place on the map.</summary>
public sealed class IntroStarTests : WindowPlayTest
{
    [Fact]
    public void The_stars_of_the_introduction_land_on_level_1_and_the_map_goes_on()
    {
        OpenMap(level: 2);
        MapRoad.Instance!.RedrawButtons(scrollsToPlayer: true);
        var button = MapRoad.Instance.LevelButtonRoot!.Require("Level-1").Require<ImageView>();
        var wonPicture = button.Sprite;

        // The button looks as if it was not won, until the stars have landed on it.
        new MapSection().Lines().First(line => line.Text == "The stars of an introduction").Press!();
        var stars = IntroductionStars.Instance!.Object;
        Stage.Run(1);
        Assert.NotEqual(wonPicture, button.Sprite);

        // They fly within the window.
        var edge = Stage.View.HalfHeight * Stage.View.Aspect;
        for (var star = 1; star <= 3; star++)
            Assert.InRange(stars.Require($"star{star}").Position.X, -edge, edge);

        // The first star has landed, and stays there until the button shows it.
        Stage.Run(1.45f);
        var first = stars.Require("star1");
        var landedAt = first.Position;
        Stage.Run(0.5f);
        Assert.True(first.ActiveSelf);
        Assert.Equal(landedAt, first.Position);

        Stage.Run(4);
        Assert.Equal(wonPicture, button.Sprite);
        Assert.False(IntroductionProgress.IsOnMap);
        Assert.True(stars == null);
    }
}
