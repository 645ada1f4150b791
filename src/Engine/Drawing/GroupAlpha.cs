namespace Pelloria.Engine;

/// <summary>Common opacity of all below, and whether presses reach it.</summary>
public sealed class GroupAlpha : Component
{
    public float Alpha { get; set; } = 1;

    public bool TakesTouches { get; set; } = true;
}
