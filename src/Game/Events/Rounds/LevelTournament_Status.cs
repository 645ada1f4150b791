using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window that tells how a tournament over levels has gone.</summary>
public sealed class LevelTournament_Status : Component
{
    public bool IsCompletePopup;
}
