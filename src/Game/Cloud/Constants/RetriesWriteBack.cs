using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Players who lose a level again and again get an easier form of it. After how many tries stands in two places: in the
/// game's remote values, and in the table of <see cref="MakersConstants"/>. This copies new remote values into the
/// table.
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

    /// <summary>Copies the remote values if they differ from the table, once a day at most.</summary>
    internal static void WriteIfDue()
    {
        var wanted = FirebaseController.Instance.Config.EasierFormRetriesByLevel;
        var now = UnixTime.Now;
        var lastTime = Settings.GetText(WrittenBackAt).ToLongOrDefault(0);
        var isDayOver = lastTime + SecondsADay < now;
        // The settings say what the table said last. Without that it counts as up to date.
        var isTableOutdated = Settings.GetText(LevelRetries, wanted) != wanted;
        // The default means that no remote values have come.
        var haveValuesCome = wanted != RemoteConfig.DefaultEasierFormRetriesByLevel;
        if (isDayOver && isTableOutdated && haveValuesCome)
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
        Online.Ask(
            "write constants back",
            services => services.Tables.Put(MakersConstants.Table, rows),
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
