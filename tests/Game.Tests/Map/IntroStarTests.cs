using Pelloria.Engine;
using Pelloria.Game.Tests.Level.Windows;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>After a level that is marked as introduction its stars fly to their place on the map.</summary>
public sealed class IntroStarTests : WindowPlayTest
{
    [Fact]
    public void The_stars_of_the_introduction_land_on_level_1_and_the_map_goes_on()
    {
        OpenMap(2);
        var map = EpisodeScreenManager.instance!;
        EpisodeScrollManager.Instance!.SyncMapProgress(true);
        var button = EpisodeScrollManager.Instance.levelContainer!.Require("Level-1").Require<ImageView>();
        var won = button.Sprite;
        var stars = Templates.Load("starfloat")!.Spawn(GameUIController.instance.UICanvas);
        for (var star = 1; star <= 3; star++) stars.ShowPart($"star_float{star}", true);
        EpisodeScreenManager.IntroAnimationRunning = true;
        map.StartRoutine(nameof(EpisodeScreenManager.StarAnimationForIntroScreen));
        Stage.Run(1);
        Assert.NotEqual(won, button.Sprite);
        Stage.Run(6);
        Assert.Equal(won, button.Sprite);
        Assert.False(EpisodeScreenManager.IntroAnimationRunning);
        Assert.True(stars == null);
    }
}
