namespace Pelloria.Game;

// The state of the makers' tool with which the values of a build are chosen. The tool writes the files of
// BuildSettingsData.cs. The game itself reads none of this.

/// <summary>A platform, and the kinds of keys it has.</summary>
public sealed class PlatformAndKeyType
{
    public string Platform = "";
    public List<KeyType> KeyTypes = [];
}

/// <summary>Keys of a package that was added, and the platforms that get them.</summary>
public sealed class AddedKeys
{
    public PluginKeys Keys = new();
    public List<PlatformAndKeyType> Platforms = [];
}

/// <summary>The form in which a package is added.</summary>
public sealed class AddedKeysForm
{
    public bool AddLiveKey;
    public bool AddTestKey;
    public List<AllPluginKeys> AllKeys = [];
    public PluginKeys NewPlugin = new();
    public PluginKeys TestPlugin = new();
}

/// <summary>The pages of the tool.</summary>
public enum BuildEditorPage
{
    EditWindow = 0,
    AddKeys = 1,
    Verification = 2,
    AddMultipleKeys = 3,
}

/// <summary>All that the tool shows, and how.</summary>
public sealed class BuildEditorState
{
    public List<string> AllPlatforms = [];
    public List<PluginKeys> Plugins = [];
    public List<AllPluginKeys> AllKeys = [];
    public List<BuildValue> AllValues = [];
    public KeyType SelectedKeyType = KeyType.Live;
    public int SelectedPlatform;
    public string CrossIcon = "";
    public string PlusIcon = "";
    public bool IsListUnfolded;
    public bool IsPlatformUnfolded;
    public BuildEditorPage CurrentPage;
}
