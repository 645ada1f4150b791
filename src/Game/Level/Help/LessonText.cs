using System.Numerics;
using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>The text box of a step.</summary>
public sealed class LessonText
{
    [JsonPropertyName("TextID")]
    public string TextId = "";

    /// <summary>Below the board, unless the lesson needs another place.</summary>
    [JsonPropertyName("BoxPosition")]
    public OrientedPlace Place = new() { Portrait = new Vector2(0, -420), Landscape = new Vector2(20, -285) };
}
