using Microsoft.Data.Sqlite;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The world's file cannot be written: another program holds it, the disk is full, or nobody may write there. Players
/// read on, and can write as soon as that is over.
/// </summary>
public sealed class ShutWorldTests : WorldFaultTest
{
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
        using var holder = HoldFile();

        using var again = Open();
        var threeSeconds = WaitForFile(3);
        var save = RunApart(() => SaveCoins(again, 8));
        var twelveSeconds = WaitForFile(12);
        await Requests.AssertFails(Outcome.Unreachable, () => save);
        Assert.True(threeSeconds.IsCompleted);
        Assert.False(twelveSeconds.IsCompleted);

        // The other program lets go.
        LetGo(holder);
        await twelveSeconds;
        await SaveCoins(again, 9);
        Assert.Equal(9, await LoadCoins(again));
    }

    [Fact]
    public async Task A_game_that_is_closed_while_it_waits_for_the_file_waits_no_longer()
    {
        using (var world = Open())
            await SaveCoins(world, 7);
        using var holder = HoldFile();

        // A world that is asked for something looks at the clock first.
        using var isAsked = new ManualResetEventSlim();
        using var closed = new World(
            Options with
            {
                Clock = () =>
                {
                    isAsked.Set();
                    return DateTime.UtcNow;
                },
            }
        );
        var load = RunApart(() => closed.Tables.Load(Table, Me));
        isAsked.Wait();
        closed.Dispose();
        Assert.False(load.IsCompleted, "leaving waits");
        await Requests.AssertFails(Outcome.Unreachable, () => load);
        LetGo(holder);
    }

    [Fact]
    public async Task A_file_whose_tables_cannot_be_made_is_not_held_for_good()
    {
        using (var world = Open())
            await SaveCoins(world, 7);
        using var other = ConnectDirectly();
        // Something else has the name of an index, and the version says that the index is to be made.
        Run(other, "DROP INDEX requests_to; CREATE TABLE requests_to (id); PRAGMA user_version = 0");

        using var again = Open();
        await Assert.ThrowsAsync<RequestFailedException>(() => LoadCoins(again));
        Run(other, "BEGIN IMMEDIATE; DROP TABLE requests_to; COMMIT");
        Assert.Equal(7, await LoadCoins(again));
    }

    [Fact]
    public async Task What_cannot_be_written_is_read()
    {
        using (var world = Open())
            await SaveCoins(world, 7);
        // Permissions mean nothing to an administrator; this stops everybody.
        Directory.CreateDirectory(FilePath + "-wal");
        using var again = Open();
        await AssertReadsOnly(again, coins: 7);
    }

    [Fact]
    public async Task A_world_that_has_no_folder_can_be_read()
    {
        // A file stands where the world's folder belongs.
        File.WriteAllText(FilePath, "");
        using var world = Open(Path.Combine(FilePath, "world.db"));
        await AssertReadsOnly(world, coins: null);
    }

    [Fact]
    public async Task A_full_disk_refuses_writes_and_nothing_else()
    {
        using var world = Open();
        await SaveCoins(world, 7);
        LimitDisk(world, isFull: true);
        for (var i = 0; i < 3; i++)
        {
            await Requests.AssertFails(Outcome.Refused, () =>
                world.Tables.Save(Table, new Row(Me) { ["Gold"] = 8, ["UserName"] = new string('x', 100_000) })
            );
            Assert.Equal(7, await LoadCoins(world));
        }

        Assert.Contains("full", Assert.Single(Log));
        LimitDisk(world, isFull: false);
        await SaveCoins(world, 9);
    }

    [Fact]
    public async Task What_a_full_disk_has_kept_out_comes_as_soon_as_there_is_room()
    {
        string[] tables = ["PL_BlastLeagueRewards", "PL_StarLeagueRewards", "PL_Tournamentslot"];
        // A tournament runs at this time. Between two of them its table would have no players anyway.
        using var world = new World(
            Options with
            {
                Clock = () => new DateTime(2026, 1, 7, 12, 0, 0, DateTimeKind.Utc),
            }
        );
        await world.Tables.Save(Table, Me);
        LimitDisk(world, isFull: true);
        foreach (var table in tables)
            Assert.Empty((await world.Tables.Scan(table)).Rows);

        LimitDisk(world, isFull: false);
        foreach (var table in tables)
            Assert.NotEmpty((await world.Tables.Scan(table)).Rows);
    }

    /// <summary>Another program writes, and nobody else can write or read before it has ended.</summary>
    private SqliteConnection HoldFile()
    {
        var holder = ConnectDirectly();
        Run(holder, "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE; UPDATE meta SET value = value");
        return holder;
    }

    private static void LetGo(SqliteConnection holder)
    {
        Run(holder, "COMMIT");
        holder.Close();
    }

    /// <summary>A third program waits for the file, and gives up after so many seconds.</summary>
    private Task WaitForFile(int seconds) =>
        RunApart(() =>
        {
            using var connection = ConnectDirectly();
            Run(connection, $"PRAGMA busy_timeout = {seconds}000");
            try
            {
                Run(connection, "BEGIN IMMEDIATE; ROLLBACK");
            }
            catch (SqliteException)
            {
                // Still held.
            }

            return Task.CompletedTask;
        });

    /// <summary>Runs on a thread of its own: others may need those that all share first.</summary>
    private static Task RunApart(Func<Task> work) =>
        Task.Factory.StartNew(work, default, TaskCreationOptions.LongRunning, TaskScheduler.Default).Unwrap();

    /// <param name="coins">What the world knows of the player; null if it has no row.</param>
    private async Task AssertReadsOnly(World world, int? coins)
    {
        for (var time = 0; time < 3; time++)
        {
            Assert.Equal(coins, await LoadCoins(world));
            Assert.NotEmpty((await world.Tables.Scan("PL_ConstantsData")).Rows);
            await Requests.AssertFails(Outcome.Refused, () => world.Tables.Save(Table, Me));
        }

        // It says so once.
        Assert.Contains("cannot be written", Assert.Single(Log));
    }

    /// <summary>No table can grow any more, as on a full disk, or all can again.</summary>
    private static void LimitDisk(World world, bool isFull) =>
        world.Read(Table, file => file.ExecuteScalar($"PRAGMA max_page_count = {(isFull ? 1 : 1_000_000)}"));
}
