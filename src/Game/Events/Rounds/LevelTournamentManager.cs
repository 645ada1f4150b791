using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tournament over five or ten levels of its own.</summary>
public sealed class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    public int CurrentLevelProgress = 1;
    public LevelTournament CurrentTournamentDetails = new();

    /// <summary>Part and slot of the running tournament; they choose its levels.</summary>
    public int currentPartId = 1, currentSlotId = 1;

    public void InitLevelTournament()
    {
    }

    /// <summary>A tournament runs, and the player may join it.</summary>
    public void StartLevelTournament(LevelTournamentDetails row) => EventsToCome.Note($"{row.EventType} {row.Id} until {row.EndDate}: {row.Rewards}");

    public void SetLevelStatus(int level, int status)
    {
    }

    /// <summary>One has begun (true) or ended.</summary>
    public static event Action<TournamentTypes, bool>? OnTournamentStartEvent;

    public void TellStart(TournamentTypes type, bool isStart) => Listeners.Call(OnTournamentStartEvent, type, isStart);

    /// <summary>The map shows the tournament's own levels.</summary>
    public void StartTournamentLevels()
    {
    }
}
