using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks an effect whose place among others was set by hand. It does nothing itself.</summary>
public sealed class HandSortedEffect : Component { }
