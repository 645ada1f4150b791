namespace Pelloria.Game;

/// <summary>A player's place in a tournament that counts in the leagues.</summary>
public sealed class LeaguePlaceRow : SlotPlaceRow
{
    /// <summary>What brings points: "Blast" or "Star".</summary>
    public string TournamentName = "";

    /// <summary>
    /// Number of the slot and beginning of the tournament in one text, by which the list of the players is found.
    /// </summary>
    public string SlotTime = "";

    /// <summary>The league in which the player competes, such as "Bronze".</summary>
    public string League = "";
}
