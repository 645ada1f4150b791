namespace Pelloria.Game;

/// <summary>A player in the list of a tournament, or of a level's best scores.</summary>
/// <param name="SlotNumber">The slot in which they compete; 0 for a list that has no slots.</param>
public sealed record TournamentPlayer(string PlayerId, string Name, int Score, int SlotNumber = 0)
{
    public bool IsMe => PlayerId == UserProfile.PlayerId;
}
