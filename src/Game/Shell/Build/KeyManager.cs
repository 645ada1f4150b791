using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Answers for the values chosen per build: version, store, switches, keys. Read once, at the very start.</summary>
public sealed class KeyManager : Component
{
    private const string ObjectName = "AllKeysManager";

    private static KeyManager? _instance;

    public AllEnabledKeys AllPluginKeys = new();
    public List<VerificationDetails> AllVerificationData = [];
    public bool isTestModeKeys;

    public static KeyManager Instance
    {
        get
        {
            if (_instance == null) Initialize();
            return _instance!;
        }
    }

    public static void Initialize()
    {
        var holder = Stage.Current.Find(ObjectName);
        if (holder == null) holder = new SceneObject(ObjectName);
        _instance = holder.GetOrAdd<KeyManager>();
    }

    protected override void OnCreate()
    {
        if (_instance != null && _instance != this) Destroy(this);
        else _instance = this;
    }

    protected override void OnEnable()
    {
        if (_instance == this) GetKeysData();
    }

    protected override void OnStart() => Object.OutlivesScenes = true;

    public void GetKeysData()
    {
        var keys = GameData.Load<AllKeysAsset>("AllKeys");
        if (keys is null)
        {
            Log.Error("Keymanager keys asset null");
        }
        else
        {
            AllPluginKeys = keys.AllKeysData;
            isTestModeKeys = AllPluginKeys._KeyType == KeyType.test;
        }

        var values = GameData.Load<AllVerificationDetails>("VerificationData");
        if (values is null) Log.Error("Keymanager verification asset null");
        else AllVerificationData = values.AllVerificationKeysData;
    }

    public bool GetFieldValue_bool(string fieldName, bool DefaultValue) =>
        bool.TryParse(Value(fieldName), out var value) ? value : DefaultValue;

    public int GetFieldValue_int(string FieldName, int DefaultValue) => Value(FieldName).TryParseInt(DefaultValue);

    public float GetFieldValue_float(string FieldName, float DefaultValue) => Value(FieldName).TryParseFloat(DefaultValue);

    public string GetFieldValue_string(string FieldName, string DefaultValue) =>
        Value(FieldName) is { Length: > 0 } value ? value : DefaultValue;

    public string GetPlugInKey(string plugInName, string keyName, string DefaultValue)
    {
        var package = AllPluginKeys._EnabledkeysDetails.Find(p => p._MainField == plugInName);
        return package?._KeyFields.Find(k => k._keyField == keyName)?._keyFieldValue ?? DefaultValue;
    }

    private string? Value(string name) => AllVerificationData.Find(v => v._fieldName == name)?._fieldValue;
}
