using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds all that the player has reached and owns, for the whole session. Each subject, such as coins or levels, has
/// its own part of this class. The files are opened as the game starts; coins and powers are read a few frames later
/// (<see cref="IsLoaded"/>).
/// </summary>
public sealed partial class UserProfile : Component
{
    public static UserProfile Instance = null!;

    /// <summary>Levels in an episode of the map.</summary>
    public const int LevelsPerEpisode = 40;

    /// <summary>Levels that the map's road shows at a time.</summary>
    public const int LevelsPerMapContent = 400;

    public const int UserPasswordMinLength = 4;

    /// <summary>
    /// Stands for the account in the friends' network that was logged in before, where that is unknown. No account has
    /// this id.
    /// </summary>
    public const string PreviousFacebookId = "1";

    // ---- The player's files: UserProfile.Start.cs opens them, and UserProfile.Files.cs saves them ----

    /// <summary>Coins, powers and the first day of play.</summary>
    public XDocument? UserDocument { get; private set; }

    /// <summary>The records of the road's levels.</summary>
    public XDocument? LevelDocument { get; private set; }

    public XDocument? EventLevelDocument { get; private set; }

    public XDocument? PurchaseDocument { get; private set; }

    /// <summary>Other games of the makers, which this one advertises.</summary>
    public XDocument? OtherGamesDocument { get; private set; }

    // ---- The build and the device ----

    public string AppVersion { get; internal set; } = "";

    /// <summary>The store that the game was built for, as reports call it.</summary>
    public string Platform { get; internal set; } = "";

    /// <summary>The game's page in the store; empty if it is sold in none.</summary>
    public string RateUsUrl { get; internal set; } = "";

    /// <summary>"Phone" or "Tablet", for reports.</summary>
    public string DeviceKind { get; private set; } = "";

    public bool IsInternetAvailable() => Internet.IsReachable;

    // ---- The session ----

    /// <summary>The faces that players can choose from.</summary>
    public AvatarSet Avatars { get; private set; } = new();

    private int musicTurn;

    /// <summary>The tracks of the board take turns from level to level.</summary>
    /// <returns>0 for the first level of this run.</returns>
    public int TakeMusicTurn() => musicTurn++;

    /// <summary>
    /// Gives memory that nothing uses any more back to the system, while everything stands still. Set by the program
    /// that has a window; null without one.
    /// </summary>
    public static Action? GiveBackMemory { private get; set; }

    /// <summary>To be called where a tenth of a second is not noticed.</summary>
    public void ReleaseMemory() => GiveBackMemory?.Invoke();
}
