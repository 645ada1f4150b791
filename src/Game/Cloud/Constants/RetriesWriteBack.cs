using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Players who lose a level again and again get an easier form of it. The makers say after how many tries, in the
/// remote values that every game fetches. Other editions read the same numbers in the table of
/// <see cref="ServerConstants"/>: the first game that finds them outdated there copies the new ones into it.
/// </summary>
internal static class RetriesWriteBack
{
    /// <summary>Name of a row: when a game last copied the values, in seconds since 1970.</summary>
    internal const string WrittenBackAt = "ConstantUpdateTimeStemp";

    /// <summary>
    /// Names of rows: the number of tries for some ranges of levels, as one text, and the number for all other levels.
    /// </summary>
    internal const string LevelRetries = "spl_level_retries",
        DefaultRetries = "spl_default_retries";

    private const long SecondsADay = 86400;

    /// <summary>
    /// Copies the remote values, once a day at most, if those for ranges of levels differ from the table.
    /// </summary>
    internal static void WriteIfDue()
    {
        var remoteValue = FirebaseController.Instance.Config.EasierFormRetriesByLevel;
        // The value that is built in may only mean that the remote ones have not come yet.
        var haveRemoteValuesCome = remoteValue != RemoteConfig.DefaultEasierFormRetriesByLevel;
        // ServerConstants has just read the table. It keeps these rows as settings of the same names.
        var isTableOutdated = Settings.Has(LevelRetries) && Settings.GetText(LevelRetries) != remoteValue;
        if (!haveRemoteValuesCome || !isTableOutdated)
            return;

        var lastWrite = Settings.GetText(WrittenBackAt).ToLongOrDefault(0);
        var now = UnixTime.Now;
        if (lastWrite + SecondsADay < now)
            Write(now);
    }

    /// <param name="now">Seconds since 1970.</param>
    internal static void Write(long now)
    {
        var remote = FirebaseController.Instance.Config;
        Row[] rows =
        [
            Constant(WrittenBackAt, now.ToString(CultureInfo.InvariantCulture)),
            Constant(LevelRetries, remote.EasierFormRetriesByLevel),
            Constant(DefaultRetries, remote.EasierFormRetries.ToString(CultureInfo.InvariantCulture)),
        ];
        Online.Send(
            "write constants back",
            services => services.Tables.ReplaceRows(ServerConstants.Table, rows),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure("write constants back", answer.Outcome);
            }
        );
    }

    private static Row Constant(string name, string value) =>
        new() { [ConstantRow.NameColumn] = name, [ConstantRow.ValueColumn] = value };
}
