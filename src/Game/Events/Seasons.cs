namespace Pelloria.Game;

/// <summary>
/// A season dresses the game for a feast and has levels of its own. Seasons are switched off; older names in code and
/// files say "theme".
/// </summary>
public static class Seasons
{
    /// <summary>The season that is built in. Its name stands in the records of its levels, and in settings.</summary>
    public const string Current = "Christmas2019";

    /// <summary>Players who have come further than this level of the road may play the season.</summary>
    public const int UnlockLevel = 10;

    /// <summary>The level of the season on which a gift box stands.</summary>
    public const int GiftLevel = 15;

    /// <summary>How often one player may buy from the sale of the season.</summary>
    public const int MaxPurchases = 5;

    public static bool AreOn => false;

    /// <summary>
    /// What the gift box holds. <see cref="RewardTexts"/> knows only the two hours of endless lives, and leaves out the
    /// other names. Only tests set another gift.
    /// </summary>
    public static string Gift { get; internal set; } = "hammer_1,PlusOne_1,BombPlus_1,InfiniteLife_2";

    /// <summary>How many levels a season has. Its name may end with a year, such as "Valentine2020".</summary>
    internal static int LevelsOf(string season)
    {
        const int usual = 25,
            ofValentine = 30;
        return season.Contains("Valentine", StringComparison.Ordinal) ? ofValentine : usual;
    }

    /// <summary>The map shows the levels of a season from now on.</summary>
    internal static void Begin(string season)
    {
        EventLevels.Begin(season, LevelsOf(season));
        EventLevels.UnlockUpTo(EventLevels.FindLastPlayed(season));
    }
}
