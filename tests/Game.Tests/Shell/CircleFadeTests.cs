using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// A ground of 300 by 400 in which a round hole opens. The hole is drawn in a square, the rest around that.
/// </summary>
public sealed class CircleFadeTests : StageTest
{
    private const float Width = 300,
        Height = 400;

    /// <param name="opening">Width of the hole as a share of the ground's diagonal, which is 500 long.</param>
    /// <param name="hole">Width of the hole.</param>
    /// <param name="rest">How much of the ground is drawn around the square.</param>
    [Theory]
    [InlineData(-0.2f, 0, Width * Height)]
    [InlineData(0.2f, 100, Width * Height - 100 * 100)]
    // All that is left lies beyond the ground's edges.
    [InlineData(1, 500, 0)]
    public void A_round_hole_grows_in_the_ground_and_the_rest_stays_covered(float opening, float hole, float rest)
    {
        var ground = new SceneObject("ground");
        ground.GetOrAddRect().SetSize(new Vector2(Width, Height));
        ground.Add<ImageView>();
        ground.Add<CircleFadeEffect>().Opening = opening;

        var parts = ground.Children.Where(part => part.ActiveSelf).Select(part => part.Rect!.Size).ToList();
        // With a hole, its square is the first part.
        var square = hole > 0 ? parts[0] : default;
        Assert.Equal(new Vector2(hole), square);
        Assert.Equal(rest, parts.Sum(part => part.X * part.Y) - square.X * square.Y);
    }
}
