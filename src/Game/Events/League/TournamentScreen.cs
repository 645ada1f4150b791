using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of the tournament for blasts.</summary>
public sealed class TournamentScreen : Component
{
    /// <summary>When it closes, what else the map has to tell may follow.</summary>
    public bool callOtherPopup;
}
