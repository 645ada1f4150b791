using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player, for the whole session: who they are, the levels that they have reached, their coins and powers, and the
/// files that keep all this. The files are opened as the game starts; coins and powers are read a few frames later
/// (<see cref="IsLoaded"/>).
/// </summary>
public sealed partial class UserProfile : Component
{
    public static UserProfile Instance = null!;

    /// <summary>Settings key of <see cref="PlayerId"/>.</summary>
    internal const string IdKey = "UserUniqueId";

    /// <summary>Levels in an episode of the map.</summary>
    public const int LevelsPerEpisode = 40;

    /// <summary>Levels that the map's road shows at a time.</summary>
    public const int LevelsPerMapContent = 400;

    /// <summary>Seconds that the player waits for an answer, such as that of the store or the cloud.</summary>
    public const float ConfirmationTimeout = 10;

    /// <summary>The player in the cloud: a region, ":" and a long id. Empty until the cloud has given one.</summary>
    public static string PlayerId { get; private set; } = "";

    /// <summary>The address of the account that is logged in by e-mail.</summary>
    public static string UserEmail
    {
        get => Settings.GetText(MailAccount.AddressKey, CloudRow.MissingText);
        set => Settings.SetText(MailAccount.AddressKey, value);
    }

    /// <summary>The episodes of the road.</summary>
    public EpisodeList Episodes { get; } = new();

    public ProfileFiles Files { get; } = new();

    /// <summary>What the player has bought with money.</summary>
    public PurchaseHistory Purchases { get; }

    /// <summary>"Phone" or "Tablet", for reports.</summary>
    public string DeviceKind { get; private set; } = "";

    public UserProfile() => Purchases = new PurchaseHistory(Files.Purchases);

    private int musicTurn;

    /// <summary>The tracks of the board take turns from level to level.</summary>
    /// <returns>0 for the first level of this run.</returns>
    public int TakeMusicTurn() => musicTurn++;

    internal static void KeepId(string id) => Settings.SetText(IdKey, PlayerId = id);
}
