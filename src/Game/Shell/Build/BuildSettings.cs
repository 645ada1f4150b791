using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows what was chosen for this build: its values, such as version, store and switches, and the keys with which
/// packages in it reach their services. Each has a name. They are read from two data files as the game begins.
/// </summary>
public sealed class BuildSettings : Singleton<BuildSettings>
{
    /// <summary><see cref="PlayerFolder"/> keeps its names: progress lies there.</summary>
    public const string GameName = "Pelloria";

    /// <summary>The keys of packages. <see cref="GetPluginKey"/> finds one of them.</summary>
    public BuildKeys Keys { get; private set; } = new();

    /// <summary>All else that was chosen. <see cref="GetText"/> and its like find one of them.</summary>
    public List<BuildValue> AllValues { get; internal set; } = [];

    /// <summary>Reads the files now, if nobody has asked for a value yet.</summary>
    public static void Initialize() => _ = Instance;

    protected override void OnEnable() => ReadFiles();

    public void ReadFiles()
    {
        Keys = Load<BuildKeysFile>("AllKeys")?.Keys ?? Keys;
        AllValues = Load<BuildValues>("VerificationData")?.All ?? AllValues;
    }

    private static T? Load<T>(string file)
        where T : class
    {
        var content = GameData.Load<T>(file);
        if (content is null)
            Log.Error($"{file}.json is missing or wrong");
        return content;
    }

    public bool GetBool(string name, bool defaultValue) =>
        bool.TryParse(Value(name), out var value) ? value : defaultValue;

    public int GetInt(string name, int defaultValue) => Value(name).ToIntOrDefault(defaultValue);

    public float GetFloat(string name, float defaultValue) => Value(name).ToFloatOrDefault(defaultValue);

    public string GetText(string name, string defaultValue) =>
        Value(name) is { Length: > 0 } value ? value : defaultValue;

    public string GetPluginKey(string packageName, string keyName, string defaultValue)
    {
        var package = Keys.Packages.Find(one => one.Package == packageName);
        return package?.Keys.Find(key => key.Name == keyName)?.Value ?? defaultValue;
    }

    private string? Value(string name) => AllValues.Find(value => value.Name == name)?.Value;
}
