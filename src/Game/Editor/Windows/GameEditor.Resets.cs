namespace Pelloria.Game;

/// <summary>
/// What the "Reset" of a window gives back, where that are more than a few settings. A new setting with a control in
/// one of these windows belongs here.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Of the main panel: everything but these.</summary>
    private static readonly string[] KeptByReset =
    [
        nameof(Author),
        nameof(HasHoneycombs),
        nameof(HasBigWorms),
        nameof(HasCagedBigWorms),
        nameof(HasBigBombs),
        nameof(BigBombs),
        nameof(HasJamPlates),
        nameof(HasPopsicles),
        nameof(HasGoodBugSurprises),
        nameof(SurpriseCounts),
        nameof(StoneDirections),
        nameof(DollCount),
        nameof(FirstBossHealth),
        nameof(SecondBossHealth),
        nameof(MonstersFromTop),
        nameof(MonstersFromBottom),
        nameof(MonstersGoingUp),
        nameof(SpiderWebs),
        nameof(TopSpiderCount),
        nameof(TopSpiderInterval),
        nameof(TopSpiderDelay),
    ];

    /// <summary>Of the window of things, beside the things on the board.</summary>
    private static readonly string[] PieceSettings =
    [
        nameof(GoodBugInterval),
        nameof(BadBugInterval),
        nameof(SpiderInterval),
        nameof(SpiderColumns),
        nameof(ExtraMoves),
        nameof(HoneyJarNeeds),
        nameof(PretzelJarNeeds),
        nameof(CounterStartCounts),
        nameof(BigCounterStartCounts),
        nameof(CupIntervals),
        nameof(CupColumns),
        nameof(LockKeyCounts),
        nameof(SprayCounts),
        nameof(IceBagCounts),
        nameof(PartyPackHits),
        nameof(PartyPackSpecials),
        nameof(PowerBreakerSpecials),
        nameof(HasThingsFromTop),
        nameof(ThingsFromTop),
    ];

    /// <summary>
    /// Of the window of objectives. Birds, cakes, cones and bombs go from the board with their goals.
    /// </summary>
    private static readonly string[] ObjectiveSettings =
    [
        nameof(HasScoreGoal),
        nameof(HasJellyGoal),
        nameof(HasStoneGoal),
        nameof(HasTrayGoal),
        nameof(HasBirdGoal),
        nameof(HasOrders),
        nameof(Orders),
        nameof(OrdersOfFile),
        // What enters
        nameof(HasIngredientGoal),
        nameof(IngredientCount),
        nameof(IngredientEntryColumns),
        nameof(IngredientExitColumns),
        nameof(FlowerEntryColumns),
        nameof(CandyBagEntryColumns),
        nameof(IceBagExitColumns),
        nameof(IceBagEntryColumns),
        // Colours by move
        nameof(HasColourStages),
        nameof(StageCount),
        nameof(ColourStages),
        // Bosses
        nameof(HasFirstBoss),
        nameof(HasFirstBossColours),
        nameof(FirstBossColours),
        nameof(HasFirstFireCondition),
        nameof(HasSecondBoss),
        nameof(HasSecondBossColours),
        nameof(SecondBossColours),
        nameof(HasSecondFireCondition),
        nameof(MatchesForFire),
        nameof(HasSmallRocketDamage),
        nameof(SmallRocketDamage),
        nameof(HasLargeRocketDamage),
        nameof(LargeRocketDamage),
        nameof(HasBossRockets),
        nameof(BossRockets),
        nameof(AreRocketCellsFilled),
        nameof(IsRocketCoverDouble),
        nameof(HasWorms),
        // Objects of several cells
        nameof(HasBirds),
        nameof(Birds),
        nameof(AreBirdCellsFilled),
        nameof(IsBirdGlassDouble),
        nameof(HasHoneycombs),
        nameof(Honeycombs),
        nameof(HasIceCakes),
        nameof(IceCakes),
        nameof(HasBigBombRings),
        nameof(BigBombRings),
        nameof(BigBombRingSpecials),
        nameof(BigBombs),
        nameof(HasCones),
        nameof(Cones),
    ];

    /// <summary>Resets settings of a window. That also takes its things off the board, so it asks first.</summary>
    private void AskAndReset(params string[] settings) =>
        OfferSaveThen(() =>
        {
            Restore(settings);
            ShowLargeThings();
        });
}
