using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's name: that of their account in the friends' network, or one that they have chosen in the game. A new
/// player has none, and is called something else in its place.
/// </summary>
/// <example>
/// For a player called Mia, and for one without a name:
/// <code>
/// Current      Mia    (empty)              the name itself
/// ForPlayer    Mia    You                  as the game speaks to the player
/// ForOthers    Mia    b7c8-0123456789ab    as others see the player
/// </code>
/// </example>
public static class PlayerName
{
    /// <summary>Stored in place of a name for a player who has not chosen one yet.</summary>
    internal const string Guest = "Guest User";

    /// <summary>Settings key of <see cref="Chosen"/>.</summary>
    internal const string Key = "GameUserName";

    /// <summary>Settings key: 1 if the chosen name goes before the one of the friends' network.</summary>
    internal const string PrefersChosenKey = "OverwriteUserName";

    // ---- The name ----

    /// <summary>Empty, or <see cref="Guest"/>, for a player without a name.</summary>
    public static string Current => NetworkName ?? Chosen;

    private static bool HasName => Current is not ("" or Guest);

    /// <summary>How the game speaks to the player: by their name, or as "You".</summary>
    public static string ForPlayer => HasName ? Current : WordForYou;

    /// <summary>
    /// How others see the player in tournaments: by their name, or by the end of their id. Somebody who calls
    /// themselves "You" is shown by the id, too: each reader would take it for their own row.
    /// </summary>
    public static string ForOthers => HasName && Current != WordForYou ? Current : ShortId;

    /// <summary>
    /// The player has a name, and not just the end of their id in its place: no tournament has to ask for one.
    /// </summary>
    public static bool IsKnown => HasName && Current != ShortId;

    private static string ShortId => ShortPlayerId.Shorten(UserProfile.PlayerId);

    /// <summary>"You" in the player's language.</summary>
    private static string WordForYou => LocaleManager.Instance.GetText("txtYou");

    /// <summary>Null if the player is not logged in to the friends' network, or prefers the chosen name.</summary>
    private static string? NetworkName
    {
        get
        {
            var prefersChosen = Settings.GetInt(PrefersChosenKey) != 0;
            var network = FacebookManager.Instance;
            if (prefersChosen || network == null || !network.IsLoggedIn())
                return null;
            return network.MyName;
        }
    }

    // ---- The name that was chosen in the game ----

    /// <summary>Empty, or <see cref="Guest"/>, before the player has chosen one.</summary>
    public static string Chosen => Settings.GetText(Key);

    internal static void Choose(string name) => Settings.SetText(Key, name);

    /// <summary>Takes over the name in the player's row. Whoever calls themselves "You" keeps that.</summary>
    public static void SetFromCloud(string name)
    {
        if (Chosen != WordForYou)
            Choose(name);
    }
}
