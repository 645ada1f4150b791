using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps its object when another scene is loaded.</summary>
public sealed class PersistentObject : Component
{
    protected override void OnStart() => Object.OutlivesScenes = true;
}
