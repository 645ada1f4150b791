using System.Numerics;
using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>What a step of a lesson tells the player, and where its text box stands.</summary>
public sealed class LessonText
{
    [JsonPropertyName("TextID")]
    public string TextId = "";

    /// <summary>
    /// Below the board, or in a wide window over its lower edge, unless the lesson needs another place.
    /// </summary>
    [JsonPropertyName("BoxPosition")]
    public OrientedPlace Place = new() { Portrait = new Vector2(0, -420), Landscape = new Vector2(20, -285) };
}
