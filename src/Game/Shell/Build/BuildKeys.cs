using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>Content of "AllKeys.json".</summary>
public sealed class BuildKeysFile
{
    [JsonPropertyName("AllKeysData")]
    public BuildKeys Keys = new();
}

/// <summary>
/// The keys with which packages in this build reach their services. <see cref="BuildSettings"/> finds one of them.
/// </summary>
public sealed class BuildKeys
{
    [JsonPropertyName("_CurrentPlatform")]
    public string Platform = "";

    [JsonPropertyName("_KeyType")]
    public KeyType KeyType = KeyType.Live;

    [JsonPropertyName("_EnabledkeysDetails")]
    public List<PackageKeys> Packages = [];

    /// <summary>
    /// A mark that the makers' own tool may leave in the file. Without this member <see cref="GameData"/> would refuse
    /// such a file.
    /// </summary>
    public bool KeyAdded;
}

/// <summary>Whether a key is for players or for tests.</summary>
public enum KeyType
{
    Live = 1,
    Test = 2,
}

/// <summary>The keys of one package, such as the one for advertisements.</summary>
public sealed class PackageKeys
{
    [JsonPropertyName("_MainField")]
    public string Package = "";

    [JsonPropertyName("_KeyFields")]
    public List<PackageKey> Keys = [];

    /// <summary>Whether that tool shows this list unfolded: a member that such files need, too.</summary>
    [JsonPropertyName("subFieldslistFoldOut")]
    public bool IsUnfolded = true;
}

/// <summary>One key of a package, by its name.</summary>
public sealed class PackageKey
{
    [JsonPropertyName("_keyField")]
    public string Name = "";

    [JsonPropertyName("_keyFieldValue")]
    public string Value = "";
}
