using System.ComponentModel;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens pages in the player's browser.</summary>
public static class WebPage
{
    /// <summary>Takes the checked address; tests put their own here.</summary>
    public static Action<Uri> Opener = Browser.Open;

    /// <summary>Opens a whole http or https address, and no other: those could start a program.</summary>
    /// <returns>Whether the browser was started.</returns>
    public static bool Open(string address)
    {
        var isAddress = Uri.TryCreate(address, UriKind.Absolute, out var page);
        if (isAddress && (page!.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            return TryOpen(page);
        Log.Error($"\"{address}\" is no web address; it is not opened");
        return false;
    }

    /// <summary>
    /// Opens the one page that comes with the game. Addresses from outside must never be given to this method.
    /// </summary>
    internal static bool OpenLocal(Uri page) => TryOpen(page);

    private static bool TryOpen(Uri page)
    {
        try
        {
            Opener(page);
            return true;
        }
        catch (Exception e) when (e is Win32Exception or IOException or PlatformNotSupportedException)
        {
            Log.Error($"No browser for {page}: {e.Message}");
            return false;
        }
    }
}
