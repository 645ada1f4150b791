/*
 * Times bulk writes, loads by key, index queries and a filtered scan against a world whose file
 * lies in a temporary folder. Check creates the folder and the world, then hands the tables to
 * CheckTables, which runs the steps in order: loads and the scan use the level rows written first,
 * and queries use the places written just before them. Each timed step goes through
 * TimeLimit.Check, which prints its time and reports whether it kept its limit. A failed request
 * or a wrong result throws instead of returning false.
 */
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Tools.WorldCheck;

/// <summary>Measures how quickly the world writes and finds rows, with its file on disk.</summary>
internal static class StoreSpeed
{
    private const string PlacesTable = "PL_Tournamentslot",
        LevelsTable = "PL_LevelData";

    private const int LevelRows = 10_000,
        RowsOfWrite = 25;

    private const int Tournaments = 200,
        PlayersOfTournament = 50;

    /// <returns>Whether all was quick enough.</returns>
    internal static bool Check()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-speed-").FullName;
        try
        {
            // Declared inside the try block, so the world is disposed before the finally block
            // deletes the folder that holds its file.
            using var world = new World(
                new WorldOptions
                {
                    File = Path.Combine(folder, "world.db"),
                    Content = ContentFolder.At("online"),
                    Log = Console.Error.WriteLine,
                }
            );
            return CheckTables(world.Tables);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static bool CheckTables(ITables tables)
    {
        // The first request makes the world, which is not measured here.
        Wait(tables.Scan(PlacesTable));
        var areWritesQuick = TimeLimit.Check(
            $"{LevelRows:N0} rows written, {RowsOfWrite} at a time",
            700,
            () => WriteLevels(tables)
        );
        var areLoadsQuick = TimeLimit.Check($"{LevelRows:N0} loads by key", 350, () => LoadLevels(tables));
        // Not timed: it only prepares the rows for the index queries.
        WritePlaces(tables);
        var areQueriesQuick = TimeLimit.Check(
            $"{Tournaments} index queries of {PlayersOfTournament} rows",
            100,
            () => QueryPlaces(tables)
        );
        var isScanQuick = TimeLimit.Check($"a filtered scan of {LevelRows:N0} rows", 150, () => ScanLevels(tables));
        // Results are combined only here, so one slow step does not keep the later ones from being
        // measured and printed.
        return areWritesQuick && areLoadsQuick && areQueriesQuick && isScanQuick;
    }

    // ---- Levels of players ----

    private static void WriteLevels(ITables tables)
    {
        foreach (var numbers in Enumerable.Range(0, LevelRows).Chunk(RowsOfWrite))
            Wait(tables.ReplaceRows(LevelsTable, [.. numbers.Select(MakeLevel)]));
    }

    private static void LoadLevels(ITables tables)
    {
        for (var number = 0; number < LevelRows; number++)
            Wait(tables.Load(LevelsTable, KeyOfLevel(number)));
    }

    private static void ScanLevels(ITables tables)
    {
        // Rows with a score from 5000 to 9999 and number % 4 == 2 match, 1,250 in all.
        var foundCount = 0;
        Row? start = null;
        do
        {
            var page = Wait(
                tables.Scan(
                    LevelsTable,
                    start,
                    new Test("LevelScore", Comparison.AtLeast, 5000),
                    new Test("LevelStar", Comparison.Is, 2)
                )
            );
            foundCount += page.Rows.Count;
            // Only a null Next ends the loop; a page without matches does not.
            start = page.Next;
        } while (start is not null);

        if (foundCount == 0)
            throw new InvalidOperationException("nothing was found");
    }

    /// <summary>
    /// Gives each number its own key, 250 players with levels 1 to 40: number 251 becomes "player
    /// 1", level 2.
    /// </summary>
    private static Row KeyOfLevel(int number) =>
        new() { ["Unique_Id"] = $"player {number % 250}", ["LevelNo"] = number / 250 + 1 };

    private static Row MakeLevel(int number) =>
        new(KeyOfLevel(number))
        {
            ["LevelScore"] = number,
            ["LevelStar"] = number % 4,
            ["FB_Id"] = "11111111",
            ["StartTime"] = "2026-01-05 12:00:00",
            ["RemainingObjectives"] = "0",
            ["RocketPop"] = "0_0",
        };

    // ---- Players' places in tournaments ----

    private static void WritePlaces(ITables tables)
    {
        // Each request holds one player's places in 25 tournaments, so the 50 rows of a tournament
        // are spread over 50 requests.
        foreach (var tournaments in Enumerable.Range(0, Tournaments).Chunk(RowsOfWrite))
            for (var player = 0; player < PlayersOfTournament; player++)
                Wait(tables.ReplaceRows(PlacesTable, [.. tournaments.Select(number => MakePlace(number, player))]));
    }

    private static void QueryPlaces(ITables tables)
    {
        for (var tournament = 0; tournament < Tournaments; tournament++)
        {
            var key = new Row { ["SlotTime"] = $"slot {tournament}", ["League"] = "Gold" };
            var places = Wait(tables.Query(PlacesTable, "SlotTime-League-index", key));
            // Only one page is read, so it must hold all 50 players of the slot.
            if (places.Rows.Count != PlayersOfTournament)
                throw new InvalidOperationException("rows are missing");
        }
    }

    private static Row MakePlace(int tournament, int player) =>
        new()
        {
            ["Unique_Id"] = $"player {player}",
            ["Tournament_Id"] = $"{tournament}",
            ["SlotTime"] = $"slot {tournament}",
            ["League"] = "Gold",
            ["UserName"] = "Somebody",
            ["Score"] = player,
            ["StartTime"] = "2020-01-01 00:00:00",
            ["EndTime"] = "2099-01-01 00:00:00",
        };

    // ---- Requests ----

    private static void Wait(Task request) => request.GetAwaiter().GetResult();

    /// <summary>
    /// Blocks until the request ends, because TimeLimit takes a plain Action: an async lambda there
    /// would return at its first unfinished await and be timed too short. GetResult rethrows the
    /// request's own exception, not an AggregateException.
    /// </summary>
    private static T Wait<T>(Task<T> request) => request.GetAwaiter().GetResult();
}
