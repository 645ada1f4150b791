using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks the level's screen, and does nothing.</summary>
public sealed class LevelScreenMarker : Component { }
