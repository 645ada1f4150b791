using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Fills in what the designer has left open, before a save: the game needs a number everywhere. The windows then show
/// what was saved.
/// </summary>
internal sealed class LevelCompletion(EditorLevel level, SavedBoard board)
{
    /// <summary>
    /// Settings with several numbers. The game wants commas between them; some windows ask for "/", so it is typed
    /// everywhere.
    /// </summary>
    private static readonly TextRef[] NumberLists =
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

    internal void Complete()
    {
        WriteListsWithCommas();
        level.CompleteIceBags();
        CompleteLimits();
        level.CompleteThingsFromTop();
        CompleteThingSettings();
        // The only step that needs others before it: goals count the things that the level will have, by the numbers
        // and intervals that these have by now.
        CompleteGoals();
        level.CompleteSecondBoss();
        level.CompleteBelts(board);
    }

    private void WriteListsWithCommas()
    {
        foreach (var listOf in NumberLists)
            listOf(level) = listOf(level).Replace('/', ',');
    }

    private void CompleteLimits()
    {
        level.ColourCount = OrDefault(level.ColourCount, EditorLevel.DefaultColours);
        if (level.ColourCount.ToIntOrDefault(board.MinColours) < board.MinColours)
            level.ColourCount = Text(board.MinColours);
        level.MovesOrTime = OrDefault(level.MovesOrTime, EditorLevel.DefaultMoves);
        level.Star1Score = ScoreOrDefault(level.Star1Score, defaultScore: "1000");
        level.Star2Score = ScoreOrDefault(level.Star2Score, defaultScore: "2000");
        level.Star3Score = ScoreOrDefault(level.Star3Score, defaultScore: "3000");
    }

    private void CompleteThingSettings()
    {
        var has = new PresentThings(level, board.Things);
        foreach (var setting in ThingSetting.All.Where(setting => has[setting.Thing]))
            setting.Text(level) = OrDefault(setting.Text(level), setting.Default);
    }

    private void CompleteGoals()
    {
        level.HasScoreGoal = !HasOtherGoal;
        if (level.HasScoreGoal)
        {
            var target = OrDefault(level.TargetScore, EditorLevel.DefaultTargetScore);
            level.TargetScore = ScoreOrDefault(target, EditorLevel.DefaultTargetScore);
        }

        var supply = new LevelSupply(level, board);
        if (level.HasIngredientGoal && level.IngredientCount.Length == 0)
            level.IngredientCount = OrderSettings.DefaultCount(supply.CountThing(LevelId.Ingredient));
        if (level.HasOrders)
            level.CompleteOrders(supply);
    }

    /// <summary>The first boss and the rockets don't count: they are not needed to win.</summary>
    private bool HasOtherGoal =>
        level.HasJellyGoal
        || level.HasOrders
        || level.HasStoneGoal
        || level.HasIngredientGoal
        || level.HasTrayGoal
        || level.HasFlowerGoal
        || level.HasSecondBoss
        || level.AsksForBirds(board);
}
