using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of the tournament for stars.</summary>
public sealed class StarTournamentScreen : Component
{
    public bool callOtherPopup;
}
