using System.Numerics;
using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>A place from the middle of the screen, for each way the screen is laid out.</summary>
public sealed class OrientedPlace
{
    public Vector2 Portrait;

    [JsonPropertyName("LandScape")]
    public Vector2 Landscape;

    public Vector2 For(Orientation orientation) => orientation == Orientation.Landscape ? Landscape : Portrait;
}
