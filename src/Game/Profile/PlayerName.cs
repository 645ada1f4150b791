using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's name. They can choose one in the game; until they do, others see the one of the friends' network, or a
/// part of the player's id.
/// </summary>
public static class PlayerName
{
    /// <summary>The name of a player who has not chosen one yet.</summary>
    internal const string Guest = "Guest User";

    /// <summary>Settings key of <see cref="Chosen"/>.</summary>
    internal const string Key = "GameUserName";

    /// <summary>Settings key: 1 if the chosen name goes before the one of the friends' network.</summary>
    internal const string PrefersChosenKey = "OverwriteUserName";

    /// <summary>An id is a region, ":" and a long number. Anything shorter than this is none.</summary>
    private const int ShortestId = 15;

    /// <summary>The name that was chosen in the game; empty before.</summary>
    public static string Chosen => Settings.GetText(Key);

    /// <summary>The name that others see; empty if there is none yet.</summary>
    public static string Shown => NetworkName ?? Chosen;

    /// <summary>The name, or "you" in the player's language.</summary>
    public static string OrYou => NetworkName ?? (HasChosen ? Chosen : WordForYou);

    /// <summary>The name, or the end of the player's id.</summary>
    public static string OrShortId
    {
        get
        {
            var isNamed = HasChosen && Chosen != WordForYou;
            return NetworkName ?? (isNamed ? Chosen : ShortId);
        }
    }

    /// <summary>The name in the lists of tournaments. A player without one stands there under their short id.</summary>
    public static string InTournaments
    {
        get
        {
            var name = Shown;
            var isOwn = name is { Length: > 0 } && name != Guest && name != WordForYou;
            return isOwn ? name : ShortId;
        }
    }

    /// <summary>The player has a name of their own. Others are called by a number in the lists.</summary>
    public static bool IsOwn => Shown is { Length: > 0 } name && name != Guest && name != ShortId;

    /// <summary>The last two parts of the player's id, as support asks for them; empty without an id.</summary>
    public static string ShortId
    {
        get
        {
            var id = UserProfile.PlayerId;
            var colon = id.IndexOf(':');
            if (id.Length < ShortestId || colon < 0)
                return "";
            var parts = id[(colon + 1)..].Split('-');
            return string.Join('-', parts.TakeLast(2));
        }
    }

    internal static void Choose(string name) => Settings.SetText(Key, name);

    /// <summary>Takes over the name in the player's row. Whoever calls themselves "You" keeps that.</summary>
    public static void TakeFromCloud(string name)
    {
        if (Chosen != WordForYou)
            Choose(name);
    }

    private static bool HasChosen => Chosen is not ("" or Guest);

    /// <summary>"You" in the player's language.</summary>
    private static string WordForYou => LocaleManager.Instance.GetText("txtYou");

    /// <summary>Null if the player is not logged in there, or prefers the chosen name.</summary>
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
}
