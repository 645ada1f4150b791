using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whoever plays now: their id, and the files with all that they have. These are opened as the game starts, and
/// <see cref="ProfileLoading"/> reads them over the next frames.
/// </summary>
public sealed partial class UserProfile : Component
{
    /// <summary>Settings key of <see cref="PlayerId"/>.</summary>
    internal const string IdKey = "UserUniqueId";

    /// <summary>
    /// Null until a new player has agreed to the terms. Nearly all code runs later, so the type doesn't say so: what
    /// may run earlier compares it with null.
    /// </summary>
    public static UserProfile Instance { get; private set; } = null!;

    /// <summary>The player in the cloud: a region, ":" and a long id. Empty until the cloud has given one.</summary>
    public static string PlayerId { get; private set; } = "";

    public ProfileFiles Files { get; } = new();

    /// <summary>What the player has bought with money.</summary>
    public PurchaseHistory Purchases { get; }

    /// <summary>
    /// Coins and powers have been read. Until then there seem to be none: the cloud must not hear that.
    /// </summary>
    internal bool IsLoaded { get; set; }

    /// <summary>Events that were stored run again. Until then nobody can tell which of them are over.</summary>
    public bool HaveEventsResumed { get; internal set; }

    public UserProfile() => Purchases = new PurchaseHistory(Files.Purchases);

    protected override void OnCreate()
    {
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        PhoneSettings.ResetRunSettings();
        Episodes.ReadBuiltIn();
        PlayerAvatar.LoadChoices();
        PlayerId = Settings.GetText(IdKey);
        OpenFiles();
        BuildInfo.Read();
        BuildInfo.StoreVersion();
    }

    /// <summary>Opens the player's files. What is in them is taken into the game from the next frame on.</summary>
    private void OpenFiles()
    {
        Files.Open();
        StartRoutine(nameof(LoadInSteps));
        PlayerAvatar.ChooseIfNone();
        // The settings were lost, but the player's file may still say whose it is.
        if (PlayerId.Length == 0)
            FileOwner.RestoreLogin(Files.User.Root!);
    }

    /// <summary>A routine of its own, as the tool LevelCheck stops it by its name.</summary>
    private IEnumerator<Wait> LoadInSteps() => ProfileLoading.Run(this);

    internal static void SetPlayerId(string id)
    {
        PlayerId = id;
        Settings.SetText(IdKey, id);
    }
}
