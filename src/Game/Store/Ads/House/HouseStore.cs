using System.Text.RegularExpressions;

namespace Pelloria.Game;

/// <summary>The way from a house banner or video to its game. What comes out of a list goes into paths and addresses only as a plain name.</summary>
internal static partial class HouseStore
{
    internal static void Open(string package)
    {
        var host = KeyManager.Instance.GetFieldValue_string("StoreHost", "");
        if (!IsPackage(package)) return;
        if (host.Length > 0) WebPage.Open($"https://{host}/store/apps/details?id={Uri.EscapeDataString(package)}");
        // Nobody has made these games yet.
        else StackManager.instance.ShowMessage("txt_note", "clip_noGame", true);
    }

    internal static bool IsPackage(string name) => Package().IsMatch(name);

    internal static bool IsFileName(string name) => PlainFile().IsMatch(name);

    [GeneratedRegex(@"^[A-Za-z0-9_.]{1,100}\z")]
    private static partial Regex Package();

    [GeneratedRegex(@"^[A-Za-z0-9_-][A-Za-z0-9_. -]{0,99}\z")]
    private static partial Regex PlainFile();
}
