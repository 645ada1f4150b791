namespace Pelloria.Platform;

/// <summary>Lets only one program at a time replace a broken world's file.</summary>
internal static class RepairLock
{
    private const int RetryMilliseconds = 20;

    /// <summary>
    /// Waits until no other program has the lock. Throws an <see cref="IOException"/> if that takes too long.
    /// </summary>
    /// <returns>The lock, which is given back when it is disposed of.</returns>
    internal static FileStream Take(string worldPath, TimeSpan timeout)
    {
        var end = DateTime.UtcNow + timeout;
        while (true)
        {
            try
            {
                return Open(worldPath + ".lock");
            }
            catch (IOException) when (DateTime.UtcNow < end)
            {
                Thread.Sleep(RetryMilliseconds);
            }
        }
    }

    private static FileStream Open(string path) =>
        new(
            path,
            FileMode.OpenOrCreate,
            FileAccess.ReadWrite,
            FileShare.None,
            bufferSize: 1,
            FileOptions.DeleteOnClose
        );
}
