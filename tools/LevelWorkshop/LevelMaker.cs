using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Makes levels, and writes them and what their plays showed as soon as each is finished.</summary>
/// <param name="onlyTunes">
/// All boards stay as they are in their files; only moves, stars and the easier form are found anew.
/// </param>
/// <param name="leavesOutFinished">Levels that rest on as many plays already as they would get are left out.</param>
internal sealed class LevelMaker(
    WorkshopPlan plan,
    Roads roads,
    TrialPlays trials,
    bool onlyTunes,
    bool leavesOutFinished
)
{
    internal enum Outcome
    {
        Made,

        /// <summary>It rests on enough plays already, or there is no file with its board.</summary>
        LeftOut,

        /// <summary>No board was good enough.</summary>
        Failed,
    }

    private readonly Tuner tuner = new(trials);

    private readonly ResultTable results = new(WorkshopFiles.Results),
        eventResults = new(WorkshopFiles.EventResults);

    private ResultTable TableOf(PlannedLevel level) => level.Folder.Length > 0 ? eventResults : results;

    internal Task<Outcome> Make(int number) =>
        plan.Find(number) is { } level ? MakePlanned(level) : MakeEasierForm(number);

    private async Task<Outcome> MakePlanned(PlannedLevel level)
    {
        var keepsBoard = onlyTunes || level.HasBoardByHand;
        var file = WorkshopFiles.LevelOf(level);
        if (keepsBoard && !File.Exists(file))
            return LeaveOutMissing(level.Name);
        if (HasEnoughPlays(level.Name, TableOf(level)))
            return Outcome.LeftOut;

        var made = keepsBoard ? await TuneBoard(level, file) : await FindBoard(level);
        if (made is null)
            return Outcome.Failed;

        await File.WriteAllTextAsync(file, made.Document);
        if (keepsBoard)
            roads.Of(level).Note(level.Number, made.Document);
        else
            roads.NoteDealt(level, made.Document);
        // A run that only tunes has not played the draft, which waits on.
        if (!onlyTunes)
            File.Delete(WorkshopFiles.DraftOf(level));
        var isOfRoad = level.Folder.Length == 0;
        if (isOfRoad)
            await File.WriteAllTextAsync(EasierFormOf(level.Name), made.EasyDocument);
        Report(made, TableOf(level));
        return Outcome.Made;
    }

    private async Task<Tuned> TuneBoard(PlannedLevel level, string file)
    {
        // The workshop may have put fewer things on a board than the plan wants: the table knows which.
        var things = level.HasBoardByHand
            ? string.Join(' ', level.Things)
            : TableOf(level).Find(level.Name)?.Things ?? "";
        var board = new TunedBoard(level.Name, level.Number, await File.ReadAllTextAsync(file));
        return await tuner.Tune(level, board, Aim.Of(level, eventResults.WinsOfFirstForm(level)), things);
    }

    private async Task<Tuned?> FindBoard(PlannedLevel level)
    {
        var draftFile = WorkshopFiles.DraftOf(level);
        var draft = File.Exists(draftFile) ? await File.ReadAllTextAsync(draftFile) : null;
        var winsOfFirstForm = eventResults.WinsOfFirstForm(level);
        return await BoardSearch.MakeLevel(trials, roads.Of(level).Deal, level, draft, winsOfFirstForm);
    }

    /// <summary>
    /// Levels that are in no plan were made by hand. They stay as they are, and only get their easier form.
    /// </summary>
    private async Task<Outcome> MakeEasierForm(int number)
    {
        var name = NameOf(number);
        var file = WorkshopFiles.LevelOf(name);
        if (!File.Exists(file))
            return LeaveOutMissing(name);
        if (HasEnoughPlays(name, results))
            return Outcome.LeftOut;
        var made = await tuner.MakeEasier(number, await File.ReadAllTextAsync(file));
        await File.WriteAllTextAsync(EasierFormOf(name), made.EasyDocument);
        Report(made, results);
        return Outcome.Made;
    }

    private static Outcome LeaveOutMissing(string name)
    {
        Console.WriteLine($"{name,5}  is not there");
        return Outcome.LeftOut;
    }

    private bool HasEnoughPlays(string name, ResultTable table) =>
        leavesOutFinished && table.Find(name) is { } result && result.Plays >= trials.PlaysOfLevel;

    private static string NameOf(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string EasierFormOf(string name) => WorkshopFiles.LevelOf(name + "_SPL");

    /// <summary>Writes into the table what the plays of a level have shown, and prints it.</summary>
    private static void Report(Tuned made, ResultTable table)
    {
        table.Note(made);
        var wins = $"simple player {made.SimpleWins,3} %, good one {made.GoodWins,3} %";
        var misfit = made.Misfit is null ? "" : ": " + made.Misfit;
        Console.WriteLine($"{made.Level,5}  limit {made.Limit,3}, {wins}{misfit}");
    }

    /// <summary>Names a level that was changed by hand: its old plays no longer tell how hard it is.</summary>
    private static void ReportChangedLimit(ResultRow row)
    {
        var document = File.ReadAllText(WorkshopFiles.LevelOf(row.Level));
        var limit = new TunedBoard(row.Level, PlannedLevel.ToNumber(row.Level), document).Limit;
        if (limit != row.Limit)
            Console.WriteLine(
                $"{row.Level,5}  limit {limit,3}, but results.csv has {row.Limit}: note what tools/LevelCheck shows"
            );
    }

    /// <summary>Writes the lists of the game that follow from all levels.</summary>
    internal void WriteLists()
    {
        foreach (var row in results.Rows)
            ReportChangedLimit(row);
        results.WriteGrades(plan, WorkshopFiles.Data);
        eventResults.WriteEventGrades(plan.Events, WorkshopFiles.Data);
        Tips.Write(WorkshopFiles.Data);
    }
}
