using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes a colour bomb sparkle from time to time.</summary>
public sealed class highLightButterfly : Component
{
}
