using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the settings say of the account with which somebody has logged in last to the friends' network. They keep it
/// after a logout: the next login may be that of somebody else.
/// </summary>
internal static class LastSocialAccount
{
    private const string IdKey = "FacebookId",
        NameKey = "FacebookName";

    /// <summary>Settings key: 1 once somebody has logged in here.</summary>
    private const string HasLoggedInKey = "isFacebookLoginSucessfully";

    /// <summary>Settings key: 1 while the account that is logged in is that of the player's progress.</summary>
    private const string LookedUpKey = "FacebookProcessCompleted";

    /// <summary><see cref="FacebookManager.DefaultId"/> if nobody has ever logged in.</summary>
    internal static string Id => Settings.GetText(IdKey, FacebookManager.DefaultId);

    internal static string Name => Settings.GetText(NameKey);

    internal static bool HasSomebodyLoggedIn => Settings.GetInt(HasLoggedInKey) == 1;

    /// <summary>
    /// It is known with whose progress the account goes on. False after a logout, for the next login looks it up again.
    /// </summary>
    internal static bool IsLookedUp => Settings.GetInt(LookedUpKey) != 0;

    /// <summary>The last account of a player who has left this device.</summary>
    /// <param name="settings">Those that the player has left.</param>
    internal static string IdIn(IReadOnlyDictionary<string, object> settings) =>
        (settings.GetValueOrDefault(HalfLogin.AccountBeforeKey) ?? settings.GetValueOrDefault(IdKey)) as string
        ?? FacebookManager.DefaultId;

    internal static void NoteLogin(string id, string name)
    {
        Store(id, name);
        NoteSomebodyHasLoggedIn();
        Settings.SetInt(LookedUpKey, 1);
    }

    internal static void NoteLogout() => Settings.SetInt(LookedUpKey, 0);

    internal static void NoteSomebodyHasLoggedIn() => Settings.SetInt(HasLoggedInKey, 1);

    /// <param name="name">Null leaves the stored one.</param>
    internal static void Store(string id, string? name)
    {
        Settings.SetText(IdKey, id);
        if (name is not null)
            Settings.SetText(NameKey, name);
    }

    internal static void Forget() => Settings.Delete(IdKey, NameKey);
}
