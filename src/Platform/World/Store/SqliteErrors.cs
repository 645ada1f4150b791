using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>Says what the error numbers of SQLite mean for whoever works in the world's file.</summary>
internal static class SqliteErrors
{
    private const int Busy = 5,
        Locked = 6,
        Corrupt = 11,
        NoDatabase = 26;

    internal static bool IsBroken(SqliteException e) => e.SqliteErrorCode is Corrupt or NoDatabase;

    internal static bool IsBusy(SqliteException e) => e.SqliteErrorCode is Busy or Locked;

    /// <summary>Only another program that holds the file is a reason to try again.</summary>
    internal static RequestFailedException Translate(SqliteException e) =>
        new(IsBusy(e) ? Outcome.Unreachable : Outcome.Refused, $"the world's file: {e.Message}", e);
}
