using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's name: that of their account in the friends' network, or one that they have chosen in the game. A new
/// player has none. <see cref="OrYou"/> and <see cref="OrShortId"/> say by their names what stands in its place then.
/// </summary>
public static class PlayerName
{
    /// <summary>Stored in place of a name for a player who has not chosen one yet.</summary>
    internal const string Guest = "Guest User";

    /// <summary>Settings key of <see cref="Chosen"/>.</summary>
    internal const string Key = "GameUserName";

    /// <summary>Settings key: 1 if the chosen name goes before the one of the friends' network.</summary>
    internal const string PrefersChosenKey = "OverwriteUserName";

    // ---- The name ----

    /// <summary>The name that others see; empty, or that of a guest, if the player has none.</summary>
    public static string Shown => NetworkName ?? Chosen;

    /// <summary>Whether the player has a name. In lists of tournaments, others are called by a number.</summary>
    public static bool IsKnown => Shown is { Length: > 0 } name && name != Guest && name != ShortId;

    /// <summary>The name; for a player without one "You", in their language.</summary>
    public static string OrYou => NetworkName ?? (Chosen is "" or Guest ? WordForYou : Chosen);

    /// <summary>The name, also in lists of tournaments; for a player without one the end of their id.</summary>
    public static string OrShortId
    {
        get
        {
            var name = Shown;
            var isName = name.Length > 0 && name != Guest && name != WordForYou;
            return isName ? name : ShortId;
        }
    }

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

    /// <summary>Empty before the player has chosen one.</summary>
    public static string Chosen => Settings.GetText(Key);

    internal static void Choose(string name) => Settings.SetText(Key, name);

    /// <summary>Takes over the name in the player's row. Whoever calls themselves "You" keeps that.</summary>
    public static void TakeFromCloud(string name)
    {
        if (Chosen != WordForYou)
            Choose(name);
    }

    // ---- The id ----

    /// <summary>
    /// The last two parts of the player's id, as support asks for them: "b7c8-0123456789ab" of
    /// "eu-west-1:1a2b3c4d-1a2b-1a2b-b7c8-0123456789ab". Empty without an id.
    /// </summary>
    public static string ShortId
    {
        get
        {
            const int shortestId = 15;
            var id = UserProfile.PlayerId;
            var colon = id.IndexOf(':');
            if (id.Length < shortestId || colon < 0)
                return "";
            var parts = id[(colon + 1)..].Split('-');
            return string.Join('-', parts.TakeLast(2));
        }
    }
}
