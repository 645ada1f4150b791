using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Friends whom the world makes for each player send lives, ask for some, and answer the player's wishes.
/// </summary>
public sealed class FriendRequestTests : WorldTest
{
    [Fact]
    public void Friends_send_lives_and_answer_and_nothing_comes_twice()
    {
        using var world = OpenWorld();
        var (mo, ada) = (world.People.Add("Mo", "a", "1"), world.People.Add("Ada", "b", "2"));

        // Mo wishes for a life from Ada, who plays as well, and from a friend whom the world has made.
        world.Requests.Send(mo.Id, FriendRequests.AskLife, "please", [ada.Id, world.People.FriendsOf(mo.Id)[0].Id]);
        var wish = Assert.Single(world.Requests.DeliverTo(ada.Id), one => one.From == mo);
        Assert.Equal(FriendRequests.AskLife, wish.Kind);

        // Ada sends a life, and Mo takes it.
        world.Requests.Send(ada.Id, FriendRequests.SendLife, "here", [mo.Id]);
        var life = Assert.Single(world.Requests.DeliverTo(mo.Id), one => one.From == ada);
        world.Requests.Delete(life.Id);

        // She has not learnt that it arrived, and sends it again: one wish brings one life.
        world.Requests.Send(ada.Id, FriendRequests.SendLife, "here", [mo.Id]);
        Assert.DoesNotContain(world.Requests.DeliverTo(mo.Id), one => one.From == ada);

        // The wish that she has answered does not come back either.
        world.Requests.Delete(wish.Id);
        Assert.DoesNotContain(world.Requests.DeliverTo(ada.Id), one => one.From == mo);

        // In a week the friends whom the world has made ask and answer.
        var seen = new HashSet<string>();
        var answers = 0;
        for (var hour = 0; hour < 24 * 7; hour += 6, Now = Now.AddHours(6))
            foreach (var request in world.Requests.DeliverTo(mo.Id))
            {
                Assert.True(seen.Add(request.Id));
                if (request.Kind == FriendRequests.SendLife)
                    answers++;
                world.Requests.Delete(request.Id);
            }

        // Twelve friends send something on every third day.
        Assert.InRange(seen.Count, 10, 80);
        Assert.True(answers > 5);
    }

    [Fact]
    public void A_friend_answers_one_wish_a_day()
    {
        using var world = OpenWorld();
        var mo = world.People.Add("Mo", "a", "1");
        var friend = world.People.FriendsOf(mo.Id)[0].Id;
        for (var day = 0; day < 3; day++, Now = Now.AddDays(1))
            for (var wish = 0; wish < 5; wish++)
                world.Requests.Send(mo.Id, FriendRequests.AskLife, "", [friend]);

        Now = Now.AddDays(2);
        var lives = world
            .Requests.DeliverTo(mo.Id)
            .Count(one => one.From.Id == friend && one.Kind == FriendRequests.SendLife);
        // On some days friends also send a life by themselves.
        const int answers = 3,
            mostByThemselves = 3;
        Assert.InRange(lives, answers, answers + mostByThemselves);
    }

    [Fact]
    public void Whoever_has_sent_a_friend_a_life_still_gets_one_from_them()
    {
        using var world = OpenWorld();
        var mo = world.People.Add("Mo", "a", "1");

        // A friend asks for a life today, and gets one.
        FriendRequest? wish;
        while ((wish = FindWishOfToday()) is null)
            Now = Now.AddHours(3);
        world.Requests.Send(mo.Id, FriendRequests.SendLife, "", [wish.From.Id]);
        world.Requests.Delete(wish.Id);
        Assert.Equal(0, CountAnswers());

        world.Requests.Send(mo.Id, FriendRequests.AskLife, "", [wish.From.Id]);
        Now = Now.AddHours(12);
        Assert.Equal(1, CountAnswers());

        // What friends send has an id such as "17-740000-3": friend, day and player.
        FriendRequest? FindWishOfToday()
        {
            var day = $"-{Now.Ticks / TimeSpan.TicksPerDay}-";
            return world
                .Requests.DeliverTo(mo.Id)
                .FirstOrDefault(one => one.Kind == FriendRequests.AskLife && one.Id.Contains(day));
        }

        // The end of the id tells them from lives that the friend sends by themselves.
        int CountAnswers()
        {
            const string endOfAnswers = "-life";
            return world
                .Requests.DeliverTo(mo.Id)
                .Count(one =>
                    one.From == wish.From
                    && one.Kind == FriendRequests.SendLife
                    && one.Id.EndsWith(endOfAnswers, StringComparison.Ordinal)
                );
        }
    }

    /// <summary>From eight in the morning until midnight, wherever the player lives.</summary>
    [Theory]
    [InlineData(-8)]
    [InlineData(0)]
    [InlineData(5.75)]
    public void Somebody_answers_a_wish_soon_while_the_player_is_awake(double hoursAhead)
    {
        UtcOffset = TimeSpan.FromHours(hoursAhead);
        using var world = OpenWorld();
        var mo = world.People.Add("Mo", "a", "1");
        string[] friends = [.. world.People.FriendsOf(mo.Id).Select(one => one.Id)];
        var morning = Now.Date.AddDays(1).AddHours(8) - UtcOffset;
        for (var hour = 0.0; hour < 15.5; hour += 0.5)
        {
            // Another day for each time, since friends answer once a day.
            Now = morning.AddHours(hour);
            var before = Lives();
            world.Requests.Send(mo.Id, FriendRequests.AskLife, "", friends);
            Now = Now.AddMinutes(45);
            Assert.True(Lives() > before, $"asked {hour} hours after eight");
            morning = morning.AddDays(1);
        }

        int Lives() => world.Requests.DeliverTo(mo.Id).Count(one => one.Kind == FriendRequests.SendLife);
    }
}
