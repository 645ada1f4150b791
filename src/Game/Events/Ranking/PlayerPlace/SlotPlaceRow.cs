using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A player's place in a tournament whose players are divided into slots, groups that compete with each other.
/// </summary>
public abstract class SlotPlaceRow
{
    internal const string PrizeTakenColumn = "isClaim";

    [Column("Unique_Id")]
    public string PlayerId = "";

    /// <summary>A number. The table has it as text, for it is a part of the key.</summary>
    [Column("Tournament_Id")]
    public string TournamentId = "";

    /// <summary>The player's name in the list.</summary>
    public string UserName = "";

    /// <summary>When the tournament began, as its own row had it when the player joined.</summary>
    public string StartTime = "";

    /// <summary>When it ends, as its own row had it when the player joined.</summary>
    public string EndTime = "";

    /// <summary>From 1.</summary>
    [Column("SlotNo")]
    public int Slot;

    public int Score;

    /// <summary>The player has taken the prize, or seen that there is none.</summary>
    [Column(PrizeTakenColumn)]
    public bool IsPrizeTaken;

    /// <summary>The device on which the prize was taken; null if none has asked for it.</summary>
    public string? ClaimedBy;

    internal int TournamentNumber => TournamentId.ToIntOrDefault(0);
}
