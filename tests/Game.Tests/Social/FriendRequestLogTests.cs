using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>What the player has sent to friends is remembered.</summary>
public sealed class FriendRequestLogTests : ProfileTest
{
    [Fact]
    public void What_was_sent_to_a_friend_is_remembered_until_it_is_taken_away()
    {
        Start();
        const string kind = FriendRequestKind.Life;
        FriendRequestLog.Instance.InsertRequest("me", "friend", kind, 5);
        FriendRequestLog.Instance.InsertRequest("me", "friend", kind, 7);
        Restart();

        var sent = FriendRequestLog.Instance;
        Assert.Equal(5, sent.GetRequestTime("me", "friend", kind));
        Assert.Equal(0, sent.GetRequestTime("me", "other", kind));
        sent.RemoveRequest("me", "friend", kind);
        Assert.Equal(7, sent.GetRequestTime("me", "friend", kind));
    }
}
