namespace Pelloria.Game;

/// <summary>
/// One of the maker's other games, as a list names it. There are two lists, both tables with commas: one comes with
/// this game, a longer one is downloaded. Games with unsafe names are left out, since names of files and packages
/// become parts of paths and addresses.
/// </summary>
public sealed class OtherGame
{
    /// <summary>Lines with fewer fields are skipped.</summary>
    private const int MinFields = 11;

    /// <summary>Columns that both lists have in the same place.</summary>
    private const int IdColumn = 0,
        NameColumn = 1,
        IconColumn = 2,
        BannerColumn = 3,
        PackageColumn = 6;

    /// <summary>Further columns of the downloaded list.</summary>
    private static class Downloaded
    {
        internal const int ShownGameIds = 7,
            KidsGameIds = 8,
            Platform = 9,
            ReferralSuffix = 11,
            PictureDate = 18;
    }

    /// <summary>Further columns of the list that comes with this game.</summary>
    private static class BuiltIn
    {
        internal const int Platform = 7,
            ReferralSuffix = 9,
            PictureDate = 16;
    }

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

    // ---- Reading a list ----

    public static IEnumerable<OtherGame> ReadDownloaded(string text) => Read(text, TakeDownloadedColumns);

    public static IEnumerable<OtherGame> ReadBuiltIn(string text) => Read(text, TakeBuiltInColumns);

    private static void TakeDownloadedColumns(OtherGame game, string[] fields)
    {
        game.ShownGameIds = fields[Downloaded.ShownGameIds];
        game.KidsGameIds = fields[Downloaded.KidsGameIds];
        game.Platform = fields[Downloaded.Platform].ToUpperInvariant();
        game.ReferralSuffix = FieldOrEmpty(fields, Downloaded.ReferralSuffix).ToUpperInvariant();
        game.PictureDate = FieldOrEmpty(fields, Downloaded.PictureDate);
    }

    private static void TakeBuiltInColumns(OtherGame game, string[] fields)
    {
        game.Platform = fields[BuiltIn.Platform].ToUpperInvariant();
        game.ReferralSuffix = fields[BuiltIn.ReferralSuffix].ToUpperInvariant();
        game.PictureDate = FieldOrEmpty(fields, BuiltIn.PictureDate);
    }

    /// <param name="text">The list. Its first line has the names of the columns.</param>
    /// <param name="takeFurtherColumns">Reads the columns that the other list has elsewhere, or not at all.</param>
    private static IEnumerable<OtherGame> Read(string text, Action<OtherGame, string[]> takeFurtherColumns)
    {
        foreach (var line in text.Split('\n').Skip(1))
        {
            var fields = line.TrimEnd('\r').Split(',');
            if (fields.Length < MinFields)
                continue;
            var game = new OtherGame
            {
                GameId = fields[IdColumn].Trim(),
                GameName = fields[NameColumn],
                IconName = fields[IconColumn],
                BannerName = fields[BannerColumn],
                PackageName = fields[PackageColumn].Trim(),
            };
            takeFurtherColumns(game, fields);
            if (game.HasSafeNames)
                yield return game;
        }
    }

    private static string FieldOrEmpty(string[] fields, int column) =>
        column < fields.Length ? fields[column].Trim() : "";

    // ---- Checking names ----

    private bool HasSafeNames =>
        IsEmptyOr(SafeNames.IsFileName, IconName)
        && IsEmptyOr(SafeNames.IsFileName, BannerName)
        && IsEmptyOr(SafeNames.IsPackage, PackageName);

    private static bool IsEmptyOr(Func<string, bool> isSafe, string name) => name.Length == 0 || isSafe(name);
}
