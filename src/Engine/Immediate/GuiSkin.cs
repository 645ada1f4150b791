namespace Pelloria.Engine;

/// <summary>Colours and letters of immediate controls.</summary>
public sealed record GuiSkin
{
    public static readonly GuiSkin Default = new();

    public Color Window { get; init; } = Color.Parse("#f3ecfa");

    public Color Title { get; init; } = Color.Parse("#5a1aa8");

    public Color Button { get; init; } = Color.Parse("#7d3fb0");

    public Color ButtonText { get; init; } = Color.White;

    public Color Field { get; init; } = Color.White;

    public Color Edge { get; init; } = Color.Parse("#b79ad0");

    public Color Text { get; init; } = Color.Parse("#35143f");

    /// <summary>Font size in points. A text that is too long has slightly smaller letters.</summary>
    public float FontSize { get; init; } = 11;
}
