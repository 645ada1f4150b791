using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// Content of "VerificationData.json": all values that were chosen for this build. <see cref="BuildSettings"/> answers
/// for them.
/// </summary>
public sealed class BuildValues
{
    [JsonPropertyName("AllVerificationKeysData")]
    public List<BuildValue> All = [];
}

/// <summary>One value by its name: "Version", "1.8.8".</summary>
public sealed class BuildValue
{
    [JsonPropertyName("_fieldName")]
    public string Name = "";

    [JsonPropertyName("_fieldValue")]
    public string Value = "";

    [JsonPropertyName("_keyType")]
    public KeyType KeyType = KeyType.Live;
}
