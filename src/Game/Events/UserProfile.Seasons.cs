namespace Pelloria.Game;

/// <summary>
/// A season dresses the game for a feast and has levels of its own. Seasons are switched off; older names in code and
/// files say "theme".
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>The season that is built in. Its name stands in the records of its levels, and in settings.</summary>
    public const string CurrentSeason = "Christmas2019";

    /// <summary>Players who have come further than this level of the road may play the season.</summary>
    public const int SeasonUnlockLevel = 10;

    /// <summary>The level of the season on which a gift box stands.</summary>
    public const int SeasonGiftLevel = 15;

    /// <summary>How often one player may buy from the sale of the season.</summary>
    public const int MaxSeasonPurchases = 5;

    public static bool AreSeasonsOn => false;

    /// <summary>What that gift box holds.</summary>
    public string SeasonGift { get; internal set; } = "hammer_1,PlusOne_1,BombPlus_1,InfiniteLife_2";

    private static int LevelsOfSeason(string season) =>
        season.Contains("Valentine", StringComparison.Ordinal) ? 30 : 25;

    /// <summary>The map shows the levels of a season from now on.</summary>
    internal void BeginSeason(string season)
    {
        BeginEvent(season, LevelsOfSeason(season));
        LastUnlockedEventLevel = GetLastEventLevel(season);
    }
}
