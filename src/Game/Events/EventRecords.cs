namespace Pelloria.Game;

/// <summary>What all rows of events have in common. Times are UTC; versions of the game that a row excludes ignore it.</summary>
public abstract class EventRow
{
    public string StartDate = "", EndDate = "";
    public string GoogleExcludeVersions = "", IosExcludeVersions = "", AmazonExcludeVersions = "", SamsungExcludeVersions = "";
}

/// <summary>An event that is known by a number.</summary>
public abstract class NumberedEventRow : EventRow
{
    public int Id, TotalUsers;
    public string Rewards = "";
}

/// <summary>A tournament over five or ten levels of its own, as the cloud has it.</summary>
public sealed class LevelTournamentRow : NumberedEventRow
{
    public int UserLimit;

    /// <summary>The name of a kind of tournament, or "Random".</summary>
    public string EventType = "";
}

/// <summary>A tournament for wins in a row. The rewards of its crowns are divided by ";".</summary>
public sealed class TrophyTournamentRow : NumberedEventRow
{
    /// <summary>Players beyond this level take no part; 0 for no limit.</summary>
    public int UptoLevels;
}

/// <summary>Gift boxes on coming levels.</summary>
public sealed class LevelGiftEventRow : NumberedEventRow
{
    public int UserLimit;

    /// <summary>How far ahead the box of wood, silver and gold may stand: "least_most" levels.</summary>
    public string Level_CapLimit_1 = "", Level_CapLimit_2 = "", Level_CapLimit_3 = "";

    public int Gifts_3_Completed, Gifts_2_Completed, Gifts_1_Completed;
    public float Duration;
}

/// <summary>A tournament that counts in the leagues.</summary>
public sealed class LeagueTournamentRow : EventRow
{
    public string Id = "", TournamentName = "", Duration = "", UpgradeValue = "", DegradeValue = "";

    /// <summary>Points with which a player gets in.</summary>
    public int MinimumScore;

    public int UserCount, UserLimit, SloatLimit;
    public int League1UserCount, League2UserCount, League3UserCount, League4UserCount, League5UserCount;
}

/// <summary>A player's place in such a tournament.</summary>
public sealed class LeaguePlaceRow
{
    public string Unique_Id = "", Tournament_Id = "", TournamentName = "", UserName = "", StartTime = "", EndTime = "", SlotTime = "", League = "";
    public int isClaim, SlotNo, Score;

    /// <summary>The device on which the prize was taken.</summary>
    public string? ClaimedBy;
}

/// <summary>A tournament of ghosts.</summary>
public sealed class GhostTournamentRow
{
    public string Tournament_Id = "", StartDate = "", EndDate = "", SloatStartTime = "", Duration = "";
    public int UserCount, UserLimit, SloatLimit;

    /// <summary>For the five groups of places, the best first.</summary>
    public string Reward_1 = "", Reward_2 = "", Reward_3 = "", Reward_4 = "", Reward_5 = "";
}

/// <summary>A player's place in it.</summary>
public sealed class GhostPlaceRow
{
    public string Unique_Id = "", Tournament_Id = "", UserName = "", StartTime = "", EndTime = "";
    public int Score, isClaim, SlotNo;
    public string? ClaimedBy;
}

public enum LeagueType
{
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Emerald = 4,
    Ruby = 5,
}
