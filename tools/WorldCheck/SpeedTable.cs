using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.WorldCheck;

/// <summary>Measures the layer under the online features, on disk, and says where it is too slow.</summary>
internal static class SpeedTable
{
    private const string Slots = "PL_Tournamentslot",
        Levels = "PL_LevelData";

    internal static bool Print()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-speed-");
        try
        {
            var isGood = Starting(Path.Combine(folder.FullName, "start"));
            isGood &= Store(Path.Combine(folder.FullName, "world.db"));
            return isGood;
        }
        finally
        {
            folder.Delete(true);
        }
    }

    // ---- What the game feels ----

    private static bool Starting(string data)
    {
        Templates.RegisterComponents(typeof(Gallery).Assembly);
        using var stage = new Stage(new StageOptions { DataFolder = data });
        // The game reads its build values and settings in any case.
        BuildSettings.Initialize();
        Settings.SetInt("warm", 1);
        // As the program does while its window opens.
        RequestWarmUp.Begin().Wait();
        Online? door = null;
        var isGood = Row("added until the first picture", 10, () =>
        {
            door = Online.Current;
            door.WorldFile = Path.Combine(data, "world.db");
            Online.Send("first", services => services.Identity.Get());
        });

        isGood &= Row("a new world, on the worker", 500, () =>
            Ask(stage, services => services.Tables.Scan("PL_Tournaments"))
        );
        const int answers = 50;
        var told = 0;
        // Once without looking: the first time everything is new.
        foreach (var isMeasured in new[] { false, true })
        {
            for (var i = 0; i < answers; i++)
                Online.Send(
                    "row",
                    services =>
                        services.Tables.Load("PL_ConstantsData", new Row { ["ConstantName"] = "Life_Video_Count" }),
                    _ => told++
                );
            Thread.Sleep(200);
            var idle = Time(() => { });
            if (isMeasured)
                isGood &= Row($"the layer's work in a frame, {answers} answers", 2 + idle, () => stage.Step());
            else
                stage.Step();
        }

        return isGood && told == 2 * answers;
    }

    private static void Ask<T>(Stage stage, Func<Services, Task<T>> request)
    {
        var isAnswered = false;
        Online.Send("speed", request, _ => isAnswered = true);
        while (!isAnswered)
        {
            Thread.Sleep(1);
            stage.Step(0.001f);
        }
    }

    // ---- The store itself ----

    private static bool Store(string file)
    {
        using var world = new World(
            new WorldOptions
            {
                File = file,
                Content = ContentFolder.At("online"),
                Log = Console.Error.WriteLine,
            }
        );
        var tables = world.Tables;
        Wait(tables.Scan(Slots));
        const int rows = 10_000;
        var isGood = Row("10,000 rows written, 25 at a time", 700, () =>
        {
            for (var i = 0; i < rows; i += 25)
                Wait(tables.ReplaceRows(Levels, [.. Enumerable.Range(i, 25).Select(Level)]));
        });
        isGood &= Row("10,000 loads by key", 350, () =>
        {
            for (var i = 0; i < rows; i++)
                Wait(tables.Load(Levels, KeyOf(i)));
        });
        for (var i = 0; i < 200; i += 25)
            for (var slot = 0; slot < 50; slot++)
                Wait(tables.ReplaceRows(Slots, [.. Enumerable.Range(i, 25).Select(event_ => Slot(event_, slot))]));
        isGood &= Row("200 index queries of 50 rows", 100, () =>
        {
            for (var i = 0; i < 200; i++)
                if (
                    Wait(
                        tables.Query(
                            Slots,
                            "SlotTime-League-index",
                            new Row { ["SlotTime"] = $"slot {i}", ["League"] = "Gold" }
                        )
                    ).Rows.Count != 50
                )
                    throw new InvalidOperationException("rows are missing");
        });
        return isGood & Row("a filtered scan of 10,000 rows", 150, () =>
            {
                var found = 0;
                Platform.Row? from = null;
                do
                {
                    var page = Wait(
                        tables.Scan(
                            Levels,
                            from,
                            new Test("LevelScore", Comparison.AtLeast, 5000),
                            new Test("LevelStar", Comparison.Is, 2)
                        )
                    );
                    found += page.Rows.Count;
                    from = page.Next;
                } while (from is not null);
                if (found == 0)
                    throw new InvalidOperationException("nothing was found");
            });
    }

    private static Row KeyOf(int number) =>
        new() { ["Unique_Id"] = $"player {number % 250}", ["LevelNo"] = number / 250 + 1 };

    private static Row Level(int number) =>
        new(KeyOf(number))
        {
            ["LevelScore"] = number,
            ["LevelStar"] = number % 4,
            ["FB_Id"] = "11111111",
            ["StartTime"] = "2026-01-05 12:00:00",
            ["RemainingObjectives"] = "0",
            ["RocketPop"] = "0_0",
        };

    private static Row Slot(int number, int player) => new()
    {
        ["Unique_Id"] = $"player {player}",
        ["Tournament_Id"] = $"{number}",
        ["SlotTime"] = $"slot {number}",
        ["League"] = "Gold",
        ["UserName"] = "Somebody",
        ["Score"] = player,
        ["StartTime"] = "2020-01-01 00:00:00",
        ["EndTime"] = "2099-01-01 00:00:00",
    };

    private static T Wait<T>(Task<T> task) => task.GetAwaiter().GetResult();

    private static void Wait(Task task) => task.GetAwaiter().GetResult();

    // ---- The table ----

    private static double Time(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static bool Row(string what, double most, Action work)
    {
        var time = Time(work);
        Console.WriteLine($"{what,-50} {time,8:0.0} ms   at most {most,4:0} ms {(time > most ? "  too slow" : "")}");
        return time <= most;
    }
}
