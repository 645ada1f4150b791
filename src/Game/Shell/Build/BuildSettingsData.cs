namespace Pelloria.Game;

public enum KeyType
{
    live = 1,
    test = 2,
}

/// <summary>One named value chosen for a build.</summary>
public sealed class VerificationDetails
{
    public string _fieldName = "";
    public string _fieldValue = "";
    public KeyType _keyType = KeyType.live;
}

/// <summary>Content of "VerificationData": the flat list of a build's named values.</summary>
public sealed class AllVerificationDetails
{
    public List<VerificationDetails> AllVerificationKeysData = [];
}

public sealed class KeyFieldData
{
    public string _keyField = "";
    public string _keyFieldValue = "";
}

/// <summary>The keys of one platform package.</summary>
public sealed class PredefinedFields
{
    public string _MainField = "";
    public List<KeyFieldData> _KeyFields = [];
    public bool subFieldslistFoldOut = true;

    public PredefinedFields()
    {
    }

    public PredefinedFields(string MainField, List<KeyFieldData> KeyFields)
    {
        _MainField = MainField;
        _KeyFields = KeyFields;
    }
}

/// <summary>All package keys of a build.</summary>
public sealed class AllEnabledKeys
{
    public string _CurrentPlatform = "";
    public KeyType _KeyType = KeyType.live;
    public List<PredefinedFields> _EnabledkeysDetails = [];
    public bool KeyAdded;
}

/// <summary>Content of "AllKeys".</summary>
public sealed class AllKeysAsset
{
    public AllEnabledKeys AllKeysData = new();
}

// ---- Records of the tool that writes the two files; the running game does not read them ----

public sealed class PlatformAndKeyType
{
    public string Platform = "";
    public List<KeyType> keytypesToAdd = [];
}

public sealed class AddKeysTestData
{
    public PredefinedFields FieldToAdd = new();
    public List<PlatformAndKeyType> PlatformData = [];
}

public sealed class KeysTestModule
{
    public bool AddLiveKey;
    public bool AddTestKey;
    public List<AllEnabledKeys> AllKeys = [];
    public PredefinedFields tempField = new();
    public PredefinedFields _TempFieldTest = new();
}

public enum currentState
{
    EditWindow = 0,
    AddKeys = 1,
    Verification = 2,
    AddMultipleKeys = 3,
}

public sealed class FieldsManager
{
    public List<string> AllPlatforms = [];
    public List<PredefinedFields> MainFields = [];
    public List<AllEnabledKeys> AllEnabledKeysDetails = [];
    public List<VerificationDetails> VerificationData = [];
    public KeyType CurrentSelectedkeyType = KeyType.live;
    public int currentSelectedPlatform;
    public string crossIcon = "";
    public string plusIcon = "";
    public bool listEditingFoldOut;
    public bool platformEditingFoldOut;
    public currentState CurrentWindowState;
}
