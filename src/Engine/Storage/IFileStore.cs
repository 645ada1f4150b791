namespace Pelloria.Engine;

/// <summary>Where the player's files are kept: on disk, or in memory for as long as the stage runs.</summary>
internal interface IFileStore
{
    /// <summary>The last try to write failed. What could not be written waits for the next change.</summary>
    bool HasFailed { get; }

    /// <summary>Whether one of the files that are asked for still has to be written.</summary>
    bool IsPending(Predicate<string> isAsked);

    bool Exists(string path);

    bool FolderExists(string path);

    /// <returns>None if there is no such file, or if it is damaged and no version before it can be read.</returns>
    T? Read<T>(string path, Func<string, T> parse)
        where T : class;

    /// <summary>
    /// Takes over what a frame has changed, and tells those who wait for it whether it could be kept.
    /// </summary>
    void Save(FileChanges changes);

    /// <summary>Returns when everything is written.</summary>
    /// <returns>False if something could not be written.</returns>
    bool Flush();
}
