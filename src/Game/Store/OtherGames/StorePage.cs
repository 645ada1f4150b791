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

    /// <summary>Opens the page as the store on a device would show it.</summary>
    /// <param name="package">The game's id in the store. Anything else is passed over.</param>
    /// <param name="campaign">Tells the store from where the visitor comes.</param>
    public static void Open(string package, string? campaign = null)
    {
        if (!SafeNames.IsPackage(package))
            return;
        var page = PageOf(package);
        if (campaign is not null)
        {
            var referrer = $"utm_source=SA&utm_campaign={Uri.EscapeDataString(campaign)}";
            page += "&referrer=" + Uri.EscapeDataString(referrer);
        }

        Address = "market://" + page;
        Show(page, package);
    }

    /// <summary>Opens the page in the browser.</summary>
    public static void OpenInBrowser(string package)
    {
        if (!SafeNames.IsPackage(package))
            return;
        Address = "/store/apps/" + PageOf(package);
        Show(PageOf(package), package);
    }

    private static string PageOf(string package) => $"details?id={Uri.EscapeDataString(package)}";

    private static void Show(string page, string package)
    {
        var host = KeyManager.Instance.GetText("StoreHost", "");
        if (host.Length > 0)
            WebPage.Open($"https://{host}/store/apps/{page}");
        else
            InventedGameWindow.Show(package);
    }
}
