using System.Text.Json.Serialization;

namespace Pelloria.Game;

// Content of the two data files with values and keys of a build.

/// <summary>Whether a key is for players or for tests.</summary>
public enum KeyType
{
    Live = 1,
    Test = 2,
}

/// <summary>Content of "VerificationData.json": all values of a build.</summary>
public sealed class BuildValues
{
    [JsonPropertyName("AllVerificationKeysData")]
    public List<BuildValue> All = [];
}

/// <summary>
/// One value chosen for a build, by its name: "Version", "1.8.8". <see cref="KeyManager"/> answers for them.
/// </summary>
public sealed class BuildValue
{
    [JsonPropertyName("_fieldName")]
    public string Name = "";

    [JsonPropertyName("_fieldValue")]
    public string Value = "";

    [JsonPropertyName("_keyType")]
    public KeyType KeyType = KeyType.Live;
}

/// <summary>Content of "AllKeys.json".</summary>
public sealed class BuildKeys
{
    [JsonPropertyName("AllKeysData")]
    public AllPluginKeys All = new();
}

/// <summary>The keys of all packages in a build.</summary>
public sealed class AllPluginKeys
{
    [JsonPropertyName("_CurrentPlatform")]
    public string Platform = "";

    [JsonPropertyName("_KeyType")]
    public KeyType KeyType = KeyType.Live;

    [JsonPropertyName("_EnabledkeysDetails")]
    public List<PluginKeys> Plugins = [];

    /// <summary>A mark of the tool that writes the file. The game doesn't read it.</summary>
    public bool KeyAdded;
}

/// <summary>The keys of one package, such as the one for advertisements.</summary>
public sealed class PluginKeys
{
    [JsonPropertyName("_MainField")]
    public string Plugin = "";

    [JsonPropertyName("_KeyFields")]
    public List<PluginKey> Keys = [];

    /// <summary>How the tool that writes the file shows this list. The game doesn't read it.</summary>
    [JsonPropertyName("subFieldslistFoldOut")]
    public bool IsUnfolded = true;
}

/// <summary>One key of a package, by its name.</summary>
public sealed class PluginKey
{
    [JsonPropertyName("_keyField")]
    public string Name = "";

    [JsonPropertyName("_keyFieldValue")]
    public string Value = "";
}
