namespace Pelloria.Game;

/// <summary>
/// Reads the two lists of the maker's other games, which are tables with commas. Games with unsafe names are left out,
/// since names of files and packages become parts of paths and addresses.
/// </summary>
internal static class OtherGameReader
{
    /// <summary>Lines with fewer fields are skipped: both lists have more columns.</summary>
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

    internal static IEnumerable<OtherGame> ReadDownloaded(string text) => Read(text, ReadDownloadedColumns);

    internal static IEnumerable<OtherGame> ReadBuiltIn(string text) => Read(text, ReadBuiltInColumns);

    private static void ReadDownloadedColumns(OtherGame game, string[] fields)
    {
        game.ShownGameIds = fields[Downloaded.ShownGameIds];
        game.KidsGameIds = fields[Downloaded.KidsGameIds];
        game.Platform = fields[Downloaded.Platform].ToUpperInvariant();
        game.ReferralSuffix = FieldOrEmpty(fields, Downloaded.ReferralSuffix).ToUpperInvariant();
        game.PictureDate = FieldOrEmpty(fields, Downloaded.PictureDate);
    }

    private static void ReadBuiltInColumns(OtherGame game, string[] fields)
    {
        game.IsBuiltIn = true;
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
            if (HasSafeNames(game))
                yield return game;
        }
    }

    /// <summary>For columns behind the first <see cref="MinFields"/>, which a line may lack.</summary>
    private static string FieldOrEmpty(string[] fields, int column) =>
        column < fields.Length ? fields[column].Trim() : "";

    private static bool HasSafeNames(OtherGame game) =>
        IsEmptyOr(SafeNames.IsFileName, game.IconName)
        && IsEmptyOr(SafeNames.IsFileName, game.BannerName)
        && IsEmptyOr(SafeNames.IsPackage, game.PackageName);

    private static bool IsEmptyOr(Func<string, bool> isSafe, string name) => name.Length == 0 || isSafe(name);
}
