using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using Pelloria.Platform;

namespace Pelloria.Desktop;

/// <summary>
/// Holds a player's folder for one copy of the game: two would overwrite each other's progress. A second one asks the
/// first to come forward, and leaves.
/// </summary>
internal sealed class SingleInstance : IDisposable
{
    private const string LockFile = "running";

    /// <summary>Milliseconds.</summary>
    private const int LockTimeout = 5000,
        Pause = 10;

    private readonly FileStream lockStream;
    private readonly CancellationTokenSource end = new();
    private volatile bool isCalled;

    private SingleInstance(FileStream held, string name)
    {
        this.lockStream = held;
        _ = Listen(name, end.Token);
    }

    /// <summary>
    /// None if another copy has the folder. One on its way out is waited for: it still saves. Throws an
    /// <see cref="IOException"/> or <see cref="UnauthorizedAccessException"/> if nothing can be written there.
    /// </summary>
    internal static SingleInstance? TryAcquire(string folder)
    {
        var name = PipeNameOf(folder);
        PrivateFiles.MakeFolder(folder);
        var start = Environment.TickCount64;
        while (true)
        {
            try
            {
                return new SingleInstance(OpenLock(folder), name);
            }
            catch (IOException e) when (IsHeldByAnother(e))
            {
                if (Call(name) || Environment.TickCount64 - start > LockTimeout)
                    return null;
            }

            Thread.Sleep(Pause);
        }
    }

    /// <summary>Each folder has its own pipe, through which copies of the game reach each other.</summary>
    private static string PipeNameOf(string folder)
    {
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder)));
        return "pelloria-" + Convert.ToHexString(hash)[..16];
    }

    /// <summary>
    /// Opens a file that no other copy can open meanwhile. The system lets go of it however the game ends.
    /// </summary>
    private static FileStream OpenLock(string folder) =>
        new(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    /// <summary>Whether a file could not be opened because it is in use.</summary>
    private static bool IsHeldByAnother(IOException fault)
    {
        const int sharingViolation = 32,
            lockViolation = 33;
        const int wouldBlockOnLinux = 11,
            wouldBlockOnMac = 35;
        var code = fault.HResult & 0xffff;
        return OperatingSystem.IsWindows()
            ? code is sharingViolation or lockViolation
            : code is wouldBlockOnLinux or wouldBlockOnMac;
    }

    /// <summary>Whether another copy has been started since the last time this was asked.</summary>
    internal bool WasCalled()
    {
        if (!isCalled)
            return false;
        isCalled = false;
        return true;
    }

    /// <summary>The game is closing: a copy started from now on gets no answer and waits for the folder.</summary>
    internal void StopAnswering() => end.Cancel();

    public void Dispose()
    {
        end.Cancel();
        end.Dispose();
        lockStream.Dispose();
    }

    private async Task Listen(string name, CancellationToken stop)
    {
        try
        {
            while (true)
            {
                using var pipe = new NamedPipeServerStream(
                    name,
                    PipeDirection.Out,
                    1,
                    PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly
                );
                await pipe.WaitForConnectionAsync(stop);
                isCalled = true;
                Answer(pipe);
            }
        }
        catch (Exception e) when (e is OperationCanceledException or IOException or UnauthorizedAccessException)
        {
            // Nobody can call then: the folder is held all the same.
        }
    }

    private static void Answer(Stream pipe)
    {
        try
        {
            // Any byte is an answer.
            pipe.WriteByte(1);
        }
        catch (IOException)
        {
            // The caller has left already.
        }
    }

    /// <returns>Whether it was answered. The pipe is closed for a moment after each call.</returns>
    private static bool Call(string name)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.In, PipeOptions.CurrentUserOnly);
            pipe.Connect(Pause);
            return pipe.ReadByte() >= 0;
        }
        catch (Exception e) when (e is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
