using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Announces a tournament of ghosts.</summary>
public sealed class GhostTournamentRow
{
    internal const string IdColumn = "Tournament_Id",
        PlayersColumn = "UserCount";

    /// <summary>From 1.</summary>
    [Column(IdColumn)]
    public int Id;

    /// <summary>In UTC, such as 2026-05-01 18:30:00.</summary>
    public string StartDate = "",
        EndDate = "";

    /// <summary>Players who have a place.</summary>
    [Column(PlayersColumn)]
    public int Players;

    /// <summary>How many players can have a place.</summary>
    [Column("UserLimit")]
    public int PlayerLimit;

    /// <summary>
    /// How many players compete with each other in one slot; 0 if all do. The cloud's table has this misspelt name.
    /// </summary>
    [Column("SloatLimit")]
    public int SlotSize;

    /// <summary>The prizes for five groups of places, the best first.</summary>
    public string Reward_1 = "",
        Reward_2 = "",
        Reward_3 = "",
        Reward_4 = "",
        Reward_5 = "";
}

/// <summary>A player's place in a tournament of ghosts.</summary>
public sealed class GhostPlaceRow : SlotPlaceRow;
