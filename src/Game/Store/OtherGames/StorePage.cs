using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The page of another game in the store. Without a store these games have no page, since nobody has made them yet: then a small
/// window says so.
/// </summary>
public static class StorePage
{
    /// <summary>What was asked for last.</summary>
    public static string Address { get; private set; } = "";

    /// <summary>Where a device's own store opens.</summary>
    /// <param name="package">The game.</param>
    /// <param name="campaign">Tells the store where the visitor comes from.</param>
    public static void Open(string package, string? campaign = null)
    {
        if (!OtherGame.IsPackage(package)) return;
        var query = $"details?id={Uri.EscapeDataString(package)}";
        if (campaign is not null) query += "&referrer=" + Uri.EscapeDataString($"utm_source=SA&utm_campaign={Uri.EscapeDataString(campaign)}");
        Show("market://" + query, query, package);
    }

    /// <summary>The page in the browser.</summary>
    public static void OpenInBrowser(string package)
    {
        if (!OtherGame.IsPackage(package)) return;
        var query = $"details?id={Uri.EscapeDataString(package)}";
        Show("/store/apps/" + query, query, package);
    }

    private static void Show(string address, string query, string package)
    {
        Address = address;
        var host = KeyManager.Instance.GetText("StoreHost", "");
        if (host.Length > 0) WebPage.Open($"https://{host}/store/apps/{query}");
        else InventedGameWindow.Show(package);
    }
}

/// <summary>Owns up that a game does not exist.</summary>
public sealed class InventedGameWindow : ServiceWindow
{
    internal static void Show(string package)
    {
        var window = Make<InventedGameWindow>("InventedGame");
        var game = package.Split('.')[^1].ToUpperInvariant();
        window.Object.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().Text = NameOf(package) ?? game;
        // Drawn for this window: banners out of a list may not have come yet.
        foreach (var part in new[] { "scene", "hero" })
            if (window.Object.Require($"Window/view/{part}") is var place && PictureCatalog.Exists($"{part}-{game}")) place.Require<ImageView>().Sprite = $"{part}-{game}";
            else place.SetActive(false);
        window.Show();
    }

    private static string? NameOf(string package)
    {
        var lists = OtherGamesController.Instance;
        return lists.AllGames.Concat(lists.BuiltInGames).FirstOrDefault(game => game.PackageName == package)?.GameName
            ?? UserProfile.LocalGames.Find(game => game.PackageName == package)?.GameName;
    }

    public override void OnClose() => Leave();
}
