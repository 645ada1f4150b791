using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the page of one of the maker's other games in the store. These games are invented: as long as the game's keys
/// name no store, a small window says so instead.
/// </summary>
public static class StorePage
{
    /// <summary>The address that was asked for last. Only tests read it.</summary>
    public static string Address { get; private set; } = "";

    /// <summary>Opens the page, and can tell the store from where the visitor comes.</summary>
    /// <param name="package">The game's id in the store. Anything else is passed over.</param>
    /// <param name="campaign">Tells the store from where the visitor comes.</param>
    public static void Open(string package, string? campaign = null)
    {
        if (SafeNames.IsPackage(package))
            Show("market://", PageOf(package) + ReferrerOf(campaign), package);
    }

    /// <summary>Does the same without a campaign, and with another <see cref="Address"/>.</summary>
    public static void OpenInBrowser(string package)
    {
        if (SafeNames.IsPackage(package))
            Show("/store/apps/", PageOf(package), package);
    }

    private static string PageOf(string package) => $"details?id={Uri.EscapeDataString(package)}";

    private static string ReferrerOf(string? campaign)
    {
        if (campaign is null)
            return "";
        var referrer = $"utm_source=SA&utm_campaign={Uri.EscapeDataString(campaign)}";
        return "&referrer=" + Uri.EscapeDataString(referrer);
    }

    /// <param name="store">How <see cref="Address"/> begins: it tells the store on a device from that in the
    /// browser.</param>
    private static void Show(string store, string page, string package)
    {
        Address = store + page;
        var host = BuildSettings.Instance.GetText("StoreHost", "");
        if (host.Length > 0)
            WebPage.Open($"https://{host}/store/apps/{page}");
        else
            InventedGameWindow.Show(package);
    }
}
