using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Terms and privacy: on the maker's site, or as the page that comes with the game.</summary>
public static class PolicyPage
{
    private const string Name = "privacypolicy.html";

    public static void Open(string place)
    {
        var host = KeyManager.Instance.GetText("SiteHost", "");
        if (host.Length > 0) WebPage.Open($"https://{host}/{Name}#{place}/");
        else WebPage.OpenOwn(new UriBuilder(new Uri(ContentFolder.At(Name))) { Fragment = place }.Uri);
    }
}
