namespace Pelloria.Game;

public enum KeyType
{
    live = 1,
    test = 2,
}

/// <summary>One named value chosen for a build.</summary>
public sealed class BuildValue
{
    public string _fieldName = "";
    public string _fieldValue = "";
    public KeyType _keyType = KeyType.live;
}

/// <summary>Content of "VerificationData": the flat list of a build's named values.</summary>
public sealed class BuildValues
{
    public List<BuildValue> AllVerificationKeysData = [];
}

public sealed class PluginKey
{
    public string _keyField = "";
    public string _keyFieldValue = "";
}

/// <summary>The keys of one platform package.</summary>
public sealed class PluginKeys
{
    public string _MainField = "";
    public List<PluginKey> _KeyFields = [];
    public bool subFieldslistFoldOut = true;

    public PluginKeys()
    {
    }

    public PluginKeys(string mainField, List<PluginKey> keyFields)
    {
        _MainField = mainField;
        _KeyFields = keyFields;
    }
}

/// <summary>All package keys of a build.</summary>
public sealed class AllPluginKeys
{
    public string _CurrentPlatform = "";
    public KeyType _KeyType = KeyType.live;
    public List<PluginKeys> _EnabledkeysDetails = [];
    public bool KeyAdded;
}

/// <summary>Content of "AllKeys".</summary>
public sealed class BuildKeys
{
    public AllPluginKeys AllKeysData = new();
}

// ---- Records of the tool that writes the two files; the running game does not read them ----

public sealed class PlatformAndKeyType
{
    public string Platform = "";
    public List<KeyType> KeyTypes = [];
}

public sealed class AddedKeys
{
    public PluginKeys Keys = new();
    public List<PlatformAndKeyType> Platforms = [];
}

public sealed class AddedKeysForm
{
    public bool AddLiveKey;
    public bool AddTestKey;
    public List<AllPluginKeys> AllKeys = [];
    public PluginKeys NewPlugin = new();
    public PluginKeys TestPlugin = new();
}

public enum BuildEditorPage
{
    EditWindow = 0,
    AddKeys = 1,
    Verification = 2,
    AddMultipleKeys = 3,
}

public sealed class BuildEditorState
{
    public List<string> AllPlatforms = [];
    public List<PluginKeys> Plugins = [];
    public List<AllPluginKeys> AllKeys = [];
    public List<BuildValue> AllValues = [];
    public KeyType SelectedKeyType = KeyType.live;
    public int SelectedPlatform;
    public string CrossIcon = "";
    public string PlusIcon = "";
    public bool IsListUnfolded;
    public bool IsPlatformUnfolded;
    public BuildEditorPage CurrentPage;
}
