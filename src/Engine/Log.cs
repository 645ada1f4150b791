namespace Pelloria.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Log lines of engine and game. The program decides where they go.</summary>
public static class Log
{
    private static readonly HashSet<string> LoggedOnce = [];

    public static event Action<LogLevel, string>? Written;

    private static int errorCount;

    public static int ErrorCount => errorCount;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warn(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>For faults that would repeat every frame, such as a missing picture.</summary>
    public static void WarnOnce(string text)
    {
        lock (LoggedOnce)
            if (!LoggedOnce.Add(text))
                return;
        Warn(text);
    }

    public static void ErrorOnce(string text)
    {
        lock (LoggedOnce)
            if (!LoggedOnce.Add(text))
                return;
        Error(text);
    }

    /// <summary>An exception in game code: it ended only the handler, routine or call it happened in.</summary>
    public static void Fault(Exception exception, string where)
    {
        Error($"{where}: {exception}");
        Stage.CurrentOrNone?.Faults.Add(exception, where);
    }

    internal static void ResetOnce()
    {
        lock (LoggedOnce)
            LoggedOnce.Clear();
    }

    private static void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Interlocked.Increment(ref errorCount);
        Written?.Invoke(level, text);
    }
}
