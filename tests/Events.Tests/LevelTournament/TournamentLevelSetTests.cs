using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The sets of levels that a tournament over five or ten levels of its own can have. Each is played once in its order,
/// and then mixed.
/// </summary>
public sealed class TournamentLevelSetTests : ProfileTest
{
    /// <summary>Sets of levels, as "tier_set". A tier is for players who have come so far on the road.</summary>
    private const string FirstSet = "1_1",
        SecondSet = "1_2";

    private static TournamentLevelPlan Sets => LevelTournamentManager.Instance.Levels;

    /// <summary>The levels of the current set, in the order in which the player meets them.</summary>
    private static int[] PlayedLevels => [.. Enumerable.Range(1, 5).Select(Sets.Order.LevelAt)];

    [Fact]
    public void A_set_comes_again_until_it_is_won_and_each_is_mixed_from_the_second_time_on()
    {
        const string mixedOrderKey = "levelTournament_randomlevels";
        Start();
        UserProfile.SetLastUnlockedLevel(60);
        Assert.Equal(FirstSet, Sets.Choose(TimedEventKind.Level_5));
        Assert.Equal(FirstSet, Sets.Choose(TimedEventKind.Level_5));

        (string Set, bool IsMixed)[] expected =
        [
            (SecondSet, false),
            (FirstSet, true),
            (SecondSet, true),
            (FirstSet, true),
        ];
        foreach (var (set, isMixed) in expected)
        {
            TournamentLevelChoice.MarkWon(TimedEventKind.Level_5);
            Assert.Equal(set, Sets.Choose(TimedEventKind.Level_5));
            Assert.Equal(isMixed, Settings.Has(mixedOrderKey));
        }

        Assert.Equal([1, 2, 3, 4, 5], PlayedLevels.Order());
    }

    [Fact]
    public void A_mixed_set_begins_with_an_easy_level_and_its_hard_one_is_known_wherever_it_comes()
    {
        const int hardLevel = 5;
        Start();
        ChooseMixedSet();
        var set = Sets.Table.Find(FirstSet, TimedEventKind.Level_5)!;
        Assert.Equal(LevelDifficulty.EasyMedium, set.GradeOf(PlayedLevels[0]));

        // Used once more, as after a new start, the set still has one hard place.
        Sets.UseSet(FirstSet, TimedEventKind.Level_5);
        Sets.UseSet(FirstSet, TimedEventKind.Level_5);
        Assert.Equal(hardLevel, Sets.Order.LevelAt(Assert.Single(Sets.Order.HardPlaces)));
    }

    [Fact]
    public void The_order_of_a_mixed_set_is_stored()
    {
        Start();
        ChooseMixedSet();
        var order = PlayedLevels;
        Sets.Order.Reset();
        Sets.Order.Read();
        Assert.Equal(order, PlayedLevels);
    }

    [Fact]
    public void Every_level_of_every_set_is_there_also_in_its_harder_form()
    {
        var missing =
            from tier in GameData.Load<TournamentLevelTable>("TournamentLevels")!.Tiers
            from set in tier.Sets
            from level in Enumerable.Range(1, set.TotalLevels)
            from form in (string[])["", "-upper"]
            let name = $"levels/event/Level-{level}_{set.TotalLevels}-p{set.Number}-s{tier.Number}{form}.xml"
            where
                !File.Exists(ContentFolder.At(name))
                || (form.Length == 0 && set.LevelsOf(LevelDifficulty.EasyMedium).FirstOrDefault() != 1)
            select name;
        Assert.Empty(missing);
    }

    [Fact]
    public void The_game_has_files_for_all_sets_of_the_table()
    {
        var sets = GameData.Load<TournamentLevelTable>("TournamentLevels")!.Tiers.SelectMany(tier => tier.Sets);
        var last = sets.Max(set => set.Number);
        Assert.True(last == TournamentLevelFiles.LastSet, $"TournamentLevelFiles.LastSet is not {last}");
    }

    /// <summary>The player has won both sets, and gets the first one again: its levels come in another order.</summary>
    private static void ChooseMixedSet()
    {
        UserProfile.SetLastUnlockedLevel(60);
        for (var won = 0; won < 2; won++)
        {
            TournamentLevelChoice.MarkWon(TimedEventKind.Level_5);
            Sets.Choose(TimedEventKind.Level_5);
        }
    }
}
