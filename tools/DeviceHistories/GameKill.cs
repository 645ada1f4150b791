using System.Reflection;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Ends a game while it writes its files, as if its process were killed. The device's folder is copied as it is at that
/// moment, and requests fail from then on.
/// </summary>
internal sealed class GameKill : IDisposable
{
    private readonly string folder;
    private readonly string copy;
    private readonly bool isBeforeReplacing;

    private int writesLeft;

    /// <summary>Names, sizes and times of all files when they were last looked at.</summary>
    private string lastListing;

    private bool isInFrame;
    private bool isKilled;

    /// <param name="folder">The device's.</param>
    /// <param name="copy">The folder that gets the copy.</param>
    /// <param name="writesLeft">The game is killed when its files have changed this many times.</param>
    /// <param name="isBeforeReplacing">
    /// It is killed with the write after that, when the new files are written but have not replaced the old ones.
    /// </param>
    internal GameKill(string folder, string copy, int writesLeft, bool isBeforeReplacing)
    {
        (this.folder, this.copy) = (folder, copy);
        (this.writesLeft, this.isBeforeReplacing) = (writesLeft, isBeforeReplacing);
        PlayerFiles.Current.Flush();
        lastListing = ListFiles();
        Log.Written += OnLogWritten;
    }

    /// <summary>The game can't move the watch file here while there is a folder of this name.</summary>
    private string Barrier => WatchFile.BackupIn(folder);

    /// <summary>
    /// Runs a frame. Throws an <see cref="OperationCanceledException"/> if the game is killed: the caller has to close
    /// it then.
    /// </summary>
    internal void Step(Stage stage)
    {
        isInFrame = true;
        WatchWritesInFrame();
        try
        {
            stage.Step();
        }
        catch (Exception) when (isKilled)
        {
            // A killed game can't report faults.
        }

        isInFrame = false;
        PlayerFiles.Current.Flush();
        CountWrite();
        ThrowIfKilled();
    }

    /// <summary>Lets the game live on, unless it is killed already: then this throws, too.</summary>
    internal void Cancel()
    {
        ThrowIfKilled();
        Dispose();
        PlayerFiles.Current.Flush();
        if (Directory.Exists(Barrier))
            Directory.Delete(Barrier);
    }

    public void Dispose() => Log.Written -= OnLogWritten;

    private void ThrowIfKilled()
    {
        if (isKilled)
            throw new OperationCanceledException();
    }

    /// <summary>The game may write several times in a frame. Each time the watch file has to be saved anew.</summary>
    private void WatchWritesInFrame() =>
        WatchFile.Save(onWrite: () =>
        {
            if (!isInFrame)
                return;
            CountWrite();
            WatchWritesInFrame();
        });

    /// <summary>Kills the game if it has written for the last time.</summary>
    private void CountWrite()
    {
        if (isKilled)
            return;
        var listing = ListFiles();
        if (listing == lastListing)
            return;
        lastListing = listing;
        writesLeft--;
        if (writesLeft > 0)
            return;
        if (isBeforeReplacing)
            SetUpBarrier();
        else
            Kill();
    }

    /// <summary>Lets the next write fail once the new versions of all files are there.</summary>
    private void SetUpBarrier()
    {
        if (!File.Exists(Barrier))
            return;
        File.Delete(Barrier);
        Directory.CreateDirectory(Barrier);
    }

    private void OnLogWritten(LogLevel level, string text)
    {
        // FileWriter says so when a write has failed at the barrier.
        var hasFailed = level == LogLevel.Error && text.Contains("could not be saved", StringComparison.Ordinal);
        if (hasFailed && !isKilled)
            Kill();
    }

    private void Kill()
    {
        Folders.Copy(folder, copy);
        WatchFile.DeleteFrom(copy);
        Online.Current.Services.Tables = DispatchProxy.Create<ITables, UnreachableTables>();
        isKilled = true;
    }

    private string ListFiles()
    {
        var files = new DirectoryInfo(folder).GetFiles("*", SearchOption.AllDirectories);
        var lines = files
            .Where(file => !WatchFile.Is(file))
            .Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}");
        return string.Join('\n', lines.Order(StringComparer.Ordinal));
    }

    /// <summary>Stands in for the cloud's tables, and refuses whatever a killed game still asks.</summary>
    public class UnreachableTables : DispatchProxy
    {
        protected override object Invoke(MethodInfo? method, object?[]? arguments) =>
            throw new RequestFailedException(Outcome.Unreachable, "killed");
    }
}
