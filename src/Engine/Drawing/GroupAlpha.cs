namespace Pelloria.Engine;

/// <summary>Opacity of its object with all below that, and whether presses reach them.</summary>
public sealed class GroupAlpha : Component
{
    public float Alpha { get; set; } = 1;

    public bool TakesTouches { get; set; } = true;
}
