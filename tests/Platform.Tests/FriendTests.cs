using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Friends whom the world makes for each player: they send lives, and their levels and scores stay close to the
/// player's own.
/// </summary>
public sealed class FriendTests : WorldTest
{
    [Fact]
    public void Friends_send_lives_and_answer_and_nothing_comes_twice()
    {
        using var world = OpenWorld();
        var (mo, ada) = (world.People.Add("Mo", "a", "1"), world.People.Add("Ada", "b", "2"));

        // Mo asks another player, and a friend of whom the world takes care.
        world.Requests.Send(mo.Id, FriendRequests.AskLife, "please", [ada.Id, world.People.FriendsOf(mo.Id)[0].Id]);
        var asked = Assert.Single(world.Requests.DeliverTo(ada.Id), one => one.From == mo);
        Assert.Equal(FriendRequests.AskLife, asked.Kind);

        // Ada does not learn that her life has arrived; Mo has taken it by the time she sends it again.
        world.Requests.Send(ada.Id, FriendRequests.SendLife, "here", [mo.Id]);
        world.Requests.Delete(Assert.Single(world.Requests.DeliverTo(mo.Id), one => one.From == ada).Id);
        world.Requests.Send(ada.Id, FriendRequests.SendLife, "here", [mo.Id]);
        Assert.DoesNotContain(world.Requests.DeliverTo(mo.Id), one => one.From == ada);
        world.Requests.Delete(asked.Id);
        Assert.DoesNotContain(world.Requests.DeliverTo(ada.Id), one => one.From == mo);

        // In a week other friends ask and answer.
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

        Assert.InRange(seen.Count, 10, 80);
        Assert.True(answers > 5);
    }

    /// <summary>Neighbours keep their numbers, so nobody's friends change.</summary>
    [Fact]
    public void An_entry_that_cannot_be_read_gives_nobody_other_friends()
    {
        using (var world = OpenWorld())
            world.People.Add("Mo", "a", "1");
        var friends = FriendsOfMo(Path.Combine(Sources.Root, "content", "online"));

        var content = Directory.CreateDirectory(PathOf("content")).FullName;
        var neighbours = File.ReadAllText(Path.Combine(Sources.Root, "content", "online", "neighbours.json"));
        var firstName = neighbours.IndexOf("\"name\"", StringComparison.Ordinal);
        File.WriteAllText(
            Path.Combine(content, "neighbours.json"),
            neighbours.Remove(firstName, 1).Insert(firstName, "\"x")
        );
        Assert.Equal(friends, FriendsOfMo(content));

        string[] FriendsOfMo(string contentFolder)
        {
            using var world = new World(new WorldOptions { File = PathOf("world.db"), Content = contentFolder });
            var mo = Assert.Single(world.People.Known(People.Nobody)).Person;
            return [.. world.People.FriendsOf(mo.Id).Select(one => one.Name)];
        }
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

        // Three answers. Besides, friends think of each other on some days.
        Now = Now.AddDays(2);
        var lives = world
            .Requests.DeliverTo(mo.Id)
            .Count(one => one.From.Id == friend && one.Kind == FriendRequests.SendLife);
        Assert.InRange(lives, 3, 6);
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

        // The number of the day is part of a request's id.
        FriendRequest? FindWishOfToday()
        {
            var day = $"-{Now.Ticks / TimeSpan.TicksPerDay}-";
            return world
                .Requests.DeliverTo(mo.Id)
                .FirstOrDefault(one => one.Kind == FriendRequests.AskLife && one.Id.Contains(day));
        }

        // Without those lives that the friend sends by themselves on another day.
        int CountAnswers() =>
            world
                .Requests.DeliverTo(mo.Id)
                .Count(one =>
                    one.From == wish.From
                    && one.Kind == FriendRequests.SendLife
                    && one.Id.EndsWith("-life", StringComparison.Ordinal)
                );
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

    /// <summary>
    /// The scores of an older world, which did not know the marks, are written anew, and all friends keep their levels.
    /// </summary>
    [Fact]
    public async Task Friends_score_between_the_marks_of_their_stars()
    {
        using var world = OpenWorld(levels: 2120);
        await SaveProfile(world, "1", 60);
        world.People.Add("Mo", "a", "1");
        var (scores, levels) = (await Scores(), await Levels());
        Assert.Equal([1, 2, 3], scores.Select(one => one.Stars).Distinct().Order());
        foreach (var (level, score, stars) in scores)
        {
            double[] marks = [.. StarMarksOf(level).Select(mark => (double)mark), StarMarksOf(level)[2] * 1.25];
            Assert.True(
                score >= marks[stars - 1] && score < marks[stars],
                $"{score} for {stars} stars on level {level}"
            );
        }

        world.Write("PL_LevelData", file =>
            file.Execute("UPDATE PL_LevelData SET row = json_set(row, '$.LevelScore', 7)")
        );
        Now = Now.AddHours(1);
        Assert.Equal(scores, await Scores());
        Assert.Equal(levels, await Levels());

        async Task<List<(int Level, int Score, int Stars)>> Scores() =>
            (await world.Tables.Scan("PL_LevelData"))
                .Rows.Select(row => (row.Number("LevelNo"), row.Number("LevelScore"), row.Number("LevelStar")))
                .ToList();

        async Task<List<int>> Levels() =>
            (await world.Tables.Scan("PL_UserProfile")).Rows.Select(row => row.Number("LastUnlockedLevel")).ToList();
    }

    /// <summary>
    /// Ben's name was written down beside the row of Mia, who played there before and is known by e-mail alone. She
    /// goes on to level 300, and is erased.
    /// </summary>
    [Fact]
    public async Task Whoever_began_after_another_player_keeps_friends_close_by_and_stays_when_that_one_goes()
    {
        using var world = OpenWorld(levels: 2120);
        await SaveProfile(world, "mia", level: 5, People.Nobody);
        var ben = world.People.Add("Ben", "b", "mia");
        await SaveProfile(world, "ben", level: 3, ben.Id);
        await SaveProfile(world, "mia", level: 300, People.Nobody);
        Now = Now.AddHours(2);
        foreach (var friend in FriendsOf(world, ben, []))
            Assert.InRange(await LevelOf(world, friend), 1, 60);

        await AskForErasure(world, "mia");
        Now = Now.AddDays(9);
        Assert.Null(await LoadProfile(world, "mia"));
        Assert.Equal(ben, Assert.Single(world.People.Known("")).Person);
        Assert.Equal(12, world.People.FriendsOf(ben.Id).Count);
    }

    /// <summary>
    /// Wherever a player stands, and however seldom they play, there is somebody to catch up with and somebody who
    /// comes up behind.
    /// </summary>
    [Fact]
    public async Task Friends_stay_near_their_player_and_never_go_back()
    {
        using var world = OpenWorld(levels: 2120);
        var (fast, slow, seldom) = (await Add("fast", 1), await Add("slow", 300), await Add("seldom", 100));
        Neighbour[] players = [fast, slow, seldom];
        var people = players.Select(one => one.Person).ToArray();
        foreach (var player in players)
            player.Friends.AddRange(FriendsOf(world, player.Person, people));
        Assert.Distinct(players.SelectMany(one => one.Friends));

        Dictionary<string, int> levelsBefore = [];
        HashSet<Person> passed = [];
        for (var day = 1; fast.Level <= 2000; day++, Now = Now.AddDays(1))
        {
            foreach (var player in players)
                await SaveProfile(world, player.Person.Name, player.Level, player.Person.Id);
            Now = Now.AddHours(1);
            foreach (var player in players)
            {
                var levels = await LookAtFriends(player);
                // At first there is nobody behind a player who has just begun.
                if (fast.Level >= 50)
                    AssertNear(player.Level, levels);
            }

            fast.Level += 7;
            slow.Level += 1;
            seldom.Level += day % 4 == 0 ? 1 : 0;
        }

        // Nobody stays ahead for good.
        Assert.Empty(fast.Friends.Except(passed));

        async Task<Neighbour> Add(string name, int level)
        {
            await SaveProfile(world, name, level);
            return new Neighbour(world.People.Add(name, "a", name)) { Level = level };
        }

        async Task<List<int>> LookAtFriends(Neighbour player)
        {
            List<int> levels = [];
            foreach (var friend in player.Friends)
            {
                var level = await LevelOf(world, friend);
                levels.Add(level);
                Assert.True(level >= levelsBefore.GetValueOrDefault(friend.Id));
                levelsBefore[friend.Id] = level;
                if (level < player.Level)
                    passed.Add(friend);
            }

            return levels;
        }

        static void AssertNear(int own, List<int> levels)
        {
            Assert.True(
                levels.TrueForAll(level => level >= own - 20 && level <= own + 40),
                $"at {own}: {string.Join(' ', levels)}"
            );
            Assert.Contains(levels, level => level > own);
            Assert.Contains(levels, level => level <= own);
        }
    }

    /// <summary>A player, and the friends whom the world has made for them.</summary>
    private sealed class Neighbour(Person person)
    {
        public Person Person { get; } = person;

        public int Level { get; set; }

        public List<Person> Friends { get; } = [];
    }

    /// <summary>
    /// The new player is the second one of a device, whose row in the cloud is still that of the first one. Passing the
    /// same friend every few levels would be no news.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public async Task A_new_player_has_friends_close_by_and_passes_each_of_them_seldom(int levelsADay)
    {
        using var world = OpenWorld(levels: 2120);
        var first = world.People.Add("First", "a", "device");
        await SaveProfile(world, "device", 700, first.Id);
        var second = world.People.Add("Second", "b", "device");
        var friends = FriendsOf(world, second, [first]);
        Assert.Equal(12, friends.Count);
        Dictionary<string, int> passed = [];
        for (var level = 1; level < 150; level++)
        {
            if (level % levelsADay == 0)
                Now = Now.AddDays(1);
            if (level == 20)
                world.People.Add("Third", "c", "another");
            await SaveProfile(world, "second", level, second.Id);
            Now = Now.AddHours(1);

            var leads = new List<int>();
            foreach (var friend in friends)
            {
                var lead = await LevelOf(world, friend) - level;
                leads.Add(lead);
                if (lead == 0)
                    NotePassed(friend, level);
            }

            Assert.True(leads.Exists(lead => lead is > 0 and <= 15), $"at {level}: {string.Join(' ', leads.Order())}");
        }

        void NotePassed(Person friend, int level)
        {
            var isFirstTime = !passed.TryGetValue(friend.Id, out var before);
            Assert.True(isFirstTime || level - before >= 40, $"{friend.Name}, at {before} and {level}");
            passed[friend.Id] = level;
        }
    }

    private static List<Person> FriendsOf(World world, Person who, IEnumerable<Person> but) =>
        [.. world.People.FriendsOf(who.Id).Except(but)];

    private static async Task<int> LevelOf(World world, Person friend) =>
        (await world.Tables.Query("PL_UserProfile", "FB_Id-index", new Row { ["FB_Id"] = friend.Id }))
            .Rows[0]
            .Number("LastUnlockedLevel");
}
