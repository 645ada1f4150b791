using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// What a save changes in the level: it fills in what the designer has left open, because the game needs a number
/// everywhere. The windows then show what was saved.
/// </summary>
public sealed partial class EditorLevel
{
    private const string UsualColours = "7",
        UsualMoves = "25";

    internal const string UsualTarget = "1000";

    /// <summary>Moves between two things that enter the board.</summary>
    internal const string UsualInterval = "10";

    /// <summary>
    /// Fields with several numbers. The game wants commas between them; some windows ask for "/", so it is typed
    /// everywhere.
    /// </summary>
    private static readonly TextOf[] NumberLists =
    [
        level => ref level.IngredientEntryColumns,
        level => ref level.IngredientExitColumns,
        level => ref level.CandyBagEntryColumns,
        level => ref level.IceBagExitColumns,
        level => ref level.FirstBossAttackIntervals,
        level => ref level.SecondBossAttackIntervals,
        level => ref level.PowerGeneratorSpecialsOnBoard,
        level => ref level.PartyPackSpecialsOnBoard,
        level => ref level.GiftBoxSpecialsOnBoard,
        level => ref level.SprayCounts,
        level => ref level.RocketBoxHits,
        level => ref level.SmallYetiIntervals,
        level => ref level.SpiderColumns,
        level => ref level.MonstersGoingUp,
        level => ref level.MonsterTopExits,
        level => ref level.MonsterBottomExits,
        .. ThingSetting.All.Select(setting => setting.Text),
    ];

    /// <summary>
    /// The order matters: goals count the things of the level, for which their numbers and intervals must be there.
    /// </summary>
    internal void Complete(SavedBoard board)
    {
        foreach (var text in NumberLists)
            text(this) = text(this).Replace('/', ',');
        CompleteIceBags();
        CompleteLimits(board);
        CompleteThingsFromTop();
        CompleteCounts(board);
        CompleteGoals(board);
        CompleteSecondBoss();
        CompleteBelts(board);
    }

    private void CompleteLimits(SavedBoard board)
    {
        ColourCount = OrUsual(ColourCount, UsualColours);
        if (ColourCount.ToIntOrDefault(board.FewestColours) < board.FewestColours)
            ColourCount = Text(board.FewestColours);
        MovesOrTime = OrUsual(MovesOrTime, UsualMoves);
        Star1Score = ScoreDigits(Star1Score, "1000");
        Star2Score = ScoreDigits(Star2Score, "2000");
        Star3Score = ScoreDigits(Star3Score, "3000");
    }

    private void CompleteCounts(SavedBoard board)
    {
        var has = new Presence(this, board.Things);
        foreach (var setting in ThingSetting.All.Where(setting => has[setting.Thing]))
            setting.Text(this) = OrUsual(setting.Text(this), setting.Usual);
    }

    // ---- Goals ----

    private void CompleteGoals(SavedBoard board)
    {
        // The first boss and the rockets are not needed to win, so there has to be another goal.
        HasScoreGoal = !(
            HasJellyGoal
            || HasOrders
            || HasStoneGoal
            || HasIngredientGoal
            || HasTrayGoal
            || HasFlowerGoal
            || HasSecondBoss
            || LargeObjectKinds.Birds.Saved(this, board).Count > 0
        );
        if (HasScoreGoal)
            TargetScore = ScoreDigits(OrUsual(TargetScore, UsualTarget), UsualTarget);
        var supply = new LevelSupply(this, board);
        if (HasIngredientGoal && IngredientCount.Length == 0)
            IngredientCount = OpenCount(supply.CountOf(LevelId.Ingredient));
        if (HasOrders)
            CompleteOrders(supply);
    }

    /// <summary>
    /// What an open goal asks for: no more than there is, or the usual number as long as there is none.
    /// </summary>
    internal static string OpenCount(int supply)
    {
        const int usual = 10;
        return Text(supply > 0 ? Math.Min(supply, usual) : usual);
    }

    // ---- Switches ----

    /// <summary>
    /// Switches off what was on and had nothing to save. Done last: the document still says that it was on.
    /// </summary>
    internal void SwitchOffUnused(SavedBoard board)
    {
        // Big worms that are only switched off keep their cages.
        if (HasBigWorms && LargeObjectKinds.BigWorms.Saved(this, board).Count == 0)
            HasCagedBigWorms = false;
        foreach (var kind in LargeObjectKinds.All)
            kind.SetOn(this, kind.Saved(this, board).Count > 0);
        HasMonstersFromTop &= MonstersFromTop.Exists(monsters => monsters.IsOn);
        HasMonstersFromBottom &= MonstersFromBottom.Exists(monsters => monsters.IsOn);
        HasThingsFromTop = TopIds.Count > 0;
        HasSpidersFromTop = AreSpidersComing;
    }
}
