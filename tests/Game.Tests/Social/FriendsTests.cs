using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

public sealed class FriendsTests : ProfileTest
{
    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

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
        for (var i = 0; i < 5; i++)
            network.All.Add(new Person($"{200 + i}", $"Friend {i}", i == 3 ? "no such picture" : "neighbour-2"));
        network.All.Add(new Person("201", "Friend again", "neighbour-3"));
        network.All.Add(new Person("300", "<color=#f00>Red\n" + new string('x', 500), "neighbour-3"));
        network.All.Add(new Person("301", " \n ", "neighbour-3"));
        LogIn();
        List<string> pictures = [];
        List<int> lists = [];
        FacebookManager.OnImageDownloadCompleted += pictures.Add;
        FacebookManager.OnPlayingFriendsReceived += list => lists.Add(list.Count);
        Social.FetchPlayingFriends();
        Social.FetchPlayingFriends();
        while (lists.Count == 0)
            Stage.Step();
        Assert.Equal(["100", "200", "201", "202", "203", "204", "300"], Social.PlayingFriends.Select(one => one.Id));
        Assert.InRange(pictures.Count, 0, 1);
        var name = Social.PlayingFriends[^1].Name;
        Assert.True(name.Length <= 40 && name.StartsWith("color=#f00Red", StringComparison.Ordinal), name);
        Stage.Run(1);
        Assert.Equal(["100", "200", "201", "202", "204", "300"], pictures);
        Assert.Equal([7], lists);
        Assert.Equal(network.Pictures.Distinct(), network.Pictures);
    }

    [Fact]
    public void What_arrives_after_the_logout_is_not_taken()
    {
        for (var i = 0; i < 5; i++)
            network.All.Add(new Person($"{200 + i}", $"Friend {i}", "neighbour-2"));
        LogIn();
        Stage.Run(0.1f);
        Online.Switches.Delay = 1;
        Social.ForgetFriends();
        Social.FetchPlayingFriends();
        Social.FetchAppRequests();
        Social.Logout();
        Stage.Run(3);
        Assert.Empty(Social.PlayingFriends);
        var asked = network.Pictures.Count;
        // Somebody else finds their own friends.
        network.Me = new Person("101", "Ben", "neighbour-1");
        Social.Login();
        Stage.Run(20);
        Assert.Equal(("101", 6), (Social.PlayingFriends[0].Id, Social.PlayingFriends.Count));
        Assert.True(network.Pictures.Count > asked);
        Assert.All(Social.PlayingFriends.Skip(1), one => Assert.True(one.HasPicture));
    }

    [Fact]
    public void Requests_are_offered_once_even_if_their_deletion_is_lost()
    {
        var mia = new Person("200", "Mia", "neighbour-2");
        LogIn();
        Stage.Run(0.5f);
        network.Sent.AddRange([
            new("a", mia, "send_life"),
            new("b", mia, "ask_life"),
            new("c", mia, "send_life"),
            new("d", mia, "invite"),
            new("e", null!, "send_life"),
            new("f", mia, "dance"),
        ]);
        var told = 0;
        FacebookManager.OnAppRequestsReceived += _ => told++;
        Social.FetchAppRequests();
        Assert.Equal(0, told);
        Stage.Run(0.1f);
        Assert.Equal(
            (1, "a b", "c d"),
            (told, string.Join(' ', Social.AppRequests.Select(one => one.Id)), string.Join(' ', network.Deleted))
        );
        network.LosesDeletions = true;
        Social.Accept(Social.AppRequests[0]);
        Restart();
        Online.Current.Services.Friends = network;
        Social.FetchAppRequests();
        Stage.Run(0.1f);
        Assert.Equal(["b"], Social.AppRequests.Select(one => one.Id));
        network.LosesDeletions = false;
        Social.FetchAppRequests();
        Stage.Run(0.1f);
        Assert.DoesNotContain(network.Sent, one => one.Id == "a");
    }

    [Fact]
    public void What_was_accepted_on_another_device_is_offered_no_more()
    {
        var mia = new Person("200", "Mia", "neighbour-2");
        LogIn();
        Stage.Run(0.5f);
        network.Sent.AddRange([new("a", mia, "send_life"), new("b", mia, "ask_life")]);
        Social.FetchAppRequests();
        Stage.Run(0.1f);
        network.Sent.RemoveAt(0);
        Social.FetchAppRequests();
        Stage.Run(0.1f);
        Assert.Equal(["b"], Social.AppRequests.Select(one => one.Id));
    }

    [Fact]
    public void A_friend_gets_one_life_a_day_and_answers_do_not_count()
    {
        network.All.AddRange([new("200", "Mia", "neighbour-2"), new("201", "Ben", "neighbour-2")]);
        LogIn();
        Stage.Run(0.5f);
        List<string> ends = [];
        void Ask(string to, bool answersWish = false) =>
            Social.SendAppRequest(
                "Hello",
                FacebookManager.SendLife,
                to,
                (isSent, who) => ends.Add($"{isSent} {string.Join('+', who)}"),
                answersWish
            );

        void Send(string to)
        {
            Ask(to);
            Stage.Run(0.1f);
        }

        // Both are on their way at once.
        Ask("201");
        Ask("200", true);
        Stage.Run(0.1f);
        Assert.Equal((false, true), (Social.HasGivenLife("200"), Social.HasGivenLife("201")));
        Send("200,201, 200");
        Assert.True(Social.HasGivenLife("200") && Social.HasGivenLife("201"));
        (Online.Switches.FailNext, Online.Switches.FailSilently) = (1, true);
        Send("201");
        Stage.Run(12);
        Assert.Equal(["True 201", "True 200", "True 200+201", "False "], ends);
        Time.Advance(86300);
        Assert.True(Social.HasGivenLife("200"));
        Time.Advance(200);
        Assert.False(Social.HasGivenLife("200"));
        // The clock was ahead, and is put right.
        var now = Time.UtcNow;
        Time.SetDevice(now.AddDays(400));
        Send("200");
        Time.SetDevice(now);
        Assert.False(Social.HasGivenLife("200"));
        Social.Logout();
        Send("200");
        Assert.Equal("False ", ends[^1]);
    }

    [Fact]
    public void A_picture_for_a_request_is_asked_for_with_both_ids()
    {
        LogIn();
        var web = new NotedWeb();
        Online.Current.Services.Web = web;
        Social.MakeRequestPicture("send life&", "201");
        Stage.Run(0.1f);
        Assert.Equal("ImagePost /serverdata/gelvora/image-post.php?type=send%20life%26&fbid1=100&fbid2=201", web.Asked);
    }

    private sealed class NotedWeb : IWeb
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
}
