using System.Text;

namespace Pelloria.Engine;

/// <summary>
/// The player's files in the data folder, settings included. What changes within a frame goes to disk together or not
/// at all: coins and the mark that they were given, a win and the life that it gives back. Texts are made and written
/// on another thread, so that saving is never felt. Without a data folder the files live in memory.
/// </summary>
public sealed class PlayerFiles : StageService
{
    private readonly Lock gate = new();

    /// <summary>All files of a stage without a data folder, as what writes them.</summary>
    private readonly Dictionary<string, Action<Stream>> memory = [];

    /// <summary>Changed in this frame; see <see cref="Save"/>.</summary>
    private Dictionary<string, Func<Action<Stream>>> changed = [];

    /// <summary>Whole frames that wait for the disk, and those that are being written.</summary>
    private Dictionary<string, Action<Stream>> queued = [],
        beingWritten = [];

    /// <summary>See <see cref="Drop"/>: of this frame, and what waits for the disk.</summary>
    private HashSet<string> dropped = [],
        queuedDrops = [];

    private Task writer = Task.CompletedTask;
    private bool isWriting;

    /// <summary>Those who wait for the end of this frame and the disk.</summary>
    private List<TaskCompletionSource<bool>> waiting = [];

    /// <summary>
    /// The last try to write failed: what has changed since is kept in memory only. Every change, and
    /// <see cref="WhenSaved"/>, tries again.
    /// </summary>
    public bool HasFailed => hasFailed;

    private volatile bool hasFailed;

    public static PlayerFiles Current => Stage.Current.Service<PlayerFiles>();

    public bool Exists(string path)
    {
        FlushIfPending(file => file == path);
        return Stage.DataFolder is null ? memory.ContainsKey(path) : Locate(path) is { } file && SafeFile.Exists(file);
    }

    public bool FolderExists(string path)
    {
        FlushIfPending(file => file.StartsWith(path + "/", StringComparison.Ordinal));
        return Stage.DataFolder is null
            ? memory.Keys.Any(file => file.StartsWith(path + "/", StringComparison.Ordinal))
            : Locate(path) is { } folder && Directory.Exists(folder);
    }

    /// <summary>
    /// Reads a text through a parser that throws on damaged data; none if there is nothing to read. A damaged file is
    /// kept under another name, and the version before it is read.
    /// </summary>
    public T? Read<T>(string path, Func<string, T> parse)
        where T : class
    {
        FlushIfPending(file => file == path);
        if (Stage.DataFolder is not null)
            return Locate(path) is { } file ? SafeFile.ReadText(file, parse) : null;
        if (!memory.TryGetValue(path, out var write))
            return null;
        try
        {
            using var text = new MemoryStream();
            write(text);
            return parse(Encoding.UTF8.GetString(text.ToArray()));
        }
        catch (Exception e)
        {
            Log.Error($"{path} cannot be used ({e.Message})");
            return null;
        }
    }

    /// <summary>
    /// What is asked for may still be on its way to the disk. Nobody waits for the rest: that would be felt.
    /// </summary>
    private void FlushIfPending(Predicate<string> isAsked)
    {
        lock (gate)
            if (!changed.Keys.Concat(queued.Keys).Concat(beingWritten.Keys).Any(isAsked.Invoke))
                return;
        Flush();
    }

    /// <summary>Writes a file with what it holds at the end of this frame.</summary>
    /// <param name="path">In the data folder.</param>
    /// <param name="take">Called at the end of the frame. It should only take hold of what is to be saved; what it
    /// gives back writes it, on another thread.</param>
    public void Save(string path, Func<Action<Stream>> take)
    {
        lock (gate)
            changed[path] = take;
    }

    /// <summary>
    /// Deletes a file or folder with the frame, once all that has changed in it is on disk: a game that ends before
    /// that still has both, and one that ends after it has neither.
    /// </summary>
    public void Drop(string path)
    {
        lock (gate)
            dropped.Add(path);
    }

    /// <summary>Drops a backup that is another player's: it must not come back if the file is ever damaged.</summary>
    public void DropBackup(string path) => Drop(SafeFile.BackupOf(path));

    public void DeleteFolder(string path)
    {
        Flush();
        foreach (var file in memory.Keys.Where(f => f.StartsWith(path + "/", StringComparison.Ordinal)).ToArray())
            memory.Remove(file);
        if (Stage.DataFolder is null || Locate(path) is not { } folder || !Directory.Exists(folder))
            return;
        try
        {
            SafeFile.RetryWhileLocked(() => Directory.Delete(folder, true));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} cannot be deleted: {e.Message}");
        }
    }

    /// <summary>
    /// For what may only leave this machine once it is remembered here: ends when all that has changed by the end of
    /// this frame is on disk, with false if it could not be written.
    /// </summary>
    public Task<bool> WhenSaved()
    {
        var end = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (gate)
            waiting.Add(end);
        return end.Task;
    }

    /// <summary>
    /// Returns when everything is on disk. False if something could not be written; it is tried again later.
    /// </summary>
    public bool Flush()
    {
        EndFrame();
        writer.Wait();
        return IsSaved;
    }

    protected internal override void OnAttach()
    {
        // A save that was cut short after all of its files were written is brought to its end.
        if (Stage.DataFolder is { } folder)
            SafeFile.FinishInterruptedWrite(folder);
    }

    /// <summary>What could not be written waits for the next change: trying in every frame would not help it.</summary>
    protected internal override void OnLayout()
    {
        if (changed.Count > 0 || dropped.Count > 0 || waiting.Count > 0)
            EndFrame();
    }

    /// <summary>No frame ends while the game is away, and it may be closed there.</summary>
    protected internal override void OnPause(bool paused)
    {
        if (paused)
            EndFrame();
    }

    protected internal override void OnEnd() => Flush();

    /// <summary>Takes hold of all that has changed, and hands it to the thread that writes.</summary>
    private void EndFrame()
    {
        Dictionary<string, Func<Action<Stream>>> taken;
        HashSet<string> gone;
        List<TaskCompletionSource<bool>> told;
        lock (gate)
        {
            (taken, changed) = (changed, []);
            (gone, dropped) = (dropped, []);
            (told, waiting) = (waiting, []);
        }

        if (Stage.ForgetsFiles && Stage.DataFolder is null)
            taken.Clear();
        var files = taken.ToDictionary(file => file.Key, file => file.Value());
        if (Stage.DataFolder is null)
        {
            foreach (var (path, write) in files)
                memory[path] = write;
            told.ForEach(end => end.SetResult(true));
            return;
        }

        lock (gate)
        {
            foreach (var (path, write) in files)
                queued[path] = write;
            queuedDrops.UnionWith(gone);
            if (queued.Count + queuedDrops.Count > 0 && !isWriting)
            {
                isWriting = true;
                writer = Task.Run(WriteQueued);
            }
        }

        // The next frame may have queued more by then: that says nothing of this one.
        if (told.Count > 0)
            writer.ContinueWith(_ => told.ForEach(end => end.SetResult(!hasFailed)), TaskScheduler.Default);
    }

    private bool IsSaved
    {
        get
        {
            lock (gate)
                return queued.Count + queuedDrops.Count == 0;
        }
    }

    /// <summary>
    /// Writes one frame after the other, on a thread of its own, until nothing is left or the disk takes no more.
    /// </summary>
    private void WriteQueued()
    {
        while (true)
        {
            Dictionary<string, Action<Stream>> batch;
            HashSet<string> gone;
            lock (gate)
            {
                batch = beingWritten = queued;
                (queued, gone, queuedDrops) = ([], queuedDrops, []);
                if (batch.Count + gone.Count == 0)
                {
                    isWriting = false;
                    return;
                }
            }

            try
            {
                SafeFile.WriteAtomically(
                    Stage.DataFolder!,
                    [
                        .. batch
                            .Select(file => (Path: Locate(file.Key), file.Value))
                            .Where(file => file.Path is not null)
                            .Select(file => (file.Path!, file.Value)),
                    ],
                    [.. gone.Select(Locate).OfType<string>()]
                );
                // A warning, because players' log files hold nothing below that and would end with the failure.
                if (hasFailed)
                    Log.Warn("What waited for the disk is saved");
                hasFailed = false;
            }
            catch (Exception e)
            {
                // Once: it is tried again and again.
                if (!hasFailed)
                    Log.Error($"{string.Join(", ", batch.Keys)} could not be saved: {e.Message}");
                hasFailed = true;
                lock (gate)
                {
                    foreach (var (path, write) in batch)
                        queued.TryAdd(path, write);
                    queuedDrops.UnionWith(gone);
                    isWriting = false;
                }

                return;
            }
        }
    }

    // Names of downloaded files come from outside and must not lead out of the folder.
    private string? Locate(string path)
    {
        var root = Path.GetFullPath(Stage.DataFolder!);
        var full = Path.GetFullPath(Path.Combine(root, path));
        if (full.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            return full;
        Log.Error($"\"{path}\" lies outside the data folder");
        return null;
    }
}
