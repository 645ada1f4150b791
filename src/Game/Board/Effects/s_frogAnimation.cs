using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of a frog on its spring.</summary>
public sealed class s_frogAnimation : Component
{
    public bool JumpAnimationRunning;
}
