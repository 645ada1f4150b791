using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The stars of a won level drop in one after the other.</summary>
public sealed class WonStarsTests : WindowPlayTest
{
    [Fact]
    public void Stars_drop_in_and_float()
    {
        var stars = Templates.Load("Effects/star_drop")!.Spawn();
        var show = stars.Require<FloatingStars>();
        show.StartRoutine(show.ShowStars(2));
        Stage.Run(2);
        Assert.True(stars.Require("star1").ActiveSelf);
        Assert.True(stars.Require("star2").ActiveSelf);
        Assert.False(stars.Require("star3").ActiveSelf);
        stars.SetActive(false);
        Assert.False(stars.Require("star1").ActiveSelf);
        // The pictures that fly in shrink on their way. The next time they begin in full size.
        Assert.Equal(1, stars.Require("img-star-1").LocalScale.X);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_row_of_stars_ends_with_the_last_one_that_was_won(int won)
    {
        var win = WonLevels.Of(level: 1);
        win.Stars = won;
        LatestWin.Record(win);
        var row = Templates.Load("Effects/star_row")!.Spawn();
        Stage.Run(0.5f);
        Assert.Equal(0, Shown(2));
        Stage.Run(2);
        Assert.Equal([1, won > 1 ? 1 : 0, won > 2 ? 1 : 0], Enumerable.Range(1, 3).Select(Shown));

        float Shown(int star) =>
            row.Require($"place{star}/star") is { ActiveSelf: true } shown ? shown.LocalScale.X : 0;
    }
}
