namespace Pelloria.Engine;

/// <summary>
/// Writes the player's files in the background, so that saving is not felt. What is queued together reaches the disk
/// together or not at all.
/// </summary>
/// <param name="folder">Where the files lie; their paths count from there.</param>
internal sealed class FileWriter(string folder)
{
    private readonly Lock gate = new();

    /// <summary>Whole frames that wait for the disk.</summary>
    private Changes queued = new();

    /// <summary>What the disk takes right now, for <see cref="IsPending"/>.</summary>
    private Changes beingWritten = new();
    private bool isWriting;
    private volatile bool hasFailed;

    private sealed class Changes
    {
        /// <summary>What writes each file, by its path.</summary>
        internal Dictionary<string, Action<Stream>> ToWrite { get; } = [];

        /// <summary>Paths of files and folders to delete.</summary>
        internal HashSet<string> ToDelete { get; } = [];

        internal bool IsEmpty => ToWrite.Count + ToDelete.Count == 0;
    }

    /// <summary>
    /// The last try failed. What could not be written stays in the queue, and <see cref="Enqueue"/> tries again.
    /// </summary>
    internal bool HasFailed => hasFailed;

    /// <summary>Ends when there is nothing left to write, or when writing has failed.</summary>
    internal Task Writing { get; private set; } = Task.CompletedTask;

    /// <summary>Nothing waits for the disk. To be asked once <see cref="Writing"/> has ended.</summary>
    internal bool IsSaved
    {
        get
        {
            lock (gate)
                return queued.IsEmpty;
        }
    }

    internal bool IsPending(Predicate<string> isAsked)
    {
        lock (gate)
            return queued.ToWrite.Keys.Concat(beingWritten.ToWrite.Keys).Any(isAsked.Invoke);
    }

    /// <param name="files">What writes each file, by its path.</param>
    /// <param name="toDelete">Deleted once the files are on disk.</param>
    internal void Enqueue(Dictionary<string, Action<Stream>> files, HashSet<string> toDelete)
    {
        lock (gate)
        {
            foreach (var (path, write) in files)
            {
                queued.ToWrite[path] = write;
                // An earlier frame may have deleted it. Deletions come last, and would take the new file.
                queued.ToDelete.Remove(path);
            }

            queued.ToDelete.UnionWith(toDelete);
            if (queued.IsEmpty || isWriting)
                return;
            isWriting = true;
            Writing = Task.Run(WriteQueued);
        }
    }

    /// <summary>
    /// The whole path of a file. None if it leads out of the folder: names of downloaded files come from outside.
    /// </summary>
    internal string? Locate(string path)
    {
        var root = Path.GetFullPath(folder);
        var full = Path.GetFullPath(Path.Combine(root, path));
        if (full.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            return full;
        Log.Error($"\"{path}\" lies outside the data folder");
        return null;
    }

    /// <summary>Writes one batch after the other until nothing is left or one fails.</summary>
    private void WriteQueued()
    {
        while (true)
        {
            Changes batch;
            lock (gate)
            {
                batch = beingWritten = queued;
                queued = new Changes();
                if (batch.IsEmpty)
                {
                    isWriting = false;
                    return;
                }
            }

            try
            {
                Write(batch);
                // A warning, because players' log files hold nothing below that and would end with the failure.
                if (hasFailed)
                    Log.Warn("What waited for the disk is saved");
                hasFailed = false;
            }
            catch (Exception e)
            {
                // Once: it is tried again and again.
                if (!hasFailed)
                    Log.Error($"{string.Join(", ", batch.ToWrite.Keys)} could not be saved: {e.Message}");
                hasFailed = true;
                Requeue(batch);
                return;
            }
        }
    }

    private void Write(Changes batch)
    {
        List<(string, Action<Stream>)> files = [];
        foreach (var (path, write) in batch.ToWrite)
            if (Locate(path) is { } file)
                files.Add((file, write));
        SafeFile.WriteAtomically(folder, files, [.. batch.ToDelete.Select(Locate).OfType<string>()]);
    }

    /// <summary>What has been queued since is newer and stays.</summary>
    private void Requeue(Changes batch)
    {
        lock (gate)
        {
            queued.ToDelete.UnionWith(batch.ToDelete.Where(path => !queued.ToWrite.ContainsKey(path)));
            foreach (var (path, write) in batch.ToWrite)
                queued.ToWrite.TryAdd(path, write);
            beingWritten = new Changes();
            isWriting = false;
        }
    }
}
