using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

public sealed class CircleFadeTests : StageTest
{
    [Theory]
    [InlineData(-0.2f, 0, 120_000)]
    [InlineData(0.2f, 100, 110_000)]
    // All that is left lies beyond the ground's edges.
    [InlineData(1, 500, 0)]
    public void A_round_hole_grows_in_the_ground_and_the_rest_stays_covered(float offset, float hole, float rest)
    {
        var ground = new SceneObject("ground");
        ground.AddRect().SetSize(new Vector2(300, 400));
        ground.Add<ImageView>();
        ground.Add<CircleFadeEffect>().Opening = offset;
        var parts = ground.Children.Where(part => part.ActiveSelf).Select(part => part.Rect!.Size).ToList();
        var square = hole > 0 ? parts[0] : default;
        Assert.Equal((new Vector2(hole), rest), (square, parts.Sum(part => part.X * part.Y) - square.X * square.Y));
    }
}
