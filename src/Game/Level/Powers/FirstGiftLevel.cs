namespace Pelloria.Game;

/// <summary>From which level on daily gifts unlock a power, if no level has done so before.</summary>
/// <param name="Reached">Gifts may hold the power once the player has reached this level.</param>
/// <param name="OrPlaying">They also may while the player plays this level; null for no such level.</param>
internal sealed record FirstGiftLevel(int Reached, int? OrPlaying = null)
{
    internal bool IsReached => UserProfile.LastUnlockedLevel >= Reached || UserProfile.CurrentLevel == OrPlaying;
}
