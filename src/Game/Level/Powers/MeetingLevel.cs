using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>When the player meets a power.</summary>
/// <param name="Reached">Once this level has been reached.</param>
/// <param name="OrPlaying">Or already while this level is played.</param>
internal sealed record MeetingLevel(int Reached, int? OrPlaying = null);
