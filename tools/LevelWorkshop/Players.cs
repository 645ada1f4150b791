using System.Diagnostics;
using System.Text.Json;
using System.Threading.Channels;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Plays levels in processes of their own: the game has one stage in each.</summary>
public sealed class Players : IDisposable
{
    /// <summary>The only word after the tool's name when it is started to play.</summary>
    public const string WorkerWord = "--play";

    private readonly Channel<WaitingJob> jobs = Channel.CreateUnbounded<WaitingJob>();
    private readonly Task[] workers;

    /// <param name="count">How many play side by side.</param>
    public Players(int count) => workers = [.. Enumerable.Range(0, count).Select(_ => Task.Run(Work))];

    /// <summary>One play of a level.</summary>
    /// <param name="Level">Its file.</param>
    private sealed record Job(string Level, int Seed, PlayOptions Options);

    /// <param name="Result">Whoever has asked for the play waits for this.</param>
    private sealed record WaitingJob(Job Job, TaskCompletionSource<PlayResult> Result);

    /// <summary>The worker's side: reads a job from each line, and writes a line with its result.</summary>
    public static void Serve()
    {
        while (Console.ReadLine() is { } line)
        {
            var job = JsonSerializer.Deserialize<Job>(line)!;
            Console.WriteLine(JsonSerializer.Serialize(LevelPlay.Run(job.Level, job.Seed, job.Options)));
        }
    }

    /// <param name="level">Its file, which has to stay until all plays are over.</param>
    /// <param name="firstSeed">Of the first play; the next ones follow.</param>
    public async Task<List<PlayResult>> Play(string level, int firstSeed, int plays, PlayOptions options)
    {
        var results = Enumerable
            .Range(firstSeed, plays)
            .Select(seed => Enqueue(new Job(level, seed, options)))
            .ToList();
        return [.. await Task.WhenAll(results)];
    }

    private Task<PlayResult> Enqueue(Job job)
    {
        TaskCompletionSource<PlayResult> result = new(TaskCreationOptions.RunContinuationsAsynchronously);
        jobs.Writer.TryWrite(new WaitingJob(job, result));
        return result.Task;
    }

    /// <summary>Hands one job after the other to a process. If that dies, the next job gets a new one.</summary>
    private async Task Work()
    {
        Process? process = null;
        await foreach (var (job, result) in jobs.Reader.ReadAllAsync())
        {
            try
            {
                process ??= StartProcess();
                if (await TryPlay(process, job) is { } played)
                {
                    result.SetResult(played);
                    continue;
                }

                process.Dispose();
                process = null;
                result.SetResult(new PlayResult(job.Level, job.Seed) { Fault = "the process that played has ended" });
            }
            catch (Exception e)
            {
                // Nobody else would tell those who wait for this play.
                result.SetException(e);
            }
        }

        if (process is not null)
            await End(process);
    }

    /// <summary>A process ends by itself when it gets no more jobs.</summary>
    private static async Task End(Process process)
    {
        process.StandardInput.Close();
        await process.WaitForExitAsync();
        process.Dispose();
    }

    private static Process StartProcess()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [WorkerWord])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        var process = Process.Start(start)!;
        process.PriorityClass = ProcessPriorityClass.BelowNormal;
        return process;
    }

    /// <returns>null if the process has died.</returns>
    private static async Task<PlayResult?> TryPlay(Process process, Job job)
    {
        try
        {
            await process.StandardInput.WriteLineAsync(JsonSerializer.Serialize(job));
            // The game may print lines of its own.
            while (await process.StandardOutput.ReadLineAsync() is { } line)
                if (line.StartsWith('{'))
                    return JsonSerializer.Deserialize<PlayResult>(line);
        }
        catch (IOException)
        {
            // It has died between two jobs, and takes no more.
        }

        return null;
    }

    /// <summary>Waits until all jobs are done.</summary>
    public void Dispose()
    {
        jobs.Writer.Complete();
        Task.WaitAll(workers);
    }
}
