using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Players who want to be forgotten: at the end of their day the world erases all that it knows of them, also in copies
/// of its file.
/// </summary>
public sealed class WorldErasureTests : WorldTest
{
    /// <summary>Ids of Mo, who wants to be forgotten, of his first device, and of Ada, who stays.</summary>
    private const string MosId = "home:the-player-who-leaves",
        MosFirstId = "home:their-first-device",
        AdasId = "home:the-one-who-stays";

    private const string MosName = "Mo Leaving",
        MosMessage = "a message of Mo";

    private string DailyCopy => PathOf("world.db.copy");

    [Fact]
    public async Task Who_asks_to_be_forgotten_is_gone_from_everywhere_when_the_day_is_over()
    {
        using var world = await OpenWorldWithAccount(MosFirstId);
        var mo = await LeaveTraces(world);
        var friendOfMo = world.People.FriendsOf(mo.Id)[0];
        await AskForErasure(world, MosId);
        await CopyFiles();
        string[] traces = [MosId, MosFirstId, mo.Id, MosName, MosMessage, Address];
        Assert.All(traces, trace => Assert.NotEmpty(FilesWith(trace)));

        // The device erases in the last minute of the day, too: whoever closes the game then must not leave anything
        // here.
        Now = new DateTime(2026, 1, 8, 23, 58, 59, DateTimeKind.Utc);
        Assert.NotNull(await LoadProfile(world, MosId));
        Now = Now.AddSeconds(1);
        Assert.Null(await LoadProfile(world, MosId));
        Assert.Equal("Ada", (await LoadProfile(world, AdasId))!.Text("UserName"));
        Assert.Equal(["Ada"], world.People.Known("").Select(one => one.Person.Name));
        Assert.DoesNotContain(friendOfMo, world.People.FriendsOf(mo.Id));
        Assert.All(traces, trace => Assert.Empty(FilesWith(trace)));
        Assert.True(File.Exists(DailyCopy));
    }

    /// <summary>
    /// The disk is full when two players are to be erased. Zoe's row cannot be deleted, and so Mo's stays as well.
    /// There is no room for another copy of the file either.
    /// </summary>
    [Fact]
    public async Task Whoever_a_full_disk_has_kept_goes_as_soon_as_possible_and_from_the_copy_in_any_case()
    {
        using var world = OpenWorld();
        foreach (var player in new[] { "mo", "zoe" })
        {
            await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = player, ["UserName"] = "Leaving" });
            await AskForErasure(world, player);
        }

        await RenewDailyCopy();
        // A new copy is written under this name first, which it can't be where a folder stands.
        Directory.CreateDirectory($"{DailyCopy}.{Environment.ProcessId}");
        // In the world's tables "k" is the key: here, the player's id.
        const string refuseToDeleteZoe =
            "CREATE TRIGGER full BEFORE DELETE ON PL_UserProfile WHEN old.k = 'zoe' BEGIN SELECT RAISE(ABORT, 'full'); END";
        world.Read("PL_UserProfile", file => file.Execute(refuseToDeleteZoe));

        // The world tries each time that somebody asks for something.
        Now = Now.AddDays(3);
        Assert.NotNull(await LoadProfile(world, "mo"));
        Assert.NotNull(await LoadProfile(world, "mo"));
        Assert.True(File.Exists(DailyCopy));

        // Rows can be deleted again. There is still no room for a new copy, and the old one goes all the same.
        world.Read("PL_UserProfile", file => file.Execute("DROP TRIGGER full"));
        Assert.Null(await LoadProfile(world, "mo"));
        Assert.Empty(FilesWith("Leaving"));
        Assert.False(File.Exists(DailyCopy));
    }

    /// <summary>
    /// Mo is known by people, messages, rows of two devices, levels and letters. Ada has logged in on his device, too.
    /// </summary>
    private static async Task<Person> LeaveTraces(World world)
    {
        var mo = world.People.Add(MosName, "face", MosId);
        var ada = world.People.Add("Ada", "face", MosId);
        world.Requests.Send(mo.Id, FriendRequests.SendLife, MosMessage, [ada.Id]);
        world.Requests.Send(ada.Id, FriendRequests.SendLife, "for Mo", [mo.Id]);
        await SaveNamed(MosId, mo);
        await SaveNamed(AdasId, ada);
        await world.Tables.Save("PL_UserProfile", new Row { ["Unique_Id"] = MosFirstId, ["GoesOnAs"] = MosId });
        var result = new Row
        {
            ["Unique_Id"] = MosId,
            ["LevelNo"] = 3,
            ["LevelScore"] = 500,
        };
        await world.Tables.Save("PL_LevelData", result);
        new PostOffice(world).SendConfirmation(Address);
        return mo;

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
    /// The world makes its daily copy. Beside it lies what is left since the file was broken once, or a copy was cut
    /// short.
    /// </summary>
    private async Task CopyFiles()
    {
        await RenewDailyCopy();
        foreach (var kept in new[] { "broken-20260101-120000", "damaged-20260101-120000", "copy.4711" })
            File.Copy(DailyCopy, PathOf($"world.db.{kept}"));
    }

    /// <summary>A world that is opened makes the copy.</summary>
    private async Task RenewDailyCopy()
    {
        File.Delete(DailyCopy);
        using var world = OpenWorld();
        await LoadProfile(world, AdasId);
    }
}
