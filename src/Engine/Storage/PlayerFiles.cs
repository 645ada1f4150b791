namespace Pelloria.Engine;

/// <summary>Copies what a file shall hold, and gives back a method that writes the copy on another thread.</summary>
public delegate Action<Stream> FileSnapshot();

/// <summary>
/// The player's files in the data folder, settings included. What changes within a frame goes to disk together or not
/// at all: coins and the mark that they were given, a win and the life that it gives back. Without a data folder the
/// files live in memory.
/// </summary>
public sealed class PlayerFiles : StageService
{
    /// <summary>Guards <see cref="changes"/>: files may be saved from other threads.</summary>
    private readonly Lock gate = new();

    /// <summary>What this frame has changed. The end of each frame begins a new list.</summary>
    private FileChanges changes = new();

    private IFileStore store = null!;

    /// <summary>
    /// The last try to write failed: what has changed since is kept in memory only. Every change, and
    /// <see cref="WhenSaved"/>, tries again.
    /// </summary>
    public bool HasFailed => store.HasFailed;

    public static PlayerFiles Current => Stage.Current.Service<PlayerFiles>();

    public bool Exists(string path)
    {
        FlushIfPending(file => file == path);
        return store.Exists(path);
    }

    public bool FolderExists(string path)
    {
        FlushIfPending(file => MemoryFiles.IsIn(path, file));
        return store.FolderExists(path);
    }

    /// <summary>
    /// Reads a text through a parser that throws on damaged data; none if there is nothing to read. A damaged file is
    /// kept under another name, and the version before it is read.
    /// </summary>
    public T? Read<T>(string path, Func<string, T> parse)
        where T : class
    {
        FlushIfPending(file => file == path);
        return store.Read(path, parse);
    }

    /// <summary>
    /// Before somebody looks at files on the disk: writes what has changed, but only if one of these files is among it.
    /// Waiting for others would be felt.
    /// </summary>
    private void FlushIfPending(Predicate<string> isAsked)
    {
        bool isChangedInFrame;
        lock (gate)
            isChangedInFrame = changes.ToSave.Keys.Any(isAsked.Invoke);
        var isOnItsWay = store.IsPending(isAsked);
        if (isChangedInFrame || isOnItsWay)
            Flush();
    }

    /// <summary>Writes a file with what it holds at the end of this frame.</summary>
    /// <param name="path">In the data folder.</param>
    /// <param name="takeSnapshot">Called at the end of the frame, or by a <see cref="Flush"/> before that.</param>
    public void Save(string path, FileSnapshot takeSnapshot)
    {
        lock (gate)
            changes.ToSave[path] = takeSnapshot;
    }

    /// <summary>
    /// Deletes a file or folder with the frame, once all that has changed in it is on disk: a game that ends before
    /// that still has it, and all other files as they were.
    /// </summary>
    public void DeleteAtFrameEnd(string path)
    {
        lock (gate)
            changes.ToDelete.Add(path);
    }

    /// <summary>
    /// Deletes a file's backup with the frame, and not the file itself. One that is another player's must not come back
    /// if the file is ever damaged.
    /// </summary>
    public void DeleteBackup(string path) => DeleteAtFrameEnd(SafeFile.BackupOf(path));

    /// <summary>
    /// For what may only leave this machine once it is remembered here: ends when all that has changed by the end of
    /// this frame is on disk, with false if it could not be written.
    /// </summary>
    public Task<bool> WhenSaved()
    {
        var end = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (gate)
            changes.Waiting.Add(end);
        return end.Task;
    }

    /// <summary>
    /// Returns when everything is on disk. False if something could not be written; it is tried again later. A flush in
    /// the middle of a frame parts what would be saved together.
    /// </summary>
    public bool Flush()
    {
        EndFrame();
        return store.Flush();
    }

    protected internal override void OnAttach() =>
        store = Stage.DataFolder is { } folder ? new DiskFiles(folder) : new MemoryFiles(Stage.DiscardsFiles);

    /// <summary>
    /// Layout is the last turn that services have in a frame, so what the frame has changed goes to the disk here. What
    /// could not be written waits for the next change, for trying in every frame would not help it.
    /// </summary>
    protected internal override void OnLayout()
    {
        // Read without the lock: what another thread saves at this moment may wait for the next frame.
        if (!changes.IsEmpty)
            EndFrame();
    }

    /// <summary>No frame ends while the game is away, and it may be closed there.</summary>
    protected internal override void OnPause(bool paused)
    {
        if (paused)
            EndFrame();
    }

    protected internal override void OnEnd() => Flush();

    /// <summary>Takes hold of all that has changed, and has it written.</summary>
    private void EndFrame()
    {
        FileChanges ended;
        lock (gate)
            (ended, changes) = (changes, new FileChanges());
        store.Save(ended);
    }
}
