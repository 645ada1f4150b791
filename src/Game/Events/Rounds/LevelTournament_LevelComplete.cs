using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window after a won level of the ten-level tournament.</summary>
public sealed class LevelTournament_LevelComplete : Component
{
    /// <summary>The record of the level just won.</summary>
    public static LevelData? levData;
}
