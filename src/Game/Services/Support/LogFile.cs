using System.Globalization;
using System.Reflection;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Notes warnings, errors and what ends the program in the player's own folder: "log.txt", and that of the start before. A player in
/// trouble can send it; by itself it goes nowhere.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const string Name = "log.txt", OlderName = "log.older.txt";

    private readonly Lock gate = new();
    private readonly long mostBytes;
    private StreamWriter? file;

    private LogFile(StreamWriter file, long mostBytes)
    {
        (this.file, this.mostBytes) = (file, mostBytes);
        // Not what the content says: it may be damaged, or another one.
        var version = Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
        Write($"Pelloria {version} on {Environment.OSVersion}, .NET {Environment.Version}");
        Log.Written += Note;
        AppDomain.CurrentDomain.UnhandledException += NoteEnd;
    }

    /// <summary>Begins a new file. None if it cannot be written: the game runs without.</summary>
    /// <param name="folder">The player's.</param>
    /// <param name="mostBytes">After these the rest is left out: what went wrong first matters most.</param>
    public static LogFile? Open(string folder, long mostBytes = 5 << 20)
    {
        var path = Path.Combine(folder, Name);
        try
        {
            if (File.Exists(path)) File.Move(path, Path.Combine(folder, OlderName), true);
            return new LogFile(new StreamWriter(PrivateFiles.Create(path)) { AutoFlush = true }, mostBytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Name} cannot be written: {e.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        Log.Written -= Note;
        AppDomain.CurrentDomain.UnhandledException -= NoteEnd;
        lock (gate) Close();
    }

    private void Note(LogLevel level, string text)
    {
        if (level != LogLevel.Info) Write($"{level}: {text}");
    }

    private void NoteEnd(object sender, UnhandledExceptionEventArgs end) => Write($"The program ends: {end.ExceptionObject}");

    private void Write(string text)
    {
        var line = $"{DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)} {text}";
        lock (gate)
        {
            if (file is null) return;
            try
            {
                if (file.BaseStream.Position + file.Encoding.GetByteCount(line) < mostBytes) file.WriteLine(line);
                else Close();
            }
            catch (IOException)
            {
                // A full disk. To log that would lead here again; what comes once there is room is noted.
            }
        }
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
