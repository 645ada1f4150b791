using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Its window.</summary>
public sealed class StartupScreen : Component
{
    public string lastScreen = "";
}
