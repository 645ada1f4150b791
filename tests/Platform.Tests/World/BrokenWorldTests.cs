using System.Diagnostics;
using System.Text;
using Pelloria.Tools.WorldCheck;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The world's file is damaged, or programs are killed while they write to it. What can be saved is saved, and the rest
/// is kept aside.
/// </summary>
public sealed class BrokenWorldTests : WorldFaultTest
{
    [Fact]
    public async Task Programs_killed_while_they_write_leave_every_write_whole()
    {
        // Each writes the same score into two rows of its own, and counts in a row that both share.
        for (var round = 0; round < 2; round++)
        {
            using var one = StartWriter("one");
            using var other = StartWriter("other");
            await WaitUntilWriting(one);
            await WaitUntilWriting(other);
            await Task.Delay(Random.Shared.Next(20, 150));
            one.Kill();
            await Task.Delay(Random.Shared.Next(20, 150));
            other.Kill();
            await one.WaitForExitAsync();
            await other.WaitForExitAsync();

            using var world = Open();
            foreach (var name in new[] { "one", "other" })
            {
                var rows = (await world.Tables.Query(Writer.Table, null, new Row { ["Unique_Id"] = name })).Rows;
                Assert.Equal(rows[0].Number("LevelScore"), rows[1].Number("LevelScore"));
            }

            var shared = (await world.Tables.Load(Table, new Row { ["Unique_Id"] = Writer.Shared }))!;
            Assert.True(shared.Number("one") > 0 && shared.Number("other") > 0);
            Assert.Equal(shared.Number("Gold"), shared.Number("one") + shared.Number("other"));
        }

        Assert.Empty(Log);
    }

    /// <param name="hasCopy">There is a copy of the day before; otherwise a new world begins.</param>
    [Theory]
    [InlineData("cut short", true)]
    [InlineData("cut short", false)]
    [InlineData("noise", true)]
    [InlineData("noise", false)]
    [InlineData("noise inside", true)]
    public async Task A_broken_file_is_set_aside_for_yesterdays_copy_or_a_new_world(string fault, bool hasCopy)
    {
        using (var world = Open())
            await SaveCoins(world, 7);
        File.Delete(FilePath + ".copy");
        // A world that is opened makes the copy.
        if (hasCopy)
            using (var world = Open())
                await LoadCoins(world);

        var bytes = Break(File.ReadAllBytes(FilePath), fault);
        File.WriteAllBytes(FilePath, bytes);

        using var again = Open();
        Assert.Equal(hasCopy ? 7 : null, await LoadCoins(again));
        await SaveCoins(again, 8);
        var asides = Directory.GetFiles(Folder, "world.db.broken-*");
        var aside = asides.Single(path => !path.EndsWith("-wal") && !path.EndsWith("-shm"));
        Assert.Equal(bytes, File.ReadAllBytes(aside));
        Assert.Contains("was broken", Assert.Single(Log));
    }

    [Fact]
    public async Task A_file_that_breaks_while_it_is_open_is_mended_too()
    {
        using var world = Open();
        await SaveCoins(world, 7);
        // What the world remembers would hide the fault.
        world.Read(Table, file => file.ExecuteScalar("PRAGMA cache_size = 1"));
        foreach (var path in new[] { FilePath, FilePath + "-wal" })
        {
            using var file = new FileStream(
                path,
                FileMode.Open,
                FileAccess.Write,
                FileShare.ReadWrite | FileShare.Delete
            );
            var noise = new byte[file.Length];
            Random.Shared.NextBytes(noise);
            file.Write(noise);
        }

        // It may lose some of these rows until it notices. The last one must stay.
        for (var i = 0; i < 30; i++)
            await world.Tables.Save(Table, new Row { ["Unique_Id"] = $"{i}", ["Gold"] = i });
        Assert.Equal(29, (await world.Tables.Load(Table, new Row { ["Unique_Id"] = "29" }))!.Number("Gold"));
    }

    [Fact]
    public async Task A_damaged_row_is_kept_aside_and_can_be_written_anew()
    {
        using (var world = Open())
        {
            await world.Tables.Save(Table, new Row(Me) { ["Gold"] = 7, ["FB_Id"] = "5" });
            await world.Tables.Save(Table, new Row { ["Unique_Id"] = "other", ["Gold"] = 3 });
        }

        // One letter of the first row changes, as on a bad disk.
        foreach (var path in Directory.GetFiles(Folder, "world.db*").Where(path => !path.EndsWith(".copy")))
        {
            var text = File.ReadAllText(path, Encoding.Latin1);
            File.WriteAllText(path, text.Replace("\"Gold\":7", "\"Gold\";7"), Encoding.Latin1);
        }

        using var again = Open();
        Assert.Null(await again.Tables.Load(Table, Me));
        Assert.Equal(3, (await again.Tables.Load(Table, new Row { ["Unique_Id"] = "other" }))!.Number("Gold"));
        Assert.Contains("1 damaged rows of PL_UserProfile", Assert.Single(Log));
        var aside = Directory.GetFiles(Folder, "world.db.damaged-*").Single();
        Assert.Contains("\"Gold\";7", File.ReadAllText(aside, Encoding.Latin1));

        // The table can be written as before, and has its index again.
        await again.Tables.Save(Table, new Row(Me) { ["Gold"] = 8, ["FB_Id"] = "5" });
        const string findIndex =
            "SELECT name FROM sqlite_master WHERE type = 'index' AND name LIKE 'PL_UserProfile FB%'";
        Assert.Equal("PL_UserProfile FB_Id-index", again.Read(Table, file => file.ExecuteScalar(findIndex)));
    }

    /// <param name="days">From now to the date of the copy. The clock may have stood wrong.</param>
    [Theory]
    [InlineData(-2, true)]
    [InlineData(0, false)]
    [InlineData(400, true)]
    public async Task The_copy_of_the_day_is_made_anew_when_its_date_is_not_of_today(int days, bool isRenewed)
    {
        var copy = FilePath + ".copy";
        using (var world = Open())
            await LoadCoins(world);
        var date = DateTime.UtcNow.AddDays(days).AddMinutes(-5);
        File.SetLastWriteTimeUtc(copy, date);
        using (var world = Open())
            await LoadCoins(world);

        var change = File.GetLastWriteTimeUtc(copy) - date;
        Assert.Equal(isRenewed, change.Duration() > TimeSpan.FromMinutes(4));
    }

    private static byte[] Break(byte[] bytes, string fault)
    {
        switch (fault)
        {
            case "cut short":
                return bytes[..(bytes.Length / 3)];
            case "noise":
                Random.Shared.NextBytes(bytes);
                return bytes;
            default:
                // The beginning, by which the file is known, stays.
                Random.Shared.NextBytes(bytes.AsSpan(bytes.Length / 8, bytes.Length / 2));
                return bytes;
        }
    }

    /// <summary>Starts another program, which writes into the world until it is killed.</summary>
    private Process StartWriter(string name) =>
        Process.Start(
            new ProcessStartInfo("dotnet", ["exec", typeof(Writer).Assembly.Location, "--write", FilePath, name])
            {
                RedirectStandardOutput = true,
            }
        )!;

    private static async Task WaitUntilWriting(Process process) =>
        Assert.Equal("writing", await process.StandardOutput.ReadLineAsync());
}
