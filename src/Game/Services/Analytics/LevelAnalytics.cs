using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reports how players fare on the road. A level that is played again reports no start and no end.</summary>
public static class LevelAnalytics
{
    /// <summary>Settings keys: 1 once this was reported.</summary>
    private const string TutorialBeginKey = "fbase_begin_tut",
        TutorialEndKey = "fbase_end_tut";

    /// <summary>Settings keys: the highest level whose start or end was reported.</summary>
    private const string LastStartKey = "fbase_levelstart",
        LastEndKey = "fbase_levelend";

    /// <summary>
    /// Events that only the first levels report. They are also settings keys, and hold the highest level that has done
    /// so.
    /// </summary>
    private const string TutorialLevelStart = "a0_tutorial_level_start",
        TutorialLevelEnd = "a0_tutorial_level_end";

    private const int TutorialLevels = 5;

    public static void LogTutorialStart(this Analytics analytics)
    {
        if (Analytics.TryMarkReported(TutorialBeginKey))
            analytics.Send("tutorial_begin");
    }

    public static void LogTutorialEnd(this Analytics analytics)
    {
        if (Settings.Has(TutorialBeginKey) && Analytics.TryMarkReported(TutorialEndKey))
            analytics.Send("tutorial_complete");
    }

    public static void LogLevelStart(this Analytics analytics, int level)
    {
        analytics.SendIfTutorial(TutorialLevelStart, level);
        if (!TryRaiseReportedLevel(LastStartKey, level))
            return;
        analytics.SetUserProperty(UserProperty.CurrentLevel, level.ToString(CultureInfo.InvariantCulture));
        analytics.Send("level_start", ("level", level), Name(level));
    }

    public static void LogLevelEnd(this Analytics analytics, int level)
    {
        analytics.SendIfTutorial(TutorialLevelEnd, level);
        if (!TryRaiseReportedLevel(LastEndKey, level))
            return;
        // The makers' reports know the same moment by two names.
        analytics.Send("level_end", ("level", level), Name(level));
        analytics.Send("level_up", ("level", level), Name(level));
    }

    public static void LogLevelFailed(this Analytics analytics, int level) =>
        analytics.Send("a0_level_fail", ("level", level), Name(level));

    public static void LogRescue(this Analytics analytics, int level) => analytics.Send("a0_rescue_used", Name(level));

    public static void LogComboPower(this Analytics analytics, string kind) =>
        analytics.LogEvent($"combo_power_used_{kind}");

    private static void SendIfTutorial(this Analytics analytics, string name, int level)
    {
        if (level <= TutorialLevels && TryRaiseReportedLevel(name, level))
            analytics.Send(name, ("Level", $"Level-{level}"));
    }

    private static (string Name, object Value) Name(int level) => ("level_name", $"Level_{level}");

    /// <summary>Notes the highest level for which an event was reported.</summary>
    /// <returns>False if the event was reported for this level, or a later one.</returns>
    private static bool TryRaiseReportedLevel(string key, int level)
    {
        if (Settings.GetInt(key) >= level)
            return false;
        Settings.SetInt(key, level);
        return true;
    }
}
