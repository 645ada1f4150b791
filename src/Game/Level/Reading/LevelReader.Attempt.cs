using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Notes in the player's records that a level is being tried.</summary>
public partial class LevelReader
{
    private const string NeverStarted = "0";

    private const int GoodiesLooks = 5;

    private void BeginAttempt()
    {
        var profile = UserProfile.instance;
        var level = UserProfile.CurrentLevel;
        var theme = UserProfile.RunningEvent;
        var record = profile.GetLevelData(level, theme);
        if (record is null)
        {
            profile.CreatenodeWithDefaultValue(level, theme);
            // The level editor keeps no records of special levels.
            record = profile.GetLevelData(level, theme) ?? new LevelData { LevelNo = level, Theme = theme };
            StartRecord(record);
        }
        else
        {
            if (record.StartTime == NeverStarted) StartRecord(record);
            if (record.StartSession == 0) record.StartSession = SessionManager.Instance.SessionCount;
        }

        Board.EventCounts.JoinEvents(record);
        profile.UpdateLevelData(record, true, theme);
        if (!GameEditor.withCreator) UserProfile.LevelName = "";
        GamePlay.goodiesId = GamePlay.goodiesId < GoodiesLooks ? GamePlay.goodiesId + 1 : 1;
    }

    private static void StartRecord(LevelData record)
    {
        record.StartTime = DateText.Write(Clock.Utc);
        record.StartSession = SessionManager.Instance.SessionCount;
    }
}
