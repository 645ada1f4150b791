using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>Players tell the support a number. It is made from the id that the cloud knows them by.</summary>
public sealed class SupportIdTests : StageTest
{
    [Fact]
    public void The_players_number_tells_nobody_their_id()
    {
        var far = SupportId.Of("us-west-2:abc-123");
        var near = SupportId.Of("eu:abc-123");
        Assert.Equal((13, 12), (far.Length, near.Length));
        Assert.Equal(near, far[..12]);
        Assert.DoesNotContain("abc", far);
        Assert.Equal("", SupportId.Of(""));
        Assert.Equal("plain", SupportId.Of("plain"));
    }
}
