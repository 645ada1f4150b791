namespace Pelloria.Game;

// Content of the two data files with values and keys of a build. The fields have the names that stand in those files.

/// <summary>Whether a key is for players or for tests.</summary>
public enum KeyType
{
    live = 1,
    test = 2,
}

/// <summary>
/// One value chosen for a build, by its name: "Version", "1.8.8". <see cref="KeyManager"/> answers for them.
/// </summary>
public sealed class BuildValue
{
    public string _fieldName = "";
    public string _fieldValue = "";
    public KeyType _keyType = KeyType.live;
}

/// <summary>Content of "VerificationData.json": all values of a build.</summary>
public sealed class BuildValues
{
    public List<BuildValue> AllVerificationKeysData = [];
}

/// <summary>One key of a package, by its name.</summary>
public sealed class PluginKey
{
    public string _keyField = "";
    public string _keyFieldValue = "";
}

/// <summary>The keys of one package, such as the one for advertisements.</summary>
public sealed class PluginKeys
{
    public string _MainField = "";
    public List<PluginKey> _KeyFields = [];
    public bool subFieldslistFoldOut = true;

    public PluginKeys() { }

    public PluginKeys(string mainField, List<PluginKey> keyFields)
    {
        _MainField = mainField;
        _KeyFields = keyFields;
    }
}

/// <summary>The keys of all packages in a build.</summary>
public sealed class AllPluginKeys
{
    public string _CurrentPlatform = "";
    public KeyType _KeyType = KeyType.live;
    public List<PluginKeys> _EnabledkeysDetails = [];
    public bool KeyAdded;
}

/// <summary>Content of "AllKeys.json".</summary>
public sealed class BuildKeys
{
    public AllPluginKeys AllKeysData = new();
}
