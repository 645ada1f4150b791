using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The account of the friends' network that belongs to whoever plays here. It stays theirs after a logout: the next
/// login may be that of somebody else. A login stores the account and marks it as looked up, and a logout only takes
/// that mark away.
/// </summary>
internal static class SocialAccount
{
    private const string IdKey = "FacebookId",
        NameKey = "FacebookName";

    /// <summary>Settings key: 1 once anybody has logged in on this device.</summary>
    internal const string HasLoggedInKey = "isFacebookLoginSucessfully";

    /// <summary>Settings key: 1 while <see cref="IsLookedUp"/>.</summary>
    private const string LookedUpKey = "FacebookProcessCompleted";

    /// <summary>
    /// <see cref="FacebookManager.DefaultId"/> if the player has no account. The settings keep it, unless it comes from
    /// <see cref="UseUntilGameEnds"/>.
    /// </summary>
    internal static string Id
    {
        get => field ??= Settings.GetText(IdKey, FacebookManager.DefaultId);
        private set;
    }

    /// <summary>The name that the account had at its last login; empty if that is not known.</summary>
    internal static string Name => Settings.GetText(NameKey);

    internal static bool HasAnybodyLoggedIn => Settings.GetInt(HasLoggedInKey) == 1;

    /// <summary>
    /// The cloud has said to whose progress the account leads. False after a logout: the next login asks again.
    /// </summary>
    internal static bool IsLookedUp => Settings.GetInt(LookedUpKey) != 0;

    /// <summary>The account of a player who has left this device.</summary>
    /// <param name="settings">Those that the player has left.</param>
    internal static string IdIn(IReadOnlyDictionary<string, object> settings)
    {
        // If a login was not completed, the account before it still holds.
        var id = settings.GetValueOrDefault(IncompleteLogin.AccountBeforeKey) ?? settings.GetValueOrDefault(IdKey);
        return id as string ?? FacebookManager.DefaultId;
    }

    // ---- Logins ----

    internal static void StoreLogin(string id, string name)
    {
        Store(id, name);
        MarkAnybodyLoggedIn();
        Settings.SetInt(LookedUpKey, 1);
    }

    internal static void StoreLogout() => Settings.SetInt(LookedUpKey, 0);

    internal static void MarkAnybodyLoggedIn() => Settings.SetInt(HasLoggedInKey, 1);

    // ---- Another account without a login ----

    /// <summary>Goes on with an account that the player had before.</summary>
    /// <param name="id"><see cref="FacebookManager.DefaultId"/> if they had none.</param>
    /// <param name="name">Null leaves the stored one.</param>
    internal static void Restore(string id, string? name = null)
    {
        if (id == FacebookManager.DefaultId)
            Clear();
        else
            Store(id, name);
    }

    /// <param name="name">Null leaves the stored one.</param>
    private static void Store(string id, string? name)
    {
        Id = id;
        Settings.SetText(IdKey, id);
        if (name is not null)
            Settings.SetText(NameKey, name);
    }

    /// <summary>
    /// A player without an account has taken over the device, and must not be taken for the owner of the last one.
    /// </summary>
    internal static void Clear()
    {
        Id = FacebookManager.DefaultId;
        Settings.Delete(IdKey, NameKey);
    }

    /// <summary>The player's row in the cloud names this account. Only a login stores it.</summary>
    internal static void UseUntilGameEnds(string id) => Id = id;
}
