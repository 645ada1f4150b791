namespace Pelloria.Game;

/// <summary>Names of facts about a player, such as the level they have reached, as reports have them.</summary>
public static class UserProperty
{
    /// <summary>
    /// The kind of event that has last ended for the player, or brought them a prize. That for wins in a row also
    /// counts as it begins.
    /// </summary>
    public const string EventPlayers = "EventPlayers";

    /// <summary>Whether the player likes to watch clips: see <see cref="ClipWatching.Classify"/>.</summary>
    public const string ClipWatcher = "AdWatcher";

    /// <summary>"&gt;2" for a player who has paid coins for more than two rescues.</summary>
    public const string RescueUser = "RescueUser";

    public const string CurrentLevel = "current_level";

    /// <summary>Whether adverts may be chosen by the player's data.</summary>
    public const string AdvertConsent = "Ads_UserType";

    /// <summary>"GDPRUser" for a player who lives where the law asks for more questions about their data.</summary>
    public const string ConsentRegion = "GDPR_UserType";
}
