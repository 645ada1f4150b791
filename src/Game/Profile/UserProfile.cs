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
    public const string PreviousFacebookId = "1";

    public XDocument? UserDocument { get; private set; }

    public XDocument? LevelDocument { get; private set; }

    public XDocument? EventLevelDocument { get; private set; }

    public XDocument? PurchaseDocument { get; private set; }

    public XDocument? OtherGamesDocument { get; private set; }

    public string AppVersion { get; internal set; } = "";

    public string Platform { get; internal set; } = "";

    /// <summary>The game's page in the store; empty if it is sold in none.</summary>
    public string RateUsUrl { get; internal set; } = "";

    public string DeviceKind { get; private set; } = "";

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

    public bool IsInternetAvailable() => Internet.IsReachable;
}
