namespace Pelloria.Game;

/// <summary>Announces a tournament that counts in the leagues.</summary>
public sealed class LeagueTournamentRow : EventRow
{
    public string Id = "",
        TournamentName = "",
        Duration = "";

    /// <summary>
    /// How many percent of a list rise into the next league, and how many fall: "Bronze_20;Silver_15".
    /// </summary>
    public string UpgradeValue = "",
        DegradeValue = "";

    /// <summary>So many points a player must win first to get in.</summary>
    public int MinimumScore;

    /// <summary>Players who have a place, and how many can have one.</summary>
    public int UserCount,
        UserLimit;

    /// <summary>So many players share a list; 0 if all do.</summary>
    public int SloatLimit;

    /// <summary>Players who have a place, for each league.</summary>
    public int League1UserCount,
        League2UserCount,
        League3UserCount,
        League4UserCount,
        League5UserCount;
}

/// <summary>A player's place in a tournament that counts in the leagues.</summary>
public sealed class LeaguePlaceRow
{
    public string Unique_Id = "",
        Tournament_Id = "",
        TournamentName = "",
        UserName = "",
        StartTime = "",
        EndTime = "",
        SlotTime = "",
        League = "";

    /// <summary>1 once the player has taken the prize.</summary>
    public int isClaim;

    /// <summary>The list in which the player stands, from 1.</summary>
    public int SlotNo;

    public int Score;

    /// <summary>The device on which the prize was taken.</summary>
    public string? ClaimedBy;
}
