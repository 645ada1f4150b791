using System.Diagnostics;
using System.Text.Json;
using System.Threading.Channels;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Plays levels in processes of their own: the game has one stage in each.</summary>
public sealed class Players : IDisposable
{
    public const string WorkerWord = "--play";

    private readonly Channel<(Job Job, TaskCompletionSource<PlayResult> Result)> jobs = Channel.CreateUnbounded<(
        Job,
        TaskCompletionSource<PlayResult>
    )>();
    private readonly Task[] workers;

    public Players(int count) => workers = [.. Enumerable.Range(0, count).Select(_ => Task.Run(Work))];

    private sealed record Job(string Level, int Seed, PlayOptions Options);

    /// <summary>The worker's side: a job on each line, its result on the next one.</summary>
    public static void Serve()
    {
        while (Console.ReadLine() is { } line)
        {
            var job = JsonSerializer.Deserialize<Job>(line)!;
            Console.WriteLine(JsonSerializer.Serialize(LevelPlay.Run(job.Level, job.Seed, job.Options)));
        }
    }

    public async Task<List<PlayResult>> Play(string level, int firstSeed, int plays, PlayOptions options)
    {
        var results = Enumerable
            .Range(firstSeed, plays)
            .Select(seed =>
            {
                TaskCompletionSource<PlayResult> result = new(TaskCreationOptions.RunContinuationsAsynchronously);
                jobs.Writer.TryWrite((new Job(level, seed, options), result));
                return result.Task;
            })
            .ToList();
        return [.. await Task.WhenAll(results)];
    }

    private async Task Work()
    {
        using var process = Process.Start(
            new ProcessStartInfo(Environment.ProcessPath!, [WorkerWord])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            }
        )!;
        process.PriorityClass = ProcessPriorityClass.BelowNormal;
        await foreach (var (job, result) in jobs.Reader.ReadAllAsync())
        {
            await process.StandardInput.WriteLineAsync(JsonSerializer.Serialize(job));
            var line = await process.StandardOutput.ReadLineAsync();
            while (line is not null && !line.StartsWith('{'))
                line = await process.StandardOutput.ReadLineAsync();
            if (line is null)
                result.SetException(
                    new InvalidOperationException($"The process that played {job.Level} with seed {job.Seed} has ended")
                );
            else
                result.SetResult(JsonSerializer.Deserialize<PlayResult>(line)!);
        }

        process.StandardInput.Close();
        await process.WaitForExitAsync();
    }

    public void Dispose()
    {
        jobs.Writer.Complete();
        Task.WaitAll(workers);
    }
}
