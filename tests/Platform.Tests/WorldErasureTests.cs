using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Players who want to be forgotten: at the end of their day the world erases all that it knows of them, also in copies
/// of its file.
/// </summary>
public sealed class WorldErasureTests : WorldTest
{
    [Fact]
    public async Task Who_asks_to_be_forgotten_is_gone_from_everywhere_when_the_day_is_over()
    {
        const string mosId = "home:the-player-who-leaves",
            mosFirstId = "home:their-first-device",
            adasId = "home:the-one-who-stays";
        using var world = await OpenWorldWithAccount(mosFirstId);

        // Mo leaves traces in people, messages, rows of two devices, levels and letters. Ada has logged in on his
        // device, and stays.
        var mo = world.People.Add("Mo Leaving", "face", mosId);
        var ada = world.People.Add("Ada", "face", mosId);
        var friendOfMo = world.People.FriendsOf(mo.Id)[0];
        world.Requests.Send(mo.Id, FriendRequests.SendLife, "a message of Mo", [ada.Id]);
        world.Requests.Send(ada.Id, FriendRequests.SendLife, "for Mo", [mo.Id]);
        await SaveNamed(mosId, mo);
        await SaveNamed(adasId, ada);
        await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = mosFirstId, ["GoesOnAs"] = mosId });
        var result = new Row
        {
            ["Unique_Id"] = mosId,
            ["LevelNo"] = 3,
            ["LevelScore"] = 500,
        };
        await world.Tables.Save("PL_LevelData", result);
        new PostOffice(world).AskToConfirm(Address);
        await AskForErasure(world, mosId);

        // The world has its daily copy, and what lies there since its file was broken once, or a copy was cut short.
        File.Delete(PathOf("world.db.copy"));
        using (var copying = OpenWorld())
            await LoadProfile(copying, adasId);
        foreach (var kept in new[] { "broken-20260101-120000", "damaged-20260101-120000", "copy.4711" })
            File.Copy(PathOf("world.db.copy"), PathOf($"world.db.{kept}"));
        string[] traces = [mosId, mosFirstId, mo.Id, "Mo Leaving", "a message of Mo", Address];
        Assert.All(traces, trace => Assert.NotEmpty(FilesWith(trace)));

        // The device erases in the last minute of the day, too: whoever closes the game then must not leave anything
        // here.
        Now = new DateTime(2026, 1, 8, 23, 58, 59, DateTimeKind.Utc);
        Assert.NotNull(await LoadProfile(world, mosId));
        Now = Now.AddSeconds(1);
        Assert.Null(await LoadProfile(world, mosId));
        Assert.Equal("Ada", (await LoadProfile(world, adasId))!.Text("UserName"));
        Assert.Equal(["Ada"], world.People.Known("").Select(one => one.Person.Name));
        Assert.DoesNotContain(friendOfMo, world.People.FriendsOf(mo.Id));
        Assert.All(traces, trace => Assert.Empty(FilesWith(trace)));
        Assert.True(File.Exists(PathOf("world.db.copy")));

        Task SaveNamed(string id, Person person) =>
            world.Tables.Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = id,
                    ["FB_Id"] = person.Id,
                    ["UserName"] = person.Name,
                }
            );
    }

    /// <summary>
    /// The disk is full when two players are to be erased. Zoe's row cannot be deleted, and so Mo's stays as well.
    /// There is no room for another copy of the file either.
    /// </summary>
    [Fact]
    public async Task Whoever_a_full_disk_has_kept_goes_as_soon_as_possible_and_from_the_copy_in_any_case()
    {
        var copy = PathOf("world.db.copy");
        using var world = OpenWorld();
        foreach (var player in new[] { "mo", "zoe" })
        {
            await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = player, ["UserName"] = "Leaving" });
            await AskForErasure(world, player);
        }

        File.Delete(copy);
        using (var copying = OpenWorld())
            await LoadProfile(copying, "mo");
        // No copy can be made where a folder of its name stands.
        Directory.CreateDirectory($"{copy}.{Environment.ProcessId}");
        world.Read("PL_UserProfile", file =>
            file.Execute(
                "CREATE TRIGGER full BEFORE DELETE ON PL_UserProfile WHEN old.k = 'zoe' BEGIN SELECT RAISE(ABORT, 'full'); END"
            )
        );

        Now = Now.AddDays(3);
        for (var i = 0; i < 2; i++)
            Assert.NotNull(await LoadProfile(world, "mo"));
        Assert.True(File.Exists(copy));

        world.Read("PL_UserProfile", file => file.Execute("DROP TRIGGER full"));
        Assert.Null(await LoadProfile(world, "mo"));
        Assert.Empty(FilesWith("Leaving"));
    }
}
