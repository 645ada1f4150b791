using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>From which level on gifts may hold a power.</summary>
/// <param name="Reached">From the time on when the player has reached this level.</param>
/// <param name="OrPlaying">Already while the player plays this level; null if there is none.</param>
internal sealed record FirstGiftLevel(int Reached, int? OrPlaying = null);
