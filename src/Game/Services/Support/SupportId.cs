using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's id as they may tell it to others: support finds them by it, and nobody logs in with it.</summary>
public static class SupportId
{
    private const string ExtraKey = "EncryptedUIDExtra", Unknown = "NA", Letters = "abcdefghijklmnopqrstuvwxyz0123456789";
    private const int MostExtra = 5;

    // Shares no factor with the number of letters, so that no two letters become the same.
    private const int Factor = 5, Offset = 7;

    public static string Of(string uid)
    {
        var parts = uid.Split(':');
        if (parts.Length == 1) return uid;
        var turned = string.Concat(parts[1..]).ToCharArray();
        Array.Reverse(turned);
        var extra = parts[0] == "us-west-2" ? MostExtra : MostExtra - 1;
        return string.Concat($"{new string(turned)}-{Extra[..extra]}".Select(Replace));
    }

    private static string Extra
    {
        get
        {
            var extra = Settings.GetText(ExtraKey, Unknown);
            if (extra.Length >= MostExtra) return extra;
            extra = string.Concat(Enumerable.Range(0, MostExtra).Select(_ => Letters[Random.Shared.Next(Letters.Length)]));
            Settings.SetText(ExtraKey, extra);
            return extra;
        }
    }

    private static char Replace(char letter) => Letters.IndexOf(letter) is >= 0 and var at ? Letters[(at * Factor + Offset) % Letters.Length] : letter;
}
