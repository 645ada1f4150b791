using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the player coins for the first login to the friends' network on this device, if it is with a new account.
/// </summary>
internal static class FirstLoginGift
{
    internal const int Coins = 15;

    /// <summary>Such as "+15". So windows and buttons promise the coins.</summary>
    internal static string PromisedCoins => $"+{Coins}";

    /// <summary>Settings key: 1 once somebody has logged in here.</summary>
    internal const string IsOverKey = "IsFirstTimeLoggedIn";

    /// <summary>Somebody has logged in here: no login brings coins any more.</summary>
    internal static bool IsOver => Settings.GetInt(IsOverKey) == 1;

    internal static void End() => Settings.SetInt(IsOverKey, 1);

    internal static void Give() => Wallet.Add(Coins, CoinSource.Free);

    /// <summary>
    /// To be called when the window of the login has told that it is done: it adds the coins to that.
    /// </summary>
    internal static void Show() => FacebookLoginWindow.ShowGift(Coins);
}
