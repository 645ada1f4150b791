using System.Text.RegularExpressions;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Friends whom the world makes for each player: their levels and scores stay close to the player's own.
/// </summary>
public sealed class FriendTests : WorldTest
{
    /// <summary>A player, and how far the friends have come whom the world has made for them.</summary>
    private sealed class PlayerWithFriends(Person person)
    {
        /// <summary>So many levels a friend may be behind the player, or ahead.</summary>
        private const int MostBehind = 20,
            MostAhead = 40;

        public Person Person { get; } = person;

        public int Level { get; set; }

        /// <summary>As they were when the player last looked.</summary>
        public Dictionary<Person, int> LevelsOfFriends { get; } = [];

        /// <summary>Friends who have been behind the player at some time.</summary>
        public HashSet<Person> Passed { get; } = [];

        public async Task LookAtFriends(World world)
        {
            foreach (var friend in LevelsOfFriends.Keys.ToArray())
            {
                var level = await LevelOf(world, friend);
                Assert.True(level >= LevelsOfFriends[friend], $"{friend.Name} went back to {level}");
                LevelsOfFriends[friend] = level;
                if (level < Level)
                    Passed.Add(friend);
            }
        }

        public void AssertFriendsAreNear()
        {
            var levels = LevelsOfFriends.Values;
            Assert.True(
                levels.All(level => level >= Level - MostBehind && level <= Level + MostAhead),
                $"at {Level}: {string.Join(' ', levels)}"
            );
            Assert.Contains(levels, level => level > Level);
            Assert.Contains(levels, level => level <= Level);
        }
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
        var withoutFirstName = new Regex("\"name\"").Replace(neighbours, "\"unknown\"", count: 1);
        File.WriteAllText(Path.Combine(content, "neighbours.json"), withoutFirstName);
        Assert.Equal(friends, FriendsOfMo(content));

        string[] FriendsOfMo(string contentFolder)
        {
            using var world = new World(new WorldOptions { File = PathOf("world.db"), Content = contentFolder });
            var mo = Assert.Single(world.People.Known(People.Nobody)).Person;
            return [.. world.People.FriendsOf(mo.Id).Select(one => one.Name)];
        }
    }

    /// <summary>The player already has as many friends as the file had, and all of them go on.</summary>
    [Theory]
    [InlineData("\"friend\": true", "\"friend\": false")]
    [InlineData("\"face\": 1,", "\"face\": 1, \"friend\": true, \"level\": 9,")]
    public async Task Players_keep_their_friends_when_the_file_has_more_or_fewer(string old, string changedTo)
    {
        using (var world = OpenWorld())
            Assert.Equal(12, world.People.FriendsOf(world.People.Add("Mo", "a", "1").Id).Count);
        var content = Directory.CreateDirectory(PathOf("content")).FullName;
        var neighbours = File.ReadAllText(Path.Combine(Sources.Root, "content", "online", "neighbours.json"));
        File.WriteAllText(
            Path.Combine(content, "neighbours.json"),
            new Regex(old).Replace(neighbours, changedTo, count: 1)
        );
        using var changed = new World(
            new WorldOptions { File = PathOf("world.db"), Content = content, LevelCount = () => 40 }
        );
        var mo = Assert.Single(changed.People.Known("")).Person;
        Assert.Equal(12, changed.People.FriendsOf(mo.Id).Count);
        await SaveProfile(changed, "1", 5, mo.Id);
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
    /// comes up behind. Three players of one world win seven levels a day, one a day, and one in four days.
    /// </summary>
    [Fact]
    public async Task Friends_stay_near_their_player_and_never_go_back()
    {
        using var world = OpenWorld(levels: 2120);
        var (fast, slow, seldom) = (await Add("fast", 1), await Add("slow", 300), await Add("seldom", 100));
        PlayerWithFriends[] players = [fast, slow, seldom];
        var people = players.Select(one => one.Person).ToArray();
        foreach (var player in players)
            foreach (var friend in FriendsOf(world, player.Person, people))
                player.LevelsOfFriends.Add(friend, 0);
        Assert.Distinct(players.SelectMany(one => one.LevelsOfFriends.Keys));

        for (var day = 1; fast.Level <= 2000; day++, Now = Now.AddDays(1))
        {
            foreach (var player in players)
                await SaveProfile(world, player.Person.Name, player.Level, player.Person.Id);
            Now = Now.AddHours(1);
            foreach (var player in players)
            {
                await player.LookAtFriends(world);
                // At first there is nobody behind a player who has just begun.
                if (fast.Level >= 50)
                    player.AssertFriendsAreNear();
            }

            fast.Level += 7;
            slow.Level += 1;
            seldom.Level += day % 4 == 0 ? 1 : 0;
        }

        // Nobody stays ahead for good.
        Assert.Empty(fast.LevelsOfFriends.Keys.Except(fast.Passed));

        async Task<PlayerWithFriends> Add(string name, int level)
        {
            await SaveProfile(world, name, level);
            return new PlayerWithFriends(world.People.Add(name, "a", name)) { Level = level };
        }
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
