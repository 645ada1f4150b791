using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the tournament over five or ten levels ends. There are three ways, and each includes the one before it:
/// <list type="number">
/// <item><see cref="CloseLevels"/>: the levels can't be played any more. They may return in a harder form.</item>
/// <item><see cref="Reset"/>: they will not return.</item>
/// <item><see cref="End"/>: its clocks stop, whatever time is left, and the game looks for the next event.</item>
/// </list>
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>What the levels have brought to other tournaments counts now.</summary>
    internal void CloseLevels()
    {
        // Comes first: the rest forgets the tournament and its points.
        PointBanks.PayOut();
        CurrentTournament = new LevelTournament();
        Events.LeaveTournament();
        LevelTournamentProgress.DeleteAll();
    }

    internal void Reset()
    {
        CloseLevels();
        LevelTournamentEnd.Delete();
        StoredLevelTournament.ClearAnnounced();
        StoredTournamentRepeat.Delete();
        TournamentRepeatCounter.Delete();
        Events.DeactivateLevelTournament();
    }

    public void End()
    {
        LevelTournamentClock.Instance.Clear();
        RepeatTournamentClock.Instance.Clear();
        // Levels only become harder once the player has won them.
        if (TournamentRepeatCounter.AreLevelsHarder)
            MarkFinished();
        Reset();
        EventSearchSchedule.OnEventEnded();
    }

    /// <summary>
    /// The player has won the levels, and is done with this tournament: it does not begin again while its row runs on,
    /// not even if the clock is set back.
    /// </summary>
    internal static void MarkFinished() => Settings.SetInt(LevelTournamentSearch.FinishedKey, StoredId);
}
