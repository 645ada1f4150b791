using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses what the offer to play on shows, so that the player feels like taking it: the few goals that are left, the
/// boss's health, a crown that would be lost, or the way through a tournament. If many goals are left, it shows nothing
/// of that.
/// </summary>
public sealed partial class RescueScreen
{
    private enum Kind
    {
        /// <summary>Has one of the parts that are named below.</summary>
        Normal,

        Boss,

        /// <summary>So much is left that no list would fit.</summary>
        Long,
    }

    /// <summary>Parts of the normal block, of which one is shown.</summary>
    private const string Goals = "Top-Content/Comman-Content",
        Trophy = "Top-Content/Trophy-Content",
        FiveLevels = "Top-Content/5-Level-Content";

    /// <summary>Holds all parts of the window.</summary>
    public SceneObject? MainContent;

    public SceneObject? TitleBar;

    /// <summary>The strip with the events in which the player would lose something.</summary>
    public SceneObject? ScrollBar;

    /// <summary>The boss and his health, in the block that is shown against him.</summary>
    public SceneObject? BossContainer;

    /// <summary>
    /// The block that is shown, with text and buttons. The template names the normal one; the window changes it if
    /// another fits.
    /// </summary>
    public SceneObject? Content;

    /// <summary>Which block <see cref="Content"/> is.</summary>
    private Kind kind;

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
                new TextPlaceholder("###", Number(LevelScreen.MovesForCoins * TimesAndMoves.SecondsPerMove))
            );
        content.Require("btn-watch/label").Require<TextView>().SetTextById("txt_secondsForClip");
    }

    private void ChooseContent(List<(string Icon, int Left)> goals)
    {
        var playedEvent = UserProfile.PlayedEventName;
        if (playedEvent.Length == 0 && TrophyTournamentManager.Instance.IsStreakAtStake)
        {
            ShowOnly(Trophy);
            ShowOne(Content, Trophy + "/Trophy", Number(TrophyTournamentManager.Instance.GetCrown(true)));
        }
        else if (
            playedEvent.Length > 0
            && !LevelScreen.IsSeasonLevel
            && TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5)
        )
        {
            ShowOnly(FiveLevels);
            TournamentStrip.Show(Content!.Require(FiveLevels + "/Level-Back"));
        }
        else if (GoalRows.HasBoss && BossContainer != null)
        {
            UseBlock(Kind.Boss, BossContainer.Parent!);
            var health = GoalRows.BossHealthText;
            BossContainer.Require("txt-health").Require<TextView>().Text = health;
            // Without a text beside him he stands in the middle.
            if (health.Length == 0)
                BossContainer.Require("img-boss").AnchoredPosition = default;
        }
        else if (goals.Sum(goal => goal.Left) >= GoalRows.ManyPieces)
            UseBlock(Kind.Long, MainContent!.Require("Content-withOutObj"));
        else
        {
            ShowOnly(Goals);
            GoalRows.Fill(Content!.Require(Goals + "/Objectives-Content/Objective_Template"), goals);
        }
    }

    private void UseBlock(Kind newKind, SceneObject block)
    {
        Content!.SetActive(false);
        Content = block;
        block.SetActive(true);
        kind = newKind;
    }

    private void ShowOnly(string shown)
    {
        foreach (var part in (string[])[Goals, Trophy, FiveLevels])
            Content!.ShowPart(part, part == shown);
    }
}
