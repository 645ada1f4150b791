/*
 * Keeps one registered component for the whole game. The first use of Instance finds or makes its
 * object, OnCreate settles which copy stays, and OnEnable lets only that copy read the files. The
 * typed getters share one lookup by name and fall back to the caller's default; keys of packages
 * lie in a list of their own.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the values that were chosen for this build, by their names: version, store, switches, keys. They are read from
/// two data files as the game begins.
/// </summary>
public sealed class KeyManager : Component
{
    private const string ObjectName = "AllKeysManager";

    private static KeyManager? registered;

    public AllPluginKeys Keys { get; private set; } = new();

    public List<BuildValue> AllValues { get; internal set; } = [];

    /// <summary>The keys are those for tests, not for players.</summary>
    public bool HasTestKeys => Keys.KeyType == KeyType.Test;

    public static KeyManager Instance
    {
        get
        {
            if (registered == null)
                Initialize();
            return registered!;
        }
    }

    public static void Initialize()
    {
        var holder = Stage.Current.Find(ObjectName);
        if (holder == null)
            holder = new SceneObject(ObjectName);
        registered = holder.GetOrAdd<KeyManager>();
    }

    protected override void OnCreate()
    {
        // The copy registered first stays, with the values it has read; a later one removes
        // itself.
        if (registered != null && registered != this)
            Destroy(this);
        else
            registered = this;
    }

    protected override void OnEnable()
    {
        if (registered == this)
            ReadFiles();
    }

    /// <summary>
    /// Keeps the values across a change of scene, so the files needn't be read again.
    /// </summary>
    protected override void OnStart() => Object.OutlivesScenes = true;

    public void ReadFiles()
    {
        // Each file is handled by itself: if one fails, its earlier content stays and the other is
        // still read.
        var keys = GameData.Load<BuildKeys>("AllKeys");
        if (keys is null)
            Log.Error("AllKeys.json is missing or wrong");
        else
            Keys = keys.All;

        var values = GameData.Load<BuildValues>("VerificationData");
        if (values is null)
            Log.Error("VerificationData.json is missing or wrong");
        else
            AllValues = values.All;
    }

    /// <summary>
    /// "True" and "false" count in upper or lower case; "1" or a missing value gives the default.
    /// </summary>
    public bool GetBool(string name, bool defaultValue) =>
        bool.TryParse(Value(name), out var value) ? value : defaultValue;

    public int GetInt(string name, int defaultValue) => Value(name).ToIntOrDefault(defaultValue);

    public float GetFloat(string name, float defaultValue) => Value(name).ToFloatOrDefault(defaultValue);

    /// <summary>
    /// An empty text counts as missing here, whereas GetPluginKey returns an empty key as it is.
    /// </summary>
    public string GetText(string name, string defaultValue) =>
        Value(name) is { Length: > 0 } value ? value : defaultValue;

    public string GetPluginKey(string plugInName, string keyName, string defaultValue)
    {
        var package = Keys.Plugins.Find(one => one.Plugin == plugInName);
        return package?.Keys.Find(key => key.Name == keyName)?.Value ?? defaultValue;
    }

    /// <summary>
    /// Names must match exactly, and the first of two equal names wins; null if there is none.
    /// </summary>
    private string? Value(string name) => AllValues.Find(value => value.Name == name)?.Value;
}
