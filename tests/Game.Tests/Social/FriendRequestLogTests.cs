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
        const long first = 5,
            second = 7;
        FriendRequestLog.Instance.InsertRequest("me", "friend", kind, first);
        FriendRequestLog.Instance.InsertRequest("me", "friend", kind, second);
        Restart();

        // Of two requests the first one counts until it is taken away.
        var sent = FriendRequestLog.Instance;
        Assert.Equal(first, sent.GetRequestTime("me", "friend", kind));
        Assert.Equal(0, sent.GetRequestTime("me", "other", kind));
        sent.RemoveRequest("me", "friend", kind);
        Assert.Equal(second, sent.GetRequestTime("me", "friend", kind));
    }
}
