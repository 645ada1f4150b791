using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What designers set without a compiler: the files under "content/data", by name.</summary>
public static class GameData
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        // A name that is misspelt in a file is reported, not passed over.
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(), new PlaceConverter() },
    };

    /// <summary>A record from "NAME.json"; null if the file is missing or wrong.</summary>
    public static T? Load<T>(string name)
        where T : class
    {
        if (ReadText(name) is not { } text)
            return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text, Format);
        }
        catch (JsonException e)
        {
            Log.Error($"content/data/{name}.json cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>The text of a data file; null if it is missing.</summary>
    public static string? ReadText(string name) => Resources.ReadText("data/" + name);

    /// <summary>Places are written as [x, y].</summary>
    private sealed class PlaceConverter : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y]
                ? new Vector2(x, y)
                : throw new JsonException("A place is written as [x, y]");

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new[] { value.X, value.Y }, options);
    }
}
