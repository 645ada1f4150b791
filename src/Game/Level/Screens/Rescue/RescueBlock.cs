using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The block that the offer to play on shows. It is chosen so that the player feels like playing on.
/// </summary>
/// <param name="Content">Has the block's text, and its buttons.</param>
internal sealed record RescueBlock(BlockKind Kind, SceneObject Content)
{
    /// <summary>Parts of the normal block, of which one is shown.</summary>
    private const string GoalsPart = "Top-Content/Comman-Content",
        CrownPart = "Top-Content/Trophy-Content",
        FiveLevelsPart = "Top-Content/5-Level-Content";

    private static bool IsCrownAtStake =>
        UserProfile.PlayedEventName.Length == 0 && TrophyTournamentManager.Instance.IsStreakAtStake;

    private static bool IsOneOfFiveLevels =>
        UserProfile.PlayedEventName.Length > 0 && !LevelScreen.IsSeasonLevel && TimedEvents.Instance.HasFiveLevels;

    /// <summary>Shows the block that fits what the player would lose, and fills it.</summary>
    /// <param name="normalBlock">The template shows it.</param>
    /// <param name="boss">The boss and his health. The block for him holds this part.</param>
    /// <param name="longBlock">For so many goals that no list would fit.</param>
    /// <param name="goals">What was left to do.</param>
    internal static RescueBlock ShowFitting(
        SceneObject normalBlock,
        SceneObject? boss,
        SceneObject longBlock,
        List<GoalLeft> goals
    )
    {
        if (IsCrownAtStake)
        {
            ShowPart(normalBlock, CrownPart);
            normalBlock.Require(CrownPart + "/Trophy").ShowCrown(TrophyTournamentManager.Instance.CurrentCrown);
            return new RescueBlock(BlockKind.Normal, normalBlock);
        }

        if (IsOneOfFiveLevels)
        {
            ShowPart(normalBlock, FiveLevelsPart);
            TournamentStrip.Show(normalBlock.Require(FiveLevelsPart + "/Level-Back"));
            return new RescueBlock(BlockKind.Normal, normalBlock);
        }

        if (BossLeft.IsThere && boss != null)
        {
            ShowBossHealth(boss);
            var bossBlock = boss.Parent!;
            return Replace(normalBlock, new RescueBlock(BlockKind.Boss, bossBlock));
        }

        if (goals.Sum(goal => goal.Left) >= GoalsLeft.ManyPieces)
            return Replace(normalBlock, new RescueBlock(BlockKind.Long, longBlock));

        ShowPart(normalBlock, GoalsPart);
        GoalsLeft.AddRows(normalBlock.Require(GoalsPart + "/Objectives-Content/Objective_Template"), goals);
        return new RescueBlock(BlockKind.Normal, normalBlock);
    }

    /// <summary>For a level against the clock. The template speaks of moves.</summary>
    internal void OfferSeconds()
    {
        var seconds = RescueMoves.ForCoins * MoveCredit.SecondsPerMove;
        Content.Require("txt-content").Require<TextView>().SetFormattedTextById("txt_moreSeconds", seconds);
        Content.Require("btn-watch/label").Require<TextView>().SetTextById("txt_secondsForClip");
    }

    private static RescueBlock Replace(SceneObject normal, RescueBlock block)
    {
        normal.SetActive(false);
        block.Content.SetActive(true);
        return block;
    }

    private static void ShowPart(SceneObject normal, string shown)
    {
        foreach (var part in (string[])[GoalsPart, CrownPart, FiveLevelsPart])
            normal.ShowPart(part, part == shown);
    }

    private static void ShowBossHealth(SceneObject boss)
    {
        var health = BossLeft.HealthText;
        boss.Require("txt-health").Require<TextView>().Text = health;
        // Without a text beside him he stands in the middle.
        if (health.Length == 0)
            boss.Require("img-boss").AnchoredPosition = default;
    }
}
