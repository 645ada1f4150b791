using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The loading screen has a tip for each level.</summary>
public sealed class LevelTipTests : StageTest
{
    [Fact]
    public void Each_level_has_a_tip_by_its_number()
    {
        var tips = LevelTips.Load();
        // The first level has tip 1. A level that does not exist has none.
        Assert.Equal((1, null), (tips.TipOf(1), tips.TipOf(99999)));
    }
}
