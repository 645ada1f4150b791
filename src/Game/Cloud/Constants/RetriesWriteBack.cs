using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes into the cloud's table of constants after how many tries a player gets an easier form of a level, if the
/// game's remote values say something else than the table.
/// </summary>
internal static class RetriesWriteBack
{
    /// <summary>Name of a row: when the game last wrote rows back, in seconds since 1970.</summary>
    internal const string WrittenBackAt = "ConstantUpdateTimeStemp";

    /// <summary>
    /// Names of rows: after how many tries a player gets an easier form of a level, for ranges of levels and for all
    /// others.
    /// </summary>
    internal const string LevelRetries = "spl_level_retries",
        DefaultRetries = "spl_default_retries";

    private const long SecondsADay = 86400;

    /// <summary>
    /// Once a day, if the game's remote values have other numbers of tries than the table, the table gets them.
    /// </summary>
    internal static void WriteIfDue()
    {
        var wanted = FirebaseController.Instance.Config.EasierFormRetriesByLevel;
        var now = UnixTime.Now;
        var isDayOver = Settings.GetText(WrittenBackAt, "-1").ToLongOrDefault(0) + SecondsADay < now;
        var isTableOutdated = Settings.GetText(LevelRetries, wanted) != wanted;
        // Without remote values of its own the game has nothing to tell.
        var isWantedByMakers = wanted != RemoteConfig.DefaultEasierFormRetriesByLevel;
        if (isDayOver && isTableOutdated && isWantedByMakers)
            Write(now);
    }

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

    private static Row Constant(string name, string value) => new() { ["ConstantName"] = name, ["Value"] = value };
}
