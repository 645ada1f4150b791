namespace Pelloria.Engine;

/// <summary>The player's files in a folder. They are written in the background.</summary>
internal sealed class DiskFiles : IFileStore
{
    private readonly FileWriter writer;

    internal DiskFiles(string folder)
    {
        writer = new FileWriter(folder);
        // A save that was cut short after all of its files were written is brought to its end.
        SafeFile.FinishInterruptedWrite(folder);
    }

    public bool HasFailed => writer.HasFailed;

    public bool IsPending(Predicate<string> isAsked) => writer.IsPending(isAsked);

    public bool Exists(string path) => writer.Locate(path) is { } file && SafeFile.Exists(file);

    public bool FolderExists(string path) => writer.Locate(path) is { } folder && Directory.Exists(folder);

    public T? Read<T>(string path, Func<string, T> parse)
        where T : class => writer.Locate(path) is { } file ? SafeFile.ReadText(file, parse) : null;

    public void Save(FileChanges changes)
    {
        Dictionary<string, Action<Stream>> files = [];
        foreach (var (path, takeSnapshot) in changes.ToSave)
            files[path] = takeSnapshot();
        writer.Enqueue(files, changes.ToDelete);
        // Not IsSaved: by then the next frame may have queued more, which says nothing of this one.
        if (changes.Waiting.Count > 0)
            writer.Writing.ContinueWith(_ => changes.NotifyWaiting(isSaved: !writer.HasFailed), TaskScheduler.Default);
    }

    public bool Flush()
    {
        writer.Writing.Wait();
        return writer.IsSaved;
    }
}
