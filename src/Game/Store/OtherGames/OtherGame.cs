using System.Buffers;

namespace Pelloria.Game;

/// <summary>
/// One of the maker's other games, as a list names it. There are two lists, both tables with commas: one comes with
/// this game, a longer one is downloaded. What they say is checked here, since names of files and packages become parts
/// of paths and addresses.
/// </summary>
public sealed class OtherGame
{
    /// <summary>Lines with fewer fields are passed over.</summary>
    private const int LeastFields = 11;

    private const int LongestName = 100;

    private static readonly SearchValues<char> InFileNames = SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_. ()+"
    );
    private static readonly SearchValues<char> InPackages = SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_."
    );

    public string GameId = "",
        GameName = "";

    /// <summary>Names of picture files. Both are empty in the row of this game.</summary>
    public string IconName = "",
        BannerName = "";

    /// <summary>The game's id in the store.</summary>
    public string PackageName = "";

    /// <summary>
    /// Only in the row of this game: the ids of the games to show, in their order, with semicolons between them.
    /// </summary>
    public string ShownGameIds = "",
        KidsGameIds = "";

    /// <summary>The stores for which the game is meant.</summary>
    public string Platform = "";

    /// <summary>
    /// Tells the store that a visitor comes from this game. In the downloaded list only the row of this game has it.
    /// </summary>
    public string ReferralSuffix = "";

    /// <summary>Changes when the game gets new pictures; empty if the list does not say.</summary>
    public string PictureDate = "";

    /// <summary>Whether the game is meant for the store that this game comes from.</summary>
    public bool IsOffered => Platform.Contains("GOOGLE", StringComparison.Ordinal);

    // ---- Reading a list; the numbers are those of its columns ----

    public static IEnumerable<OtherGame> ReadDownloaded(string text) => Read(text, (fields, game) =>
    {
        (game.ShownGameIds, game.KidsGameIds) = (fields[7], fields[8]);
        game.Platform = fields[9].ToUpperInvariant();
        game.ReferralSuffix = FieldOrEmpty(fields, 11).ToUpperInvariant();
        game.PictureDate = FieldOrEmpty(fields, 18);
    });

    public static IEnumerable<OtherGame> ReadBuiltIn(string text) => Read(text, (fields, game) =>
    {
        game.Platform = fields[7].ToUpperInvariant();
        game.ReferralSuffix = fields[9].ToUpperInvariant();
        game.PictureDate = FieldOrEmpty(fields, 16);
    });

    private static IEnumerable<OtherGame> Read(string text, Action<string[], OtherGame> readRest)
    {
        foreach (var line in text.Split('\n').Skip(1))
        {
            var fields = line.TrimEnd('\r').Split(',');
            if (fields.Length < LeastFields)
                continue;
            var game = new OtherGame
            {
                GameId = fields[0].Trim(),
                GameName = fields[1],
                IconName = fields[2],
                BannerName = fields[3],
                PackageName = fields[6].Trim(),
            };
            readRest(fields, game);
            if (game.HasSafeNames)
                yield return game;
        }
    }

    private static string FieldOrEmpty(string[] fields, int number) =>
        number < fields.Length ? fields[number].Trim() : "";

    // ---- Checking names ----

    private bool HasSafeNames =>
        IsEmptyOr(IsFileName, IconName) && IsEmptyOr(IsFileName, BannerName) && IsEmptyOr(IsPackage, PackageName);

    private static bool IsEmptyOr(Func<string, bool> isSafe, string name) => name.Length == 0 || isSafe(name);

    /// <summary>Whether a name can only be that of a file in one folder, and does not lead out of it.</summary>
    public static bool IsFileName(string name)
    {
        if (name.Length > LongestName || name.AsSpan().ContainsAnyExcept(InFileNames))
            return false;
        return name.Trim('.', ' ').Length > 0 && name[0] != '.';
    }

    /// <summary>Whether a name can be the id of a game in the store.</summary>
    public static bool IsPackage(string name) =>
        name.Length is > 0 and <= LongestName && !name.AsSpan().ContainsAnyExcept(InPackages);
}
