using System.Globalization;
using System.Reflection;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes warnings, errors and what ends the program into "log.txt" in the player's own folder, and keeps the file of
/// the start before. A player in trouble can send it to the makers; by itself it goes nowhere.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "log.txt",
        OlderName = "log.older.txt";

    private static readonly string Home = Path.TrimEndingDirectorySeparator(
        Environment.GetFolderPath(Environment.SpecialFolder.UserProfile)
    );

    private readonly Lock gate = new();
    private readonly long mostBytes;
    private readonly RecentTexts recent;

    /// <summary>Null once the file is full, or closed.</summary>
    private StreamWriter? file;

    /// <summary>From the program, not from the content's files: those may be damaged, or of another version.</summary>
    private static string? Version =>
        Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;

    private LogFile(StreamWriter file, long mostBytes, long repeatPause)
    {
        (this.file, this.mostBytes, recent) = (file, mostBytes, new RecentTexts(repeatPause));
        Write($"{BuildSettings.GameName} {Version} on {Environment.OSVersion}, .NET {Environment.Version}");
        Log.Written += WriteIfFault;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
    }

    /// <summary>Begins a new file. Null if it cannot be written: the game then runs without one.</summary>
    /// <param name="folder">The player's.</param>
    /// <param name="mostBytes">After these the rest is left out: what went wrong first matters most.</param>
    /// <param name="repeatPause">Milliseconds in which each text is noted once. A fault may come in each frame.</param>
    public static LogFile? Open(string folder, long mostBytes = 5 * 1024 * 1024, long repeatPause = 60_000)
    {
        var path = Path.Combine(folder, Name);
        try
        {
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, OlderName), overwrite: true);
            return new LogFile(
                new StreamWriter(PrivateFiles.Create(path)) { AutoFlush = true },
                mostBytes,
                repeatPause
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Name} cannot be written: {e.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        Log.Written -= WriteIfFault;
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        lock (gate)
            Close();
    }

    private void WriteIfFault(LogLevel level, string text)
    {
        if (level != LogLevel.Info)
            Write($"{level}: {text}");
    }

    private void WriteCrash(object sender, UnhandledExceptionEventArgs end) =>
        Write($"The program ends: {end.ExceptionObject}");

    private void Write(string text)
    {
        var line =
            $"{DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)} {WithoutHome(text)}";
        lock (gate)
        {
            if (file is null || !recent.TryAdd(text))
                return;
            try
            {
                if (file.BaseStream.Position + file.Encoding.GetByteCount(line) < mostBytes)
                    file.WriteLine(line);
                else
                    Close();
            }
            catch (IOException)
            {
                // A full disk. To log that would lead here again. The text was not written: if it comes once more,
                // there may be room for it.
                recent.Remove(text);
            }
        }
    }

    /// <summary>
    /// Writes "~" for the player's home folder, whose path often has their name. In addresses of files its slashes are
    /// the other way round.
    /// </summary>
    private static string WithoutHome(string text)
    {
        // Without a home folder the path is empty or "/", which would be replaced in every other path.
        var hasHome = Home.Length >= 2;
        if (!hasHome)
            return text;
        return text.Replace(Home, "~", StringComparison.OrdinalIgnoreCase)
            .Replace(Home.Replace('\\', '/'), "~", StringComparison.OrdinalIgnoreCase);
    }

    private void Close()
    {
        try
        {
            file?.Dispose();
        }
        catch (IOException)
        {
            // The last lines did not fit.
        }

        file = null;
    }
}
