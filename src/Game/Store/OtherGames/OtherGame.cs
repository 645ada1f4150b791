using System.Buffers;

namespace Pelloria.Game;

/// <summary>One of the maker's other games, as a list names it.</summary>
public sealed class OtherGame
{
    private const int LeastFields = 11;

    private static readonly SearchValues<char> OfFileNames = SearchValues.Create("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_. ()+");
    private static readonly SearchValues<char> OfPackages = SearchValues.Create("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_.");

    public string GameId = "", GameName = "", IconName = "", BannerName = "", WindowsAppId = "", PackageName = "";

    /// <summary>Only in the row of this game: ids of the games to show, in their order, with semicolons between them.</summary>
    public string ShownGameIds = "", KidsGameIds = "";

    public string Platform = "", GameType = "", ReferralSuffix = "";

    /// <summary>Changes with the pictures; empty if the list does not say.</summary>
    public string PictureDate = "";

    public bool IsForKids => GameType == "KIDS";

    /// <summary>Meant for the store that this game comes from.</summary>
    public bool IsOffered => Platform.Contains("GOOGLE", StringComparison.Ordinal);

    /// <summary>The list that is downloaded, with the row of this game in it.</summary>
    public static IEnumerable<OtherGame> ReadDownloaded(string text) => Read(text, (fields, game) =>
    {
        (game.ShownGameIds, game.KidsGameIds) = (fields[7], fields[8]);
        (game.Platform, game.GameType) = (fields[9].ToUpperInvariant(), fields[10].ToUpperInvariant());
        game.ReferralSuffix = Field(fields, 11).ToUpperInvariant();
        game.PictureDate = Field(fields, 18);
    });

    /// <summary>The shorter one that comes with the game.</summary>
    public static IEnumerable<OtherGame> ReadBuiltIn(string text) => Read(text, (fields, game) =>
    {
        (game.Platform, game.GameType) = (fields[7].ToUpperInvariant(), fields[8].ToUpperInvariant());
        game.ReferralSuffix = fields[9].ToUpperInvariant();
        game.PictureDate = Field(fields, 16);
    });

    /// <summary>A file of one folder: what comes from a list must not lead out of it.</summary>
    public static bool IsFileName(string name) => name.Length <= 100 && !name.AsSpan().ContainsAnyExcept(OfFileNames) && name.Trim('.', ' ').Length > 0 && name[0] != '.';

    /// <summary>Goes into addresses.</summary>
    public static bool IsPackage(string name) => name.Length is > 0 and <= 100 && !name.AsSpan().ContainsAnyExcept(OfPackages);

    private static IEnumerable<OtherGame> Read(string text, Action<string[], OtherGame> readRest)
    {
        foreach (var line in text.Split('\n').Skip(1))
        {
            var fields = line.TrimEnd('\r').Split(',');
            if (fields.Length < LeastFields) continue;
            var game = new OtherGame
            {
                GameId = fields[0].Trim(),
                GameName = fields[1],
                IconName = fields[2],
                BannerName = fields[3],
                WindowsAppId = fields[5].Trim(),
                PackageName = fields[6].Trim(),
            };
            readRest(fields, game);
            if (IsSafe(game)) yield return game;
        }
    }

    // This game names no pictures of itself.
    private static bool IsSafe(OtherGame game) =>
        (game.IconName.Length == 0 || IsFileName(game.IconName)) && (game.BannerName.Length == 0 || IsFileName(game.BannerName)) && (game.PackageName.Length == 0 || IsPackage(game.PackageName));

    private static string Field(string[] fields, int number) => number < fields.Length && fields[number].AsSpan().Trim().Length > 0 ? fields[number] : "";
}

/// <summary>The date of a game's picture that is stored here.</summary>
public sealed record GamePictureDate(string GameId, string Date);
