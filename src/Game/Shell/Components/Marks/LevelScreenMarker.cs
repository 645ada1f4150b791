using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A mark that a template can give to the level's screen. Nothing in this edition looks for it.</summary>
public sealed class LevelScreenMarker : Component { }
