using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// How far the player has come in the tournament over five or ten levels: entered, started over, forgotten.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>The player enters the tournament. The level after the last one that was won is open.</summary>
    internal void BeginTournament(string name, int levelCount)
    {
        BeginEvent(name, levelCount);
        var reached = GetLastEventLevel(name);
        if (reached < levelCount && GetLevelRecord(reached, name) is { LevelScore: > 0 })
            reached++;
        LastUnlockedEventLevel = reached;
    }

    /// <summary>
    /// One of five levels has been lost: what is stored of them is deleted. <see cref="EventLevelRecords"/> stays as it
    /// is until it is loaded anew, so windows can still show how far the player had come.
    /// </summary>
    public void ForgetFiveLevels()
    {
        if (EventLevelDocument is null)
            return;
        DeleteEventRows(nameof(TournamentType.Level_5));
        LevelTournamentManager.DeleteProgress();
    }

    /// <summary>One of five levels has been lost, and the player stands at the first again.</summary>
    public void RestartFiveLevels()
    {
        if (EventLevelDocument is null)
            return;
        ForgetFiveLevels();
        LoadEventLevelRecords(PlayedEventName);
    }

    /// <summary>The tournament is over: nothing of it stays stored, and its button leaves the map.</summary>
    public void DeleteTournamentProgress()
    {
        if (EventLevelDocument is null)
            return;
        DeleteEventRows(nameof(TournamentType.Level_5), nameof(TournamentType.Level_10));
        LevelTournamentManager.DeleteStored();
        var map = MapController.Instance;
        // On the map of a season, the event levels are those of the season.
        if (map == null || map.State.IsSeason)
            return;
        map.HideLevelTournamentButtons();
        LastUnlockedEventLevel = 1;
    }

    private void DeleteEventRows(params string[] eventNames)
    {
        LevelRows(true).Where(row => eventNames.Contains(LevelRecordFormat.EventOf(row))).Remove();
        SaveLevelFile(ofEvents: true);
    }
}
