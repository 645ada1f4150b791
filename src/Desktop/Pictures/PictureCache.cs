using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Desktop;

/// <summary>
/// Keeps finished drawings on disk under a name made of their content, so that a changed picture is simply another one.
/// Damaged files are drawn again. May be used from any thread.
/// </summary>
/// <param name="wantedFolder">None keeps nothing.</param>
internal sealed class PictureCache(string? wantedFolder)
{
    /// <summary>
    /// None behind a link: a player's folder may come from somebody else, and what lies there is not the game's to
    /// delete.
    /// </summary>
    private readonly string? folder =
        wantedFolder is null || new DirectoryInfo(wantedFolder).LinkTarget is not null ? null : wantedFolder;

    /// <summary>Raise this when a change makes the same drawing give other pixels.</summary>
    private const int Version = 1;

    /// <summary>The libraries that draw. Newer ones may give other pixels, too.</summary>
    private static readonly string Libraries =
        $"{typeof(SKSvg).Assembly.GetName().Version} {typeof(SKCanvas).Assembly.GetName().Version}";

    /// <summary>Of all files together.</summary>
    private const long MaxBytes = 300L << 20;

    /// <summary>Bytes that stay free for the player's progress: pictures can be drawn again.</summary>
    private const long MinFreeBytes = 100L << 20;

    internal static string KeyOf(string svg, int width, int height) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{Version} {Libraries} {width} {height} {svg}")), 0, 16);

    internal Bitmap? Read(string key)
    {
        if (folder is null)
            return null;
        var file = Path.Combine(folder, key);
        try
        {
            return File.Exists(file) ? PackedBitmap.Read(File.ReadAllBytes(file)) : null;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Info($"Kept picture {key} is drawn again: {e.Message}");
            return null;
        }
    }

    internal void Write(string key, Bitmap bitmap)
    {
        if (folder is null)
            return;
        try
        {
            Directory.CreateDirectory(folder);
            if (!HasRoom(folder))
                return;
            WriteAtomically(Path.Combine(folder, key), PackedBitmap.Write(bitmap));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Pictures cannot be kept in {folder}: {e.Message}");
        }
    }

    /// <summary>Writes beside the file and then moves it there, so that nobody ever reads half of it.</summary>
    private static void WriteAtomically(string file, byte[] data)
    {
        var beside = $"{file}.{Environment.CurrentManagedThreadId}.new";
        File.Delete(beside);
        // The file is moved while it is still open here, which FileShare.Delete allows. Once it is closed a virus
        // scanner may read it, and Windows moves nothing that another program has open.
        using var fresh = new FileStream(beside, FileMode.CreateNew, FileAccess.Write, FileShare.Delete);
        fresh.Write(data);
        fresh.Flush();
        File.Move(beside, file, overwrite: true);
    }

    private static bool HasRoom(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace >= MinFreeBytes;
        }
        catch (ArgumentException)
        {
            // Windows says nothing of a folder in the network.
            return true;
        }
    }

    /// <summary>Drops the oldest once there is too much.</summary>
    internal void Trim()
    {
        if (folder is null || !Directory.Exists(folder))
            return;
        try
        {
            var files = new DirectoryInfo(folder).GetFiles();
            var total = files.Sum(f => f.Length);
            foreach (var file in files.OrderBy(f => f.LastWriteTimeUtc))
            {
                if (total <= MaxBytes)
                    return;
                total -= file.Length;
                file.Delete();
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info($"Old pictures stay: {e.Message}");
        }
    }
}
