using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>Players tell the support a number. It is made from the id that the cloud knows them by.</summary>
public sealed class SupportIdTests : StageTest
{
    [Fact]
    public void The_players_number_tells_nobody_their_id()
    {
        // One more letter at the end tells the support that the player belongs to the cloud in the west.
        var western = SupportId.Of("us-west-2:abc-123");
        var other = SupportId.Of("eu:abc-123");
        Assert.Equal((13, 12), (western.Length, other.Length));
        Assert.Equal(other, western[..12]);
        Assert.DoesNotContain("abc", western);
        Assert.Equal("", SupportId.Of(""));
        Assert.Equal("plain", SupportId.Of("plain"));
    }
}
