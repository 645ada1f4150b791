using System.Globalization;

namespace Pelloria.Game;

/// <summary>Names and shields of the leagues.</summary>
public static class LeagueBadges
{
    /// <summary>The picture for a league that the player has not reached.</summary>
    public const string Locked = "league-locked";

    public static string PictureOf(LeagueType league) => $"league-{(int)league}";

    public static string NameOf(LeagueType league) => LocaleManager.Instance.GetText(NameIdOf(league));

    public static string NameIdOf(LeagueType league) =>
        string.Create(CultureInfo.InvariantCulture, $"txt_League{(int)league}");
}
