using System.Globalization;
using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// Writes down how the game is played and where it fails, as lines of JSON in the player's own folder. Until the player
/// has said whether they agree, the lines wait in memory. If they refuse, nothing is kept until they change their mind.
/// </summary>
public sealed class EventLog(string? folder, Func<DateTime> clock, Action<string> log) : ITelemetry, IDisposable
{
    public const string FileName = "events.log",
        OlderName = "events.older.log";

    /// <summary>Lines that may wait in memory. Each one more pushes out the oldest.</summary>
    private const int MostWaiting = 500;

    /// <summary>Milliseconds to wait before writing, so that several lines in a row become one write.</summary>
    private const int WritePause = 200;

    /// <summary>Null for a player without a folder: nothing is written then.</summary>
    private readonly LogFile? file = folder is null ? null : new LogFile(folder, FileName, OlderName, log);

    private readonly Lock gate = new();
    private readonly Queue<string> waiting = new();
    private readonly FaultContext context = new();
    private Task writer = Task.CompletedTask;

    /// <summary>Null until the player has said whether anything may be kept.</summary>
    private bool? isAllowed;

    /// <summary>Bytes at which a new file begins: 5 MB.</summary>
    public long MaxBytes { get; init; } = 5 << 20;

    public bool? IsAllowed
    {
        get
        {
            lock (gate)
                return isAllowed;
        }
        set
        {
            lock (gate)
            {
                if (isAllowed == value)
                    return;
                isAllowed = value;
                if (value == true)
                    WriteSoon();
                else if (value == false)
                    Forget();
            }
        }
    }

    public void LogEvent(string name, params (string Name, object Value)[] values) => Add("event", name, values);

    private void Forget()
    {
        waiting.Clear();
        context.Clear();
    }

    public void AddBreadcrumb(string text)
    {
        if (IsAllowed != false)
            context.AddStep(text);
    }

    public void SetKey(string name, string value)
    {
        if (IsAllowed != false)
            context.Set(name, value);
    }

    public void LogFault(string text) => Add("fault", text, context.Values);

    public void Dispose()
    {
        writer.Wait(TimeSpan.FromSeconds(1));
        // Something may have come while the last lines were written.
        if (writer.IsCompleted)
            Write();
    }

    private void Add(string kind, string name, (string Name, object Value)[] values)
    {
        var line = new Dictionary<string, object>
        {
            ["time"] = clock().ToString("O", CultureInfo.InvariantCulture),
            ["kind"] = kind,
            ["name"] = name,
        };
        foreach (var (key, value) in values)
            line[key] = value;
        lock (gate)
        {
            if (isAllowed == false)
                return;
            waiting.Enqueue(JsonSerializer.Serialize(line));
            if (waiting.Count > MostWaiting)
                waiting.Dequeue();
            if (isAllowed == true)
                WriteSoon();
        }
    }

    /// <summary>
    /// Writes the waiting lines a moment later. To be called with the lock. A line that comes while others are being
    /// written waits for the next one, or for <see cref="Dispose"/>.
    /// </summary>
    private void WriteSoon()
    {
        if (file is null or { IsBroken: true } || waiting.Count == 0 || !writer.IsCompleted)
            return;
        writer = Task.Delay(WritePause).ContinueWith(_ => Write(), TaskScheduler.Default);
    }

    private void Write()
    {
        if (file is null or { IsBroken: true })
            return;
        string[] lines;
        lock (gate)
        {
            if (isAllowed != true)
                return;
            lines = [.. waiting];
            waiting.Clear();
        }

        if (lines.Length > 0)
            file.Append(lines, MaxBytes);
    }
}
