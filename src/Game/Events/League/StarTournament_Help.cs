using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells that a level won before can still bring stars for the tournament.</summary>
public sealed class StarTournament_Help : Component
{
    public LevelData? thisLevelData;
}
