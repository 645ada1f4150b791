using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses what the offer to play on shows, so that the player feels like taking it: the few goals that are left, the
/// boss's health, a crown that would be lost, or the way through a tournament. If many goals are left, it shows nothing
/// of that.
/// </summary>
public sealed partial class RescueScreen
{
    /// <summary>The window has three blocks with text and buttons, of which it shows one.</summary>
    private enum Block
    {
        /// <summary>Has one of the parts that are named below.</summary>
        Normal,

        Boss,

        /// <summary>So much is left that no list would fit.</summary>
        Long,
    }

    /// <summary>Parts of the normal block, of which one is shown.</summary>
    private const string GoalsPart = "Top-Content/Comman-Content",
        CrownPart = "Top-Content/Trophy-Content",
        FiveLevelsPart = "Top-Content/5-Level-Content";

    /// <summary>Holds all parts of the window.</summary>
    public SceneObject? MainContent;

    public SceneObject? TitleBar;

    /// <summary>The strip with the events in which the player would lose something.</summary>
    public SceneObject? ScrollBar;

    /// <summary>The boss and his health, in the block that is shown against him.</summary>
    public SceneObject? BossContainer;

    /// <summary>
    /// The block that is shown. The template names the normal one; the window changes it if another fits.
    /// </summary>
    public SceneObject? Content;

    /// <summary>Which block <see cref="Content"/> is.</summary>
    private Block shownBlock;

    private void SetContent()
    {
        if (MainContent == null || Content == null)
            return;
        var goals = GoalRows.Remaining().ToList();
        var title =
            GoalRows.WasClose(goals) ? "txt_soclose"
            : LevelScreen.IsTimed ? "txt_outtime"
            : "txt_outmoves";
        if (TitleBar != null)
            TitleBar.Require("Text-title").Require<TextView>().SetTextById(title);
        ChooseContent(goals);
        PriceText = Content.Require("btn-playon/Reward-Panel/Text").Require<TextView>();
        if (LevelScreen.IsTimed)
            OfferSeconds(Content);
    }

    /// <summary>The template speaks of moves.</summary>
    private static void OfferSeconds(SceneObject content)
    {
        content
            .Require("txt-content")
            .Require<TextView>()
            .SetFormattedTextById(
                "txt_moreSeconds",
                new TextPlaceholder("###", $"{RescueOffer.MovesForCoins * ExtraMoves.SecondsPerMove}")
            );
        content.Require("btn-watch/label").Require<TextView>().SetTextById("txt_secondsForClip");
    }

    private void ChooseContent(List<GoalLeft> goals)
    {
        var playedEvent = UserProfile.PlayedEventName;
        var isCrownAtStake = playedEvent.Length == 0 && TrophyTournamentManager.Instance.IsStreakAtStake;
        var isOneOfFiveLevels =
            playedEvent.Length > 0
            && !LevelScreen.IsSeasonLevel
            && TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5);

        if (isCrownAtStake)
        {
            ShowPart(CrownPart);
            Content!.Require(CrownPart + "/Trophy").ShowCrown(TrophyTournamentManager.Instance.CurrentCrown);
        }
        else if (isOneOfFiveLevels)
        {
            ShowPart(FiveLevelsPart);
            TournamentStrip.Show(Content!.Require(FiveLevelsPart + "/Level-Back"));
        }
        else if (GoalRows.HasBoss && BossContainer != null)
        {
            ShowBlock(Block.Boss, BossContainer.Parent!);
            ShowBossHealth(BossContainer);
        }
        else if (goals.Sum(goal => goal.Left) >= GoalRows.ManyPieces)
            ShowBlock(Block.Long, MainContent!.Require("Content-withOutObj"));
        else
        {
            ShowPart(GoalsPart);
            GoalRows.Fill(Content!.Require(GoalsPart + "/Objectives-Content/Objective_Template"), goals);
        }
    }

    private static void ShowBossHealth(SceneObject container)
    {
        var health = GoalRows.BossHealthText;
        container.Require("txt-health").Require<TextView>().Text = health;
        // Without a text beside him he stands in the middle.
        if (health.Length == 0)
            container.Require("img-boss").AnchoredPosition = default;
    }

    /// <summary>Shows another block in place of the normal one.</summary>
    private void ShowBlock(Block block, SceneObject content)
    {
        Content!.SetActive(false);
        Content = content;
        content.SetActive(true);
        shownBlock = block;
    }

    /// <summary>Shows one part of the normal block, and hides the others.</summary>
    private void ShowPart(string shown)
    {
        foreach (var part in (string[])[GoalsPart, CrownPart, FiveLevelsPart])
            Content!.ShowPart(part, part == shown);
    }
}
