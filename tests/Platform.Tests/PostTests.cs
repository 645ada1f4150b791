using System.Text;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>Letters, and what of a player lies where.</summary>
public sealed class PostTests : IDisposable
{
    private const string Accounts = "PL_Useremaildata",
        Address = "mo@example.org";

    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-post-").FullName;
    private DateTime now = new(2026, 1, 7, 12, 0, 0, DateTimeKind.Utc);
    private TimeSpan ahead;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("It is ###\nGood luck!", "It is *\nGood luck!")]
    [InlineData("A text that has lost its place", "*")]
    [InlineData("", "*")]
    public async Task A_new_password_comes_by_letter_and_stands_nowhere_else(string words, string expected)
    {
        using var world = await WorldWithAccount(words: words);
        var web = new WorldWeb(world, new PostOffice(world));
        Assert.Equal("false", await web.Post(WebHost.Mail, "forgotpsw.php", [new("mailid", "nobody@example.org")]));
        Assert.Equal("true", await web.Post(WebHost.Mail, "forgotpsw.php", [new("mailid", Address)]));
        var letter = Assert.Single(world.Letters.All());
        var password = letter.Text.Split('\n')[0].Split(' ')[^1];
        Assert.Equal(expected, letter.Text.Replace(password, "*"));
        var verifier = (await world.Tables.Load(Accounts, new Row { ["Email_Id"] = Address }))!.Text("Password");
        Assert.True(Passwords.Matches(password, verifier));
        Assert.False(Passwords.Matches(password + "x", verifier) || Passwords.Matches("old", "old"));
        // Whoever asked may be a stranger: the old one holds until this one is used.
        Assert.True(Passwords.Matches("old", verifier));
        Assert.Null(Passwords.AfterUseOf("old", verifier));
        var used = Passwords.AfterUseOf(password, verifier)!;
        Assert.True(Passwords.Matches(password, used) && !Passwords.Matches("old", used));
        Assert.Single(Holding(password));
        // It goes without anybody looking at letters.
        now = now.AddHours(25);
        await world.Tables.Load(Accounts, new Row { ["Email_Id"] = Address });
        Assert.Empty(Holding(password));
        // Only the last letter counts.
        Assert.Equal("true", await web.Post(WebHost.Mail, "forgotpsw.php", [new("mailid", Address)]));
        verifier = (await world.Tables.Load(Accounts, new Row { ["Email_Id"] = Address }))!.Text("Password");
        Assert.True(Passwords.Matches("old", verifier) && !Passwords.Matches(password, verifier));
    }

    /// <summary>
    /// Whoever has forgotten theirs is not locked out, and nobody hears of a letter that is not there.
    /// </summary>
    [Fact]
    public async Task A_letter_that_cannot_be_written_changes_nothing()
    {
        using var world = await WorldWithAccount();
        var web = new WorldWeb(world, new PostOffice(world));
        File.WriteAllText(Path.Combine(folder, "letters"), "no folder");
        var before = await world.Tables.Load(Accounts, new Row { ["Email_Id"] = Address });
        foreach (var letter in new[] { "forgotpsw.php", "email.php" })
            await Assert.ThrowsAnyAsync<IOException>(() => web.Post(WebHost.Mail, letter, [new("mailid", Address)]));
        Assert.Equal(before, await world.Tables.Load(Accounts, new Row { ["Email_Id"] = Address }));
        Assert.Empty(world.Letters.All());
    }

    [Fact]
    public async Task A_link_holds_only_for_the_password_of_its_sign_up()
    {
        using var world = await WorldWithAccount();
        var post = new PostOffice(world);
        var mail = new WorldMail(world, post);
        post.AskToConfirm(Address);
        var link = world.Letters.All()[0].Link;
        await world.Tables.Save(Accounts, new Row { ["Email_Id"] = Address, ["Password"] = "of somebody else" });
        Assert.False(await mail.Follow(link));
        // Those of letters from before the links had a password hold until the next letter.
        foreach (var isNext in new[] { false, true })
        {
            world.Write(Accounts, file => file.Execute("UPDATE links SET purpose = 'confirm'"));
            now = now.AddSeconds(1);
            post.AskToConfirm(Address);
            world.Write(Accounts, file => file.Execute("UPDATE links SET purpose = 'confirm'"));
            link = world.Letters.All()[0].Link;
            now = now.AddSeconds(1);
            if (isNext)
                post.AskToConfirm(Address);
            Assert.Equal(!isNext, await mail.Follow(link));
        }
    }

    [Fact]
    public async Task A_link_confirms_an_address_once()
    {
        using var world = await WorldWithAccount();
        var post = new PostOffice(world);
        var mail = new WorldMail(world, post);
        Assert.True(post.AskToConfirm(Address));
        var link = world.Letters.All()[0].Link;
        foreach (
            var wrong in new[]
            {
                "",
                "x",
                WorldMail.OwnLink,
                WorldMail.OwnLink + "00",
                "file:///etc/passwd",
                WorldMail.OwnLink + "' OR 1=1 --",
            }
        )
            Assert.False(await mail.Follow(wrong));
        Assert.True(await mail.Follow(link));
        Assert.False(await mail.Follow(link));
        Assert.Equal(1, (await world.Tables.Load(Accounts, new Row { ["Email_Id"] = Address }))!.Number("Verified"));
    }

    [Fact]
    public async Task Who_asks_to_be_forgotten_is_gone_from_everywhere_when_the_day_is_over()
    {
        const string player = "home:the-player-who-leaves",
            before = "home:their-first-device",
            friend = "home:the-one-who-stays";
        using var world = await WorldWithAccount(before);
        var me = world.People.Add("Mo Leaving", "face", player);
        // She has logged in where Mo was before her.
        var other = world.People.Add("Ada", "face", player);
        var friendOfMo = world.People.FriendsOf(me.Id)[0];
        world.People.Send(me.Id, People.SendLife, "a message of Mo", [other.Id]);
        world.People.Send(other.Id, People.SendLife, "for Mo", [me.Id]);
        await world.Tables.Save(
            "PL_UserProfile",
            new Row
            {
                ["Unique_Id"] = player,
                ["FB_Id"] = me.Id,
                ["UserName"] = "Mo Leaving",
            }
        );
        await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = before, ["GoesOnAs"] = player });
        await world.Tables.Save(
            "PL_UserProfile",
            new Row
            {
                ["Unique_Id"] = friend,
                ["FB_Id"] = other.Id,
                ["UserName"] = "Ada",
            }
        );
        await world.Tables.Save(
            "PL_LevelData",
            new Row
            {
                ["Unique_Id"] = player,
                ["LevelNo"] = 3,
                ["LevelScore"] = 500,
            }
        );
        new PostOffice(world).AskToConfirm(Address);
        await world.Tables.Save(
            "Personalizedata_DeleteReq_Info",
            new Row { ["Unique_Id"] = player, ["Delete_Time"] = "2026-01-08 03:00:00" }
        );
        File.Delete(Path.Combine(folder, "world.db.copy"));
        using (var copying = MakeWorld())
            await copying.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = friend });
        // What lies there since the file was broken once, or since a copy was cut short.
        foreach (var kept in new[] { "broken-20260101-120000", "damaged-20260101-120000", "copy.4711" })
            File.Copy(Path.Combine(folder, "world.db.copy"), Path.Combine(folder, $"world.db.{kept}"));
        string[] traces = [player, before, me.Id, "Mo Leaving", "a message of Mo", Address];
        Assert.All(traces, trace => Assert.NotEmpty(Holding(trace)));

        // The device erases in the last minute of the day, too: whoever closes the game then must not leave anything
        // here.
        now = new DateTime(2026, 1, 8, 23, 58, 59, DateTimeKind.Utc);
        Assert.NotNull(await world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = player }));
        now = now.AddSeconds(1);
        Assert.Null(await world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = player }));
        Assert.Equal(
            "Ada",
            (await world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = friend }))!.Text("UserName")
        );
        Assert.Equal(["Ada"], world.People.Known("").Select(one => one.Person.Name));
        Assert.DoesNotContain(friendOfMo, world.People.FriendsOf(me.Id));
        Assert.All(traces, trace => Assert.Empty(Holding(trace)));
        Assert.True(File.Exists(Path.Combine(folder, "world.db.copy")));
    }

    /// <summary>On a full disk all rows stay, or all go and there is no room for another copy.</summary>
    [Fact]
    public async Task Whoever_a_full_disk_has_kept_goes_as_soon_as_possible_and_from_the_copy_in_any_case()
    {
        var copy = Path.Combine(folder, "world.db.copy");
        using var world = MakeWorld();
        foreach (var player in new[] { "mo", "zoe" })
        {
            await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = player, ["UserName"] = "Leaving" });
            await world.Tables.Save(
                "Personalizedata_DeleteReq_Info",
                new Row { ["Unique_Id"] = player, ["Delete_Time"] = "2026-01-08 03:00:00" }
            );
        }

        File.Delete(copy);
        using (var copying = MakeWorld())
            await copying.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = "mo" });
        // No copy can be made where a folder of its name stands.
        Directory.CreateDirectory($"{copy}.{Environment.ProcessId}");
        world.Read("PL_UserProfile", file =>
            file.Execute(
                "CREATE TRIGGER full BEFORE DELETE ON PL_UserProfile WHEN old.k = 'zoe' BEGIN SELECT RAISE(ABORT, 'full'); END"
            )
        );
        now = now.AddDays(3);
        for (var i = 0; i < 2; i++)
            Assert.NotNull(await world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = "mo" }));
        Assert.True(File.Exists(copy));

        world.Read("PL_UserProfile", file => file.Execute("DROP TRIGGER full"));
        Assert.Null(await world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = "mo" }));
        Assert.Empty(Holding("Leaving"));
    }

    [Fact]
    public void Friends_send_lives_and_answer_and_nothing_comes_twice()
    {
        using var world = MakeWorld();
        var (mo, ada) = (world.People.Add("Mo", "a", "1"), world.People.Add("Ada", "b", "2"));
        world.People.Send(mo.Id, People.AskLife, "please", [ada.Id, world.People.FriendsOf(mo.Id)[0].Id]);
        var asked = Assert.Single(world.People.RequestsTo(ada.Id), one => one.From == mo);
        Assert.Equal(People.AskLife, asked.Data);
        // Ada does not learn that her life has arrived; Mo has taken it by the time she sends it again.
        world.People.Send(ada.Id, People.SendLife, "here", [mo.Id]);
        world.People.Delete(Assert.Single(world.People.RequestsTo(mo.Id), one => one.From == ada).Id);
        world.People.Send(ada.Id, People.SendLife, "here", [mo.Id]);
        Assert.DoesNotContain(world.People.RequestsTo(mo.Id), one => one.From == ada);
        world.People.Delete(asked.Id);
        Assert.DoesNotContain(world.People.RequestsTo(ada.Id), one => one.From == mo);
        var seen = new HashSet<string>();
        var answers = 0;
        for (var hour = 0; hour < 24 * 7; hour += 6, now = now.AddHours(6))
            foreach (var request in world.People.RequestsTo(mo.Id))
            {
                Assert.True(seen.Add(request.Id));
                if (request.Data == People.SendLife)
                    answers++;
                world.People.Delete(request.Id);
            }

        Assert.InRange(seen.Count, 10, 80);
        Assert.True(answers > 5);
    }

    [Fact]
    public void A_friend_answers_one_wish_a_day()
    {
        using var world = MakeWorld();
        var mo = world.People.Add("Mo", "a", "1");
        var friend = world.People.FriendsOf(mo.Id)[0].Id;
        for (var day = 0; day < 3; day++, now = now.AddDays(1))
            for (var wish = 0; wish < 5; wish++)
                world.People.Send(mo.Id, People.AskLife, "", [friend]);
        now = now.AddDays(2);
        // Besides, friends think of each other on some days.
        Assert.InRange(
            world.People.RequestsTo(mo.Id).Count(one => one.From.Id == friend && one.Data == People.SendLife),
            3,
            6
        );
    }

    [Fact]
    public void Whoever_has_sent_a_friend_a_life_still_gets_one_from_them()
    {
        using var world = MakeWorld();
        var mo = world.People.Add("Mo", "a", "1");
        FriendRequest? wish = null;
        for (; wish is null; now = now.AddHours(3))
            wish = world
                .People.RequestsTo(mo.Id)
                .FirstOrDefault(one =>
                    one.Data == People.AskLife && one.Id.Contains($"-{now.Ticks / TimeSpan.TicksPerDay}-")
                );
        now = now.AddHours(-3);
        world.People.Send(mo.Id, People.SendLife, "", [wish.From.Id]);
        world.People.Delete(wish.Id);
        Assert.Equal(0, Answers());
        world.People.Send(mo.Id, People.AskLife, "", [wish.From.Id]);
        now = now.AddHours(12);
        Assert.Equal(1, Answers());

        // On the next day the friend may send another one by themselves.
        int Answers() =>
            world
                .People.RequestsTo(mo.Id)
                .Count(one =>
                    one.From == wish.From
                    && one.Data == People.SendLife
                    && one.Id.EndsWith("-life", StringComparison.Ordinal)
                );
    }

    /// <summary>Until midnight, wherever that is.</summary>
    [Theory]
    [InlineData(-8)]
    [InlineData(0)]
    [InlineData(5.75)]
    public void Somebody_answers_a_wish_soon_while_the_player_is_awake(double hoursAhead)
    {
        ahead = TimeSpan.FromHours(hoursAhead);
        using var world = MakeWorld();
        var mo = world.People.Add("Mo", "a", "1");
        string[] friends = [.. world.People.FriendsOf(mo.Id).Select(one => one.Id)];
        var morning = now.Date.AddDays(1).AddHours(8) - ahead;
        for (var hour = 0.0; hour < 15.5; hour += 0.5)
        {
            // Another day for each time, since friends answer once a day.
            now = morning.AddHours(hour);
            var before = Lives();
            world.People.Send(mo.Id, People.AskLife, "", friends);
            now = now.AddMinutes(45);
            Assert.True(Lives() > before, $"asked {hour} hours after eight");
            morning = morning.AddDays(1);
        }

        int Lives() => world.People.RequestsTo(mo.Id).Count(one => one.Data == People.SendLife);
    }

    /// <summary>Those of an older world are written anew, and everybody stays where they are.</summary>
    [Fact]
    public async Task Friends_score_between_the_marks_of_their_stars()
    {
        using var world = MakeWorld(levels: 2120);
        await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = "1", ["LastUnlockedLevel"] = 60 });
        world.People.Add("Mo", "a", "1");
        var (scores, levels) = (await Scores(), await Levels());
        Assert.Equal([1, 2, 3], scores.Select(one => one.Stars).Distinct().Order());
        foreach (var (level, score, stars) in scores)
        {
            double[] marks = [.. MarksOf(level).Select(mark => (double)mark), MarksOf(level)[2] * 1.25];
            Assert.True(
                score >= marks[stars - 1] && score < marks[stars],
                $"{score} for {stars} stars on level {level}"
            );
        }

        world.Write("PL_LevelData", file =>
            file.Execute("UPDATE PL_LevelData SET row = json_set(row, '$.LevelScore', 7)")
        );
        now = now.AddHours(1);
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
    /// His name was written down beside the row of whoever played there before, who is known by e-mail alone.
    /// </summary>
    [Fact]
    public async Task Whoever_began_after_another_player_keeps_friends_close_by_and_stays_when_that_one_goes()
    {
        using var world = MakeWorld(levels: 2120);
        await Reach("mia", People.Nobody, 5);
        var ben = world.People.Add("Ben", "b", "mia");
        await Reach("ben", ben.Id, 3);
        await Reach("mia", People.Nobody, 300);
        now = now.AddHours(2);
        foreach (var friend in FriendsOf(world, ben, []))
            Assert.InRange(await LevelOf(world, friend), 1, 60);

        await world.Tables.Save(
            "Personalizedata_DeleteReq_Info",
            new Row { ["Unique_Id"] = "mia", ["Delete_Time"] = "2026-01-08 03:00:00" }
        );
        now = now.AddDays(9);
        Assert.Null(await world.Tables.Load("PL_UserProfile", new Row { ["Unique_Id"] = "mia" }));
        Assert.Equal(ben, Assert.Single(world.People.Known("")).Person);
        Assert.Equal(12, world.People.FriendsOf(ben.Id).Count);

        Task Reach(string player, string social, int level) =>
            world.Tables.Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = player,
                    ["FB_Id"] = social,
                    ["LastUnlockedLevel"] = level,
                }
            );
    }

    /// <summary>
    /// Wherever a player stands, and however seldom they play, there is somebody to catch up with and somebody who
    /// comes up behind.
    /// </summary>
    [Fact]
    public async Task Friends_stay_near_their_player_and_never_go_back()
    {
        using var world = MakeWorld(levels: 2120);
        var players = new[] { "fast", "slow", "seldom" };
        int[] levels = [1, 300, 100];
        var people = new List<Person>();
        Dictionary<string, int> before = [];
        HashSet<Person> passed = [];
        foreach (var (player, start) in players.Zip(levels))
        {
            await world.Tables.Save(
                "PL_UserProfile",
                new Row { ["Unique_Id"] = player, ["LastUnlockedLevel"] = start }
            );
            people.Add(world.People.Add(player, "a", player));
        }

        List<Person>[] friends = [.. people.Select(one => FriendsOf(world, one, people))];
        Assert.Distinct(friends.SelectMany(all => all));
        for (var day = 1; levels[0] <= 2000; day++, now = now.AddDays(1))
        {
            foreach (var (player, person, level) in players.Zip(people, levels))
                await world.Tables.Save(
                    "PL_UserProfile",
                    new Row
                    {
                        ["Unique_Id"] = player,
                        ["FB_Id"] = person.Id,
                        ["LastUnlockedLevel"] = level,
                    }
                );
            now = now.AddHours(1);
            foreach (var (own, player) in levels.Index())
            {
                var near = new List<int>();
                foreach (var friend in friends[own])
                {
                    near.Add(await LevelOf(world, friend));
                    Assert.True(near[^1] >= before.GetValueOrDefault(friend.Id));
                    before[friend.Id] = near[^1];
                    if (near[^1] < player)
                        passed.Add(friend);
                }

                if (levels[0] < 50)
                    continue;
                Assert.True(
                    near.TrueForAll(level => level >= player - 20 && level <= player + 40),
                    $"at {player}: {string.Join(' ', near)}"
                );
                Assert.Contains(near, level => level > player);
                Assert.Contains(near, level => level <= player);
            }

            levels = [levels[0] + 7, levels[1] + 1, levels[2] + (day % 4 == 0 ? 1 : 0)];
        }

        // Nobody stays ahead for good.
        Assert.Empty(friends[0].Except(passed));
    }

    /// <summary>
    /// Also for the second player of a device, whose first row is still that of the first one. Passing the same friend
    /// every few levels would be no news.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public async Task A_new_player_has_friends_close_by_and_passes_each_of_them_seldom(int levelsADay)
    {
        using var world = MakeWorld(levels: 2120);
        var first = world.People.Add("First", "a", "device");
        await world.Tables.Save(
            "PL_UserProfile",
            new Row
            {
                ["Unique_Id"] = "device",
                ["FB_Id"] = first.Id,
                ["LastUnlockedLevel"] = 700,
            }
        );
        var second = world.People.Add("Second", "b", "device");
        var friends = FriendsOf(world, second, [first]);
        Assert.Equal(12, friends.Count);
        Dictionary<string, int> passed = [];
        for (var level = 1; level < 150; level++)
        {
            if (level % levelsADay == 0)
                now = now.AddDays(1);
            if (level == 20)
                world.People.Add("Third", "c", "another");
            await world.Tables.Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = "second",
                    ["FB_Id"] = second.Id,
                    ["LastUnlockedLevel"] = level,
                }
            );
            now = now.AddHours(1);
            var ahead = new List<int>();
            foreach (var friend in friends)
            {
                ahead.Add(await LevelOf(world, friend) - level);
                if (ahead[^1] != 0)
                    continue;
                Assert.True(
                    !passed.TryGetValue(friend.Id, out var before) || level - before >= 40,
                    $"{friend.Name}, at {before} and {level}"
                );
                passed[friend.Id] = level;
            }

            Assert.True(ahead.Exists(lead => lead is > 0 and <= 15), $"at {level}: {string.Join(' ', ahead.Order())}");
        }
    }

    private static List<Person> FriendsOf(World world, Person who, IEnumerable<Person> but) =>
        [.. world.People.FriendsOf(who.Id).Except(but)];

    private static async Task<int> LevelOf(World world, Person friend) =>
        (await world.Tables.Query("PL_UserProfile", "FB_Id-index", new Row { ["FB_Id"] = friend.Id }))
            .Rows[0]
            .Number("LastUnlockedLevel");

    /// <summary>A player's folder may come from somebody else, who has put a link where the game writes.</summary>
    [Fact]
    public void What_is_measured_follows_no_link_out_of_the_folder()
    {
        var outside = Path.Combine(folder, "outside");
        File.WriteAllText(outside, "untouched");
        File.CreateSymbolicLink(Path.Combine(folder, EventLog.FileName), outside);

        using (var measure = new EventLog(folder, () => now, _ => { }) { IsAllowed = true })
            measure.Event("run");

        Assert.Equal("untouched", File.ReadAllText(outside));
        Assert.Contains("run", File.ReadAllText(Path.Combine(folder, EventLog.FileName)), StringComparison.Ordinal);
    }

    [Fact]
    public void What_is_measured_fills_two_files_at_most()
    {
        for (var run = 0; run < 6; run++)
        {
            using var measure = new EventLog(folder, () => now, _ => { }) { IsAllowed = true, MostBytes = 2000 };
            for (var i = 0; i < 20; i++)
                measure.Event($"run_{run}", ("number", i));
            SpinWait.SpinUntil(() => IsWritten($"run_{run}"), 5000);
        }

        Assert.Equal(
            [EventLog.FileName, EventLog.OlderName],
            Directory.GetFiles(folder).Select(Path.GetFileName).Order()
        );
        Assert.All(Directory.GetFiles(folder), path => Assert.InRange(new FileInfo(path).Length, 1000, 5000));
        foreach (var path in Directory.GetFiles(folder))
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));

        bool IsWritten(string text)
        {
            try
            {
                return Holding(text).Contains(Path.Combine(folder, EventLog.FileName));
            }
            catch (IOException)
            {
                // Not there yet, or just getting its older name.
                return false;
            }
        }
    }

    private World MakeWorld(int levels = 40, string words = "") => new(new WorldOptions
    {
        File = Path.Combine(folder, "world.db"),
        Content = Path.Combine(Sources.Root, "content", "online"),
        Clock = () => now,
        Words = id => id == "letter_password" ? words : "",
        Levels = () => levels,
        StarMarks = MarksOf,
        UtcOffset = () => ahead,
    });

    private static int[] MarksOf(int level) => [level * 500, level * 1000, level * 1200];

    private async Task<World> WorldWithAccount(string player = "home:somebody", string words = "")
    {
        var world = MakeWorld(words: words);
        await world.Tables.Save(
            Accounts,
            new Row
            {
                ["Email_Id"] = Address,
                ["Unique_Id"] = player,
                ["Password"] = Passwords.MakeHash("old"),
            }
        );
        return world;
    }

    /// <summary>All files in the folder that have a text somewhere.</summary>
    private List<string> Holding(string text) =>
        [
            .. Directory
                .EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                .Where(path =>
                {
                    using var file = new FileStream(
                        path,
                        FileMode.Open,
                        FileAccess.Read,
                        FileShare.ReadWrite | FileShare.Delete
                    );
                    var bytes = new byte[file.Length];
                    file.ReadExactly(bytes);
                    return bytes.AsSpan().IndexOf(Encoding.UTF8.GetBytes(text)) >= 0;
                }),
        ];
}
