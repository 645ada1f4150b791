/*
 * Checks the data behind the social windows, without opening one: the list of friends and their
 * pictures, the inbox of requests, and the sending of lives. A stub network holds the player, the
 * friends and the requests, and notes what it is asked for. Tests fill it, log in, start a fetch
 * or a sending, and then run the stage, because answers come only as time passes there. Switches
 * of the online layer delay or swallow answers where a test needs that.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// Friends of a social network, and the requests between them: for lives, and with lives. The player has the id 100,
/// the friends have 200 and more.
/// </summary>
public sealed class FriendsTests : ProfileTest
{
    private const string MiaId = "200",
        BenId = "201";

    private static readonly Person Mia = new(MiaId, "Mia", "neighbour-2");

    private readonly StubFriends network = new();

    /// <summary>For each time that lives were sent, who has got one: "200+201".</summary>
    private readonly List<string> reached = [];

    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>
    /// The stub has to be in place between Start and Login, or the login would go to another
    /// network. The method returns at the step in which the player's id is known, so tests run the
    /// stage on for whatever comes later.
    /// </summary>
    private void LogIn()
    {
        Start();
        Online.Current.Services.Friends = network;
        Social.Login();
        while (Social.MyId != network.Me!.Id)
            Stage.Step();
    }

    [Fact]
    public void Friends_come_at_once_and_their_pictures_one_after_the_other()
    {
        // Of seven entries five remain: 201 comes twice, and the name of 301 is only white space.
        // With the player that makes six. The picture of 203 does not exist.
        network.PlayersFriends.AddRange([
            new("200", "Friend 0", "neighbour-2"),
            new("201", "Friend 1", "neighbour-2"),
            new("202", "Friend 2", "neighbour-2"),
            new("203", "Friend 3", "no such picture"),
            new("204", "Friend 4", "neighbour-2"),
            new("201", "Friend again", "neighbour-3"),
            new("301", " \n ", "neighbour-3"),
        ]);
        LogIn();
        List<string> pictures = [];
        List<int> lists = [];
        FriendPictures.OnFetched += pictures.Add;
        FriendList.OnReceived += list => lists.Add(list.Count);
        // Two calls in a row, yet only one list of six may be reported below.
        Social.Friends.Fetch();
        Social.Friends.Fetch();
        while (lists.Count == 0)
            Stage.Step();
        // Each friend is there once, and nobody without a name.
        Assert.Equal(["100", "200", "201", "202", "203", "204"], Social.Friends.All.Select(one => one.Id));
        Assert.InRange(pictures.Count, 0, 1);

        // No picture is fetched twice.
        Stage.Run(1);
        // The player's own picture comes first. The missing one of 203 is left out and does not
        // hold up that of 204.
        Assert.Equal(["100", "200", "201", "202", "204"], pictures);
        Assert.Equal([6], lists);
        Assert.Equal(network.AskedPictures.Distinct(), network.AskedPictures);
    }

    [Fact]
    public void Long_names_with_marks_are_cut_to_what_can_be_shown()
    {
        network.PlayersFriends.Add(new("300", "<color=#f00>Red\n" + new string('x', 500), "neighbour-3"));
        LogIn();
        Social.Friends.Fetch();
        Stage.Run(0.5f);
        // The player stands first in the list, so the only friend is the last entry. The angle
        // brackets and the line break are dropped from the name, and the rest is cut.
        var name = Social.Friends.All[^1].Name;
        Assert.InRange(name.Length, 1, 40);
        Assert.StartsWith("color=#f00Red", name, StringComparison.Ordinal);
    }

    [Fact]
    public void What_arrives_after_the_logout_is_not_taken()
    {
        for (var i = 0; i < 5; i++)
            network.PlayersFriends.Add(new Person($"{200 + i}", $"Friend {i}", "neighbour-2"));
        LogIn();
        Stage.Run(0.1f);
        // The answers take a second, and the player logs out meanwhile.
        Online.Switches.Delay = 1;
        Social.ClearFriends();
        // Both questions leave before the logout. Their answers come a second later, well within
        // the three seconds that follow, when nobody is logged in.
        Social.Friends.Fetch();
        Social.Inbox.Fetch();
        Social.Logout();
        Stage.Run(3);
        Assert.Empty(Social.Friends.All);

        // Somebody else finds their own friends.
        var asked = network.AskedPictures.Count;
        // Five friends and the new player make six. The count of asked pictures must grow, so the
        // faces are fetched again for the new account.
        network.Me = new Person("101", "Ben", "neighbour-1");
        Social.Login();
        Stage.Run(20);
        Assert.Equal(("101", 6), (Social.Friends.All[0].Id, Social.Friends.All.Count));
        Assert.True(network.AskedPictures.Count > asked);
        Assert.All(Social.Friends.All.Skip(1), one => Assert.True(one.HasPicture));
    }

    [Fact]
    public void Requests_are_offered_once_even_if_their_deletion_is_lost()
    {
        LogIn();
        Stage.Run(0.5f);
        // Requests of other kinds, and those without a sender, are left out.
        network.ReceivedRequests.AddRange([
            new("a", Mia, FriendRequestKind.Life),
            new("b", Mia, FriendRequestKind.WishForLife),
            new("c", Mia, FriendRequestKind.Life),
            new("d", Mia, "invite"),
            new("e", null!, FriendRequestKind.Life),
            new("f", Mia, "dance"),
        ]);
        var answers = 0;
        FriendInbox.OnReceived += _ => answers++;
        Social.Inbox.Fetch();
        // Fetch only starts the question: the answer is reported when the stage runs.
        Assert.Equal(0, answers);
        Stage.Run(0.1f);
        Assert.Equal(1, answers);
        // The requests "e" and "f" are not offered, and they are not deleted from the network
        // either.
        Assert.Equal(["a", "b"], Social.Inbox.Requests.Select(one => one.Id));
        // Of two requests of the same kind one is enough, and an invitation has served its purpose.
        Assert.Equal(["c", "d"], network.DeletedRequests);

        // From here the network still has "a" after it was accepted. Only "b" may be offered even
        // after a restart, so the acceptance must outlast the running game.
        network.LosesDeletions = true;
        Social.Inbox.Accept(Social.Inbox.Requests[0]);
        Restart();
        // The restart brings up the services anew, so the stub is put in again.
        Online.Current.Services.Friends = network;
        Social.Inbox.Fetch();
        Stage.Run(0.1f);
        Assert.Equal(["b"], Social.Inbox.Requests.Select(one => one.Id));

        // The next fetch finds "a" once more and repeats the deletion, which now gets through.
        network.LosesDeletions = false;
        Social.Inbox.Fetch();
        Stage.Run(0.1f);
        Assert.DoesNotContain(network.ReceivedRequests, one => one.Id == "a");
    }

    [Fact]
    public void What_was_accepted_on_another_device_is_offered_no_more()
    {
        LogIn();
        Stage.Run(0.5f);
        network.ReceivedRequests.AddRange([
            new("a", Mia, FriendRequestKind.Life),
            new("b", Mia, FriendRequestKind.WishForLife),
        ]);
        Social.Inbox.Fetch();
        Stage.Run(0.1f);
        // Stands for the other device: the request is gone from the network, and the next fetch
        // must drop it from the list here.
        network.ReceivedRequests.RemoveAt(0);
        Social.Inbox.Fetch();
        Stage.Run(0.1f);
        Assert.Equal(["b"], Social.Inbox.Requests.Select(one => one.Id));
    }

    [Fact]
    public void A_friend_gets_one_life_a_day_and_answers_to_wishes_do_not_count()
    {
        LogInWithMiaAndBen();
        // Both are on their way at once.
        Send([BenId]);
        // Mia's life answers a wish, so it reaches her without being noted as the one for today.
        Send([MiaId], answersWish: true);
        Stage.Run(0.1f);
        Assert.False(SentLives.HasGotOneLately(MiaId));
        Assert.True(SentLives.HasGotOneLately(BenId));

        // Ben got a life a moment ago and is reached again: the sender does not hold back a second
        // one, and HasGotOneLately only tells of the first.
        SendAndWait(MiaId, BenId);
        Assert.True(SentLives.HasGotOneLately(MiaId) && SentLives.HasGotOneLately(BenId));
        Assert.Equal([BenId, MiaId, $"{MiaId}+{BenId}"], reached);

        const double day = 24 * 3600;
        // First 100 seconds before the day is over, then 100 seconds after it.
        Time.Advance(day - 100);
        Assert.True(SentLives.HasGotOneLately(MiaId));
        Time.Advance(200);
        Assert.False(SentLives.HasGotOneLately(MiaId));
    }

    [Fact]
    public void Nobody_has_got_a_life_if_the_answer_never_comes()
    {
        LogInWithMiaAndBen();
        // Exactly one question is swallowed without an error. After some seconds of waiting the
        // sender gives up and reports an empty list of friends, which is noted as an empty string.
        Online.Switches.FailuresLeft = 1;
        Online.Switches.FailSilently = true;
        SendAndWait(BenId);
        Stage.Run(12);
        Assert.Equal([""], reached);
    }

    [Fact]
    public void A_life_that_was_sent_while_the_clock_was_ahead_is_not_counted()
    {
        LogInWithMiaAndBen();
        var now = Time.UtcNow;
        // The life is noted at a time 400 days ahead. Once the clock is right again that time lies
        // in the future, and if it counted, Mia could get nothing for more than a year.
        Time.SetDeviceTime(now.AddDays(400));
        SendAndWait(MiaId);
        Time.SetDeviceTime(now);
        Assert.False(SentLives.HasGotOneLately(MiaId));
    }

    [Fact]
    public void Nobody_gets_a_life_after_the_logout()
    {
        LogInWithMiaAndBen();
        Social.Logout();
        SendAndWait(MiaId);
        Assert.Equal([""], reached);
    }

    [Fact]
    public void The_server_that_draws_a_picture_for_a_request_gets_both_ids()
    {
        LogIn();
        var web = new StubWeb();
        Online.Current.Services.Web = web;
        // The space and the ampersand must be escaped in the query, where a bare "&" would begin
        // another field. The player's id goes first, then the friend's.
        FriendRequestPicture.Make("a life&", BenId);
        Stage.Run(0.1f);
        Assert.Equal("ImagePost /serverdata/gelvora/image-post.php?type=a%20life%26&fbid1=100&fbid2=201", web.Asked);
    }

    /// <summary>Notes what the makers' servers are asked for.</summary>
    private sealed class StubWeb : IWeb
    {
        public string Asked { get; private set; } = "";

        public Task<string> Get(WebHost host, string path)
        {
            Asked = $"{host} {path}";
            return Task.FromResult("");
        }

        public Task<string> Post(WebHost host, string path, IReadOnlyList<KeyValuePair<string, string>> fields) =>
            throw new NotSupportedException();
    }

    private void LogInWithMiaAndBen()
    {
        // The friends are put into the network before the login, and half a second is enough for
        // them to arrive.
        network.PlayersFriends.AddRange([Mia, new(BenId, "Ben", "neighbour-2")]);
        LogIn();
        Stage.Run(0.5f);
    }

    private void SendAndWait(params string[] to)
    {
        Send(to);
        Stage.Run(0.1f);
    }

    /// <summary>
    /// Each report adds one entry, an empty string if nobody was reached. So a test can tell a
    /// failed sending from one that has not reported yet.
    /// </summary>
    private void Send(string[] to, bool answersWish = false) =>
        FriendRequestSender.Send(
            "Hello",
            FriendRequestKind.Life,
            to,
            friends => reached.Add(string.Join('+', friends)),
            answersWish
        );
}
