using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the terms of service and the privacy policy in the player's browser: both are parts of one page.
/// </summary>
public static class PolicyPage
{
    /// <summary>Anchors in "content/privacypolicy.html".</summary>
    public const string Privacy = "privacy",
        Terms = "terms";

    private const string FileName = "privacypolicy.html";

    /// <summary>
    /// Opens the page on the maker's site, or the one that comes with the game if the build names no site.
    /// </summary>
    public static void Open(string anchor)
    {
        var host = BuildSettings.Instance.GetText("SiteHost", "");
        // The makers' site wants a slash behind the anchor.
        if (host.Length > 0)
            WebPage.Open($"https://{host}/{FileName}#{anchor}/");
        else
            WebPage.OpenLocal(new UriBuilder(new Uri(ContentFolder.At(FileName))) { Fragment = anchor }.Uri);
    }
}
