namespace Pelloria.Game;

// The makers choose the keys and values of a build with a tool of their own, which is no part of the game. These
// classes are what it keeps between two uses. The game reads only the files that it writes: AllKeys.json and
// VerificationData.json.

/// <summary>All that the tool shows, and how.</summary>
public sealed class BuildEditorState
{
    public BuildEditorPage CurrentPage;

    public List<string> AllPlatforms = [];
    public List<PackageKeys> Packages = [];
    public List<BuildKeys> AllKeys = [];
    public List<BuildValue> AllValues = [];

    public KeyType SelectedKeyType = KeyType.Live;
    public int SelectedPlatform;

    public string CrossIcon = "";
    public string PlusIcon = "";
    public bool IsListUnfolded;
    public bool IsPlatformUnfolded;
}

public enum BuildEditorPage
{
    EditWindow = 0,
    AddKeys = 1,
    Verification = 2,
    AddMultipleKeys = 3,
}

/// <summary>The form with which a package is added.</summary>
public sealed class AddedKeysForm
{
    public bool AddLiveKey;
    public bool AddTestKey;
    public List<BuildKeys> AllKeys = [];
    public PackageKeys NewPackage = new();
    public PackageKeys TestPackage = new();
}

/// <summary>Keys of a package that was added, and the platforms that get them.</summary>
public sealed class AddedKeys
{
    public PackageKeys Keys = new();
    public List<PlatformAndKeyType> Platforms = [];
}

/// <summary>A platform, and the kinds of keys it has.</summary>
public sealed class PlatformAndKeyType
{
    public string Platform = "";
    public List<KeyType> KeyTypes = [];
}
