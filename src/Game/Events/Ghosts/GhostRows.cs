namespace Pelloria.Game;

/// <summary>Announces a tournament of ghosts.</summary>
public sealed class GhostTournamentRow
{
    public string Tournament_Id = "",
        StartDate = "",
        EndDate = "",
        SloatStartTime = "",
        Duration = "";

    /// <summary>Players who have a place, and how many can have one.</summary>
    public int UserCount,
        UserLimit;

    /// <summary>So many players share a list; 0 if all do.</summary>
    public int SloatLimit;

    /// <summary>The prizes for five groups of places, the best first.</summary>
    public string Reward_1 = "",
        Reward_2 = "",
        Reward_3 = "",
        Reward_4 = "",
        Reward_5 = "";
}

/// <summary>A player's place in a tournament of ghosts.</summary>
public sealed class GhostPlaceRow
{
    public string Unique_Id = "",
        Tournament_Id = "",
        UserName = "",
        StartTime = "",
        EndTime = "";
    public int Score;

    /// <summary>1 once the player has taken the prize.</summary>
    public int isClaim;

    /// <summary>The list in which the player stands, from 1.</summary>
    public int SlotNo;

    /// <summary>The device on which the prize was taken.</summary>
    public string? ClaimedBy;
}
