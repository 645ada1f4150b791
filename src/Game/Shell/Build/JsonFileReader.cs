using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelloria.Game;

/// <summary>Reads single lists out of a JSON file among the game's data.</summary>
public sealed class JsonFileReader(string fileName)
{
    public string Text = GameData.ReadText(fileName) ?? "";

    /// <returns>Null if the file is missing or wrong, or has no list of that name.</returns>
    public JsonArray? GetArray(string key)
    {
        try
        {
            return (JsonNode.Parse(Text) as JsonObject)?[key] as JsonArray;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
