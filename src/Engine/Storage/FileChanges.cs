namespace Pelloria.Engine;

/// <summary>What a frame has changed of the player's files.</summary>
internal sealed class FileChanges
{
    /// <summary>
    /// Takes hold of what each file holds at the end of the frame; see <see cref="PlayerFiles.Save"/>.
    /// </summary>
    internal Dictionary<string, Func<Action<Stream>>> Saved { get; } = [];

    /// <summary>Paths of what is to be deleted; see <see cref="PlayerFiles.DeleteWithFrame"/>.</summary>
    internal HashSet<string> Dropped { get; } = [];

    /// <summary>Those who wait for the end of the frame and the disk.</summary>
    internal List<TaskCompletionSource<bool>> Waiting { get; } = [];

    internal void TellWaiting(bool isSaved) => Waiting.ForEach(end => end.SetResult(isSaved));

    internal bool IsEmpty => Saved.Count + Dropped.Count + Waiting.Count == 0;
}
