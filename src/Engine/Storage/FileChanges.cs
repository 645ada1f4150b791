namespace Pelloria.Engine;

/// <summary>What a frame has changed of the player's files.</summary>
internal sealed class FileChanges
{
    /// <summary>The files to be saved, by their paths; see <see cref="PlayerFiles.Save"/>.</summary>
    internal Dictionary<string, FileSnapshot> ToSave { get; } = [];

    /// <summary>The paths of what is to be deleted; see <see cref="PlayerFiles.DeleteAtFrameEnd"/>.</summary>
    internal HashSet<string> ToDelete { get; } = [];

    /// <summary>Those who wait for the end of the frame and the disk.</summary>
    internal List<TaskCompletionSource<bool>> Waiting { get; } = [];

    internal void NotifyWaiting(bool isSaved) => Waiting.ForEach(waiter => waiter.SetResult(isSaved));

    internal bool IsEmpty => ToSave.Count + ToDelete.Count + Waiting.Count == 0;
}
