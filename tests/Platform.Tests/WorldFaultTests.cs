/*
 * Puts the world's file through what can go wrong with it: killed writers, noise, damaged rows,
 * locks, a full disk and a place where nothing can be written. Most tests open a world on a file
 * in a temporary folder, do the harm from outside or through a SQLite setting, and then ask the
 * same world or a new one for the player's coins. The log that the world writes to is checked as
 * well, often for exactly one message. Two further tests are about the content lists and a clock
 * that jumps.
 */
using System.Diagnostics;
using System.Text;
using Microsoft.Data.Sqlite;
using Pelloria.Tools.WorldCheck;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>What may happen to the world's file while people play.</summary>
public sealed class WorldFaultTests : IDisposable
{
    private const string Table = "PL_UserProfile";

    /// <summary>The row that most tests write, with a number of coins by which its states are told apart.</summary>
    private static readonly Row Me = new() { ["Unique_Id"] = "me" };

    /// <summary>
    /// xUnit makes a new object of this class for each test case, so neither the folder nor the log
    /// is shared between cases.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-faults-").FullName;
    private readonly List<string> log = [];

    private string FilePath => Path.Combine(folder, "world.db");

    /// <summary>
    /// Runs after the test method has ended, when the worlds and connections declared there with
    /// "using" are already closed.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>
    /// Sets the coins on a new row made from Me, because Me itself is static and serves all tests
    /// of the class.
    /// </summary>
    private static async Task SaveCoins(World world, int coins) =>
        await world.Tables.Save(Table, new Row(Me) { ["Gold"] = coins });

    /// <summary>
    /// Gives null when the player has no row, which tells a new world from one that has kept the
    /// coins.
    /// </summary>
    private static async Task<int?> LoadCoins(World world) => (await world.Tables.Load(Table, Me))?.Number("Gold");

    /// <summary>No table can grow any more, as on a full disk, or all can again.</summary>
    private static void LimitDisk(World world, bool isFull) =>
        world.Read(Table, file => file.ExecuteScalar($"PRAGMA max_page_count = {(isFull ? 1 : 1_000_000)}"));

    [Fact]
    public async Task Programs_killed_while_they_write_leave_every_write_whole()
    {
        // Each writes the same score into two rows of its own, and counts in a row that both share.
        for (var round = 0; round < 2; round++)
        {
            // The second round starts with the file that the killed programs of the first have
            // left, so it also shows that writing can go on after a kill.
            using var one = Start("one");
            using var other = Start("other");
            // Without this wait a program could be killed before its first write, and the round
            // would prove nothing.
            await Writing(one);
            await Writing(other);
            // The pause of 20 to 149 milliseconds varies the point at which the kill hits. The
            // other program then goes on alone for a second such pause.
            await Task.Delay(Random.Shared.Next(20, 150));
            one.Kill();
            await Task.Delay(Random.Shared.Next(20, 150));
            other.Kill();
            // Kill only asks for the end. The file is looked at when both programs are really
            // gone.
            await one.WaitForExitAsync();
            await other.WaitForExitAsync();

            using var world = Open();
            foreach (var name in new[] { "one", "other" })
            {
                var rows = (await world.Tables.Query(Writer.Table, null, new Row { ["Unique_Id"] = name })).Rows;
                // A kill between the two rows of a pair would show here as two different scores,
                // if the pair were not written as a whole.
                Assert.Equal(rows[0].Number("LevelScore"), rows[1].Number("LevelScore"));
            }

            var shared = (await world.Tables.Load(Table, new Row { ["Unique_Id"] = Writer.Shared }))!;
            Assert.True(shared.Number("one") > 0 && shared.Number("other") > 0);
            // If "one" counted 12 and "other" 9, Gold must be 21. A lost or half-written count
            // would break the sum.
            Assert.Equal(shared.Number("Gold"), shared.Number("one") + shared.Number("other"));
        }

        Assert.Empty(log);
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
        // A copy made by the first opening may be older than the coins, and one of today would not
        // be renewed. With hasCopy the next opening therefore makes one that holds the 7 coins;
        // otherwise there is none.
        File.Delete(FilePath + ".copy");
        // A world that is opened makes the copy.
        if (hasCopy)
            using (var world = Open())
                await LoadCoins(world);

        var bytes = Break(File.ReadAllBytes(FilePath), fault);
        // The world is closed here, so the harm is found on opening. The same bytes serve below to
        // compare the file set aside.
        File.WriteAllBytes(FilePath, bytes);

        using var again = Open();
        Assert.Equal(hasCopy ? 7 : null, await LoadCoins(again));
        await SaveCoins(again, 8);
        var asides = Directory.GetFiles(folder, "world.db.broken-*");
        // SQLite's side files may have been moved along with the broken one. Single then demands
        // exactly one main file.
        var aside = asides.Single(path => !path.EndsWith("-wal") && !path.EndsWith("-shm"));
        // The broken file must be kept byte for byte, so that something may still be rescued from
        // it.
        Assert.Equal(bytes, File.ReadAllBytes(aside));
        Assert.Contains("was broken", Assert.Single(log));
    }

    private static byte[] Break(byte[] bytes, string fault)
    {
        // Noise is written into the given array itself, while cutting short returns a new, smaller
        // one: 90,000 bytes become 30,000.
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
                // Of 80,000 bytes, those from 10,000 up to 59,999 are noise now. The first eighth
                // and the last quarter stay.
                return bytes;
        }
    }

    [Fact]
    public async Task A_file_that_breaks_while_it_is_open_is_mended_too()
    {
        using var world = Open();
        await SaveCoins(world, 7);
        // What the world remembers would hide the fault.
        world.Read(Table, file => file.ExecuteScalar("PRAGMA cache_size = 1"));
        // Recent writes may still be in the -wal file, from which SQLite would read good pages, so
        // both files are spoilt.
        foreach (var path in new[] { FilePath, FilePath + "-wal" })
        {
            // The world still has the file open, so sharing must be allowed for reading, writing
            // and deleting.
            using var file = new FileStream(
                path,
                FileMode.Open,
                FileAccess.Write,
                FileShare.ReadWrite | FileShare.Delete
            );
            // The noise is as long as the file, so the length stays and only the content is wrong.
            var noise = new byte[file.Length];
            Random.Shared.NextBytes(noise);
            file.Write(noise);
        }

        // It may lose some rows until it notices.
        for (var i = 0; i < 30; i++)
            await world.Tables.Save(Table, new Row { ["Unique_Id"] = $"{i}", ["Gold"] = i });
        // Only the last of the 30 rows is asked for: by then the world must have mended its file,
        // whatever became of earlier rows.
        Assert.Equal(29, (await world.Tables.Load(Table, new Row { ["Unique_Id"] = "29" }))!.Number("Gold"));
    }

    [Theory]
    [InlineData("read-only")]
    [InlineData("no folder")]
    public async Task What_cannot_be_written_is_read(string fault)
    {
        var isReadOnly = fault == "read-only";
        if (isReadOnly)
        {
            using (var world = Open())
                await SaveCoins(world, 7);
            // Permissions mean nothing to an administrator; this stops everybody.
            Directory.CreateDirectory(FilePath + "-wal");
        }
        else
        {
            // A file stands where the world's folder belongs.
            File.WriteAllText(FilePath, "");
        }

        // In the second case the path leads through a plain file, so neither the folder nor the
        // world's file can be made.
        using var again = Open(isReadOnly ? FilePath : Path.Combine(FilePath, "world.db"));
        // Repeating shows that a refused write does not spoil the reads after it, and that the log
        // still gets a single message.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(isReadOnly ? 7 : null, await LoadCoins(again));
            Assert.NotEmpty((await again.Tables.Scan("PL_ConstantsData")).Rows);
            // The write must fail openly: a player whose progress is not kept has to learn of it.
            await Requests.Fail(Outcome.Refused, () => again.Tables.Save(Table, Me));
        }

        Assert.Contains("cannot be written", Assert.Single(log));
    }

    [Fact]
    public async Task A_damaged_row_is_kept_aside_and_can_be_written_anew()
    {
        using (var world = Open())
        {
            // The FB_Id brings this row into the index that is looked for at the end.
            await world.Tables.Save(Table, new Row(Me) { ["Gold"] = 7, ["FB_Id"] = "5" });
            await world.Tables.Save(Table, new Row { ["Unique_Id"] = "other", ["Gold"] = 3 });
        }

        // One letter of the first row changes, as on a bad disk.
        foreach (var path in Directory.GetFiles(folder, "world.db*").Where(path => !path.EndsWith(".copy")))
        {
            // Latin1 turns each byte into one character and back, so the binary parts of the file
            // survive being handled as text.
            var text = File.ReadAllText(path, Encoding.Latin1);
            // A semicolon for the colon makes the row's JSON unreadable but keeps its length, so
            // nothing else in the file moves.
            File.WriteAllText(path, text.Replace("\"Gold\":7", "\"Gold\";7"), Encoding.Latin1);
        }

        using var again = Open();
        // The damaged row counts as missing instead of failing the request, and the row beside it
        // is still found.
        Assert.Null(await again.Tables.Load(Table, Me));
        Assert.Equal(3, (await again.Tables.Load(Table, new Row { ["Unique_Id"] = "other" }))!.Number("Gold"));
        Assert.Contains("1 damaged rows of PL_UserProfile", Assert.Single(log));
        var aside = Directory.GetFiles(folder, "world.db.damaged-*").Single();
        // What was damaged is kept as it was, with the wrong semicolon.
        Assert.Contains("\"Gold\";7", File.ReadAllText(aside, Encoding.Latin1));

        // The table can be written as before, and has its index again.
        await again.Tables.Save(Table, new Row(Me) { ["Gold"] = 8, ["FB_Id"] = "5" });
        const string findIndex =
            "SELECT name FROM sqlite_master WHERE type = 'index' AND name LIKE 'PL_UserProfile FB%'";
        // The index is looked up through the world's own connection, in SQLite's list of what the
        // file contains.
        Assert.Equal("PL_UserProfile FB_Id-index", again.Read(Table, file => file.ExecuteScalar(findIndex)));
    }

    /// <summary>
    /// Another program writes, or copies the file, and takes its time. The world gives up between 3 and 12 seconds
    /// later. A busy machine takes its time as well: so two others wait for the same file, and all that counts is who
    /// gives up first.
    /// </summary>
    [Fact]
    public async Task A_file_that_another_program_holds_is_no_connection_until_it_lets_go()
    {
        using (var world = Open())
            await SaveCoins(world, 7);
        using var holder = Connect();
        // With a write-ahead log, BEGIN EXCLUSIVE alone would still let others read; the exclusive
        // locking mode keeps them out too. The update changes no value but is a real write.
        Run(holder, "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE; UPDATE meta SET value = value");

        using var again = Open();
        // The order matters: the short wait begins before the save and the long one after it. If
        // the save fails when only the short one is over, its own patience lies between the two.
        var threeSeconds = WaitFor(3);
        var save = Apart(() => SaveCoins(again, 8));
        var twelveSeconds = WaitFor(12);

        // A game that is closed while it waits does not wait any longer.
        using var isAsked = new ManualResetEventSlim();
        // A second world on the same file, whose clock reports that a request has arrived.
        using var closed = new World(again.Options with { Clock = () => Now(isAsked) });
        var load = Apart(() => closed.Tables.Load(Table, Me));
        // Closing any earlier could come before the request, and then nothing would be waiting.
        isAsked.Wait();
        closed.Dispose();
        // Dispose has returned while the request is still under way, so it did not wait for the
        // file.
        Assert.False(load.IsCompleted, "leaving waits");

        await Requests.Fail(Outcome.Unreachable, () => save);
        Assert.True(threeSeconds.IsCompleted);
        Assert.False(twelveSeconds.IsCompleted);
        await Requests.Fail(Outcome.Unreachable, () => load);

        // The other program lets go.
        Run(holder, "COMMIT");
        // In exclusive locking mode the lock outlasts the COMMIT and goes only with the
        // connection.
        holder.Close();
        // The long wait takes the write lock for a moment when it gets the file, so it has to be
        // over before the next save.
        await twelveSeconds;
        await SaveCoins(again, 9);
        Assert.Equal(9, await LoadCoins(again));

        // Not one of the threads that others may need first.
        static Task Apart(Func<Task> work) =>
            Task.Factory.StartNew(work, default, TaskCreationOptions.LongRunning, TaskScheduler.Default).Unwrap();

        static DateTime Now(ManualResetEventSlim isAsked)
        {
            isAsked.Set();
            return DateTime.UtcNow;
        }

        static void Run(SqliteConnection connection, string sql)
        {
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }

        SqliteConnection Connect()
        {
            // Without pooling, Close really closes the file and gives up its locks, instead of
            // keeping the connection for later use.
            var connection = new SqliteConnection($"Data Source={FilePath};Pooling=False;Default Timeout=1");
            connection.Open();
            return connection;
        }

        Task WaitFor(int seconds) =>
            Apart(() =>
            {
                using var connection = Connect();
                // SQLite counts in milliseconds: 3 becomes 3000.
                Run(connection, $"PRAGMA busy_timeout = {seconds}000");
                try
                {
                    // BEGIN IMMEDIATE asks for the write lock at once, without writing anything,
                    // and ROLLBACK gives it back.
                    Run(connection, "BEGIN IMMEDIATE; ROLLBACK");
                }
                catch (SqliteException)
                {
                    // Still held.
                }

                // The task ends well whether it got the file or gave up; the test only looks at
                // when it ends.
                return Task.CompletedTask;
            });
    }

    [Fact]
    public async Task A_file_whose_tables_cannot_be_made_is_not_held_for_good()
    {
        using (var world = Open())
            await SaveCoins(world, 7);
        using var other = new SqliteConnection($"Data Source={FilePath};Pooling=False;Default Timeout=1");
        other.Open();
        // Something else has the name of an index, and the version says that the index is to be made.
        Run("DROP INDEX requests_to; CREATE TABLE requests_to (id); PRAGMA user_version = 0");

        using var again = Open();
        // The world cannot make its index while a table has that name, so the request fails.
        await Assert.ThrowsAsync<NotDoneException>(() => LoadCoins(again));
        // This needs the write lock and waits only about a second for it. It would fail if the
        // world still held the file after its vain attempt.
        Run("BEGIN IMMEDIATE; DROP TABLE requests_to; COMMIT");
        // The same world tries again with the next request and finds the coins untouched.
        Assert.Equal(7, await LoadCoins(again));

        void Run(string sql)
        {
            using var command = other.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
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
        // The five minutes make a renewal visible even for 0 days: a new copy would be dated at
        // least five minutes later than this.
        var date = DateTime.UtcNow.AddDays(days).AddMinutes(-5);
        File.SetLastWriteTimeUtc(copy, date);
        using (var world = Open())
            await LoadCoins(world);

        var change = File.GetLastWriteTimeUtc(copy) - date;
        // For 400 days the change is negative, so its size is compared. Four minutes lie safely
        // below the five, while a copy left alone shows no change.
        Assert.Equal(isRenewed, change.Duration() > TimeSpan.FromMinutes(4));
    }

    [Fact]
    public async Task A_full_disk_refuses_writes_and_nothing_else()
    {
        using var world = Open();
        await SaveCoins(world, 7);
        // SQLite does not go below the present size of the file, so a limit of one page means that
        // no page can be added.
        LimitDisk(world, isFull: true);
        for (var i = 0; i < 3; i++)
        {
            // The long name needs new pages. A short row might still fit into free space and be
            // saved.
            await Requests.Fail(Outcome.Refused, () =>
                world.Tables.Save(Table, new Row(Me) { ["Gold"] = 8, ["UserName"] = new string('x', 100_000) })
            );
            Assert.Equal(7, await LoadCoins(world));
        }

        // Three refused writes, but only one message.
        Assert.Contains("full", Assert.Single(log));
        LimitDisk(world, isFull: false);
        await SaveCoins(world, 9);
    }

    [Fact]
    public async Task What_a_full_disk_has_kept_out_comes_as_soon_as_there_is_room()
    {
        string[] tables = ["PL_BlastLeagueRewards", "PL_StarLeagueRewards", "PL_Tournamentslot"];
        // Nobody has a place between two tournaments.
        using var world = new World(
            Options with
            {
                Clock = () => new DateTime(2026, 1, 7, 12, 0, 0, DateTimeKind.Utc),
            }
        );
        await world.Tables.Save(Table, Me);
        // The clock stands still in this test, so room on the disk is all that differs between the
        // two rounds of scans.
        LimitDisk(world, isFull: true);
        // Rows that cannot be stored are simply missing: the scan itself must not fail.
        foreach (var table in tables)
            Assert.Empty((await world.Tables.Scan(table)).Rows);

        LimitDisk(world, isFull: false);
        foreach (var table in tables)
            Assert.NotEmpty((await world.Tables.Scan(table)).Rows);
    }

    [Fact]
    public async Task A_clock_set_forward_and_back_leaves_one_event_of_a_kind_and_takes_no_level()
    {
        var now = new DateTime(2026, 1, 7, 12, 0, 0, DateTimeKind.Utc);
        using var world = new World(
            new WorldOptions
            {
                Content = Path.Combine(Sources.Root, "content", "online"),
                Clock = () => now,
                Log = log.Add,
            }
        );
        var levelsBefore = 0;
        foreach (var days in new[] { 0, 400, -400, -30, 33, 0 })
        {
            // Each number counts from the time before, not from the start: 400 and -400 lead back
            // to 7 January 2026.
            now = now.AddDays(days);
            var time = WorldTime.Write(now);
            var hasBegun = new Test("StartDate", Comparison.AtMost, time);
            var hasNotEnded = new Test("EndDate", Comparison.Above, time);
            foreach (var table in EventTable.All.Values)
            {
                var running = (await world.Tables.Scan(table.Name, null, hasBegun, hasNotEnded)).Rows;
                Assert.True(running.Count <= 1, $"{table.Name} at {time}");
            }

            // Going back must not leave the table with ended tournaments only; a running or a
            // coming one will do.
            Assert.NotEmpty((await world.Tables.Scan("PL_Tournaments", null, hasNotEnded)).Rows);

            // All that the other players have won.
            var levels = (await world.Tables.Scan(Table)).Rows.Sum(row => row.Number("LastUnlockedLevel"));
            Assert.True(levels >= levelsBefore);
            // Each step is compared with the one before, so the levels won by the furthest day
            // must outlast the way back.
            levelsBefore = levels;
        }

        Assert.Empty(log);
    }

    [Fact]
    public async Task Mistakes_in_the_worlds_lists_are_named_and_the_rest_counts()
    {
        var content = Directory.CreateDirectory(Path.Combine(folder, "content")).FullName;
        Directory.CreateDirectory(Path.Combine(content, "tables"));
        File.WriteAllText(
            Path.Combine(content, "tables", "PL_ConstantsData.json"),
            """[{ "ConstantName": "Good", "ConstantValue": 1 }, { "ConstantValue": 2 }, { "ConstantName": "Bad", "ConstantValue": [] }, 5]"""
        );
        File.WriteAllText(Path.Combine(content, "remote.json"), """{ "good": 2.5, "bad": [] }""");
        // This second list is cut off in the middle, so it yields one message and no value; "good"
        // comes from the first.
        File.WriteAllText(Path.Combine(folder, "remote.json"), """{ "good": 3, """);

        using var world = new World(new WorldOptions { Content = content, Log = log.Add });
        Assert.Equal("Good", Assert.Single((await world.Tables.Scan("PL_ConstantsData")).Rows).Text("ConstantName"));
        Assert.Equal("2.5", RemoteValues.Read(content, folder, DateTime.UtcNow, log.Add)["good"]);
        string[] named =
        [
            "PL_ConstantsData.json, entry 2",
            "PL_ConstantsData.json, entry 3",
            "PL_ConstantsData.json, entry 4",
            "content/remote.json: \"bad\"",
            "remote.json: ",
        ];
        // Five messages for five mistakes: the good entries must not be named, and a mistake must
        // not be named twice.
        Assert.Equal(named.Length, log.Count);
        Assert.All(named.Zip(log), pair => Assert.Contains(pair.First, pair.Second));
    }

    private WorldOptions Options =>
        new()
        {
            File = FilePath,
            Content = Path.Combine(Sources.Root, "content", "online"),
            Log = log.Add,
        };

    /// <summary>
    /// Each call makes a separate world, also on the same file, and the caller has to dispose of
    /// it.
    /// </summary>
    private World Open(string? path = null) => new(Options with { File = path ?? FilePath });

    /// <summary>Starts another program, which writes into the world until it is killed.</summary>
    private Process Start(string name) =>
        Process.Start(
            new ProcessStartInfo("dotnet", ["exec", typeof(Writer).Assembly.Location, "--write", FilePath, name])
            {
                RedirectStandardOutput = true,
            }
        )!;

    /// <summary>
    /// Waits for the line by which the program says that it has begun. If it ends without one, null
    /// is read and the test fails here.
    /// </summary>
    private static async Task Writing(Process process) =>
        Assert.Equal("writing", await process.StandardOutput.ReadLineAsync());
}
