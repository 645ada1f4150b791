using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The block of the offer to play on that has its text and buttons. Above them it shows a reason to play on, except
/// where too many pieces are left.
/// </summary>
/// <param name="kind">The reason that it shows.</param>
/// <param name="content">The object of this block. The window has three, and hides the other two.</param>
internal sealed class RescueBlock(RescueBlockKind kind, SceneObject content)
{
    /// <summary>Parts of the usual block, as the template spells them. One is shown.</summary>
    private const string GoalsPart = "Top-Content/Comman-Content",
        CrownPart = "Top-Content/Trophy-Content",
        FiveLevelsPart = "Top-Content/5-Level-Content";

    internal RescueBlockKind Kind => kind;

    internal SceneObject Content => content;

    internal TextView Price => Content.Require("btn-playon/Reward-Panel/Text").Require<TextView>();

    /// <summary>The height of its upper edge, from the middle of the screen.</summary>
    internal float UpperEdge
    {
        get
        {
            var rect = Content.Rect!;
            var middle = Content.AnchoredPosition.Y + (rect.Min.Y + rect.Max.Y) / 2;
            // A wide window draws the block higher than the object is.
            var height = Content.Require<WindowFrame>().HeightIn(OrientationDetector.Instance.CurrentOrientation);
            return middle + height / 2;
        }
    }

    internal void Fill(List<GoalLeft> goals)
    {
        switch (Kind)
        {
            case RescueBlockKind.Crown:
                ShowPart(CrownPart).Require("Trophy").ShowCrown(TrophyTournamentManager.Instance.CurrentCrown);
                break;
            case RescueBlockKind.FiveLevels:
                TournamentStrip.Show(ShowPart(FiveLevelsPart).Require("Level-Back"));
                break;
            case RescueBlockKind.Goals:
                GoalsLeft.AddRows(ShowPart(GoalsPart).Require("Objectives-Content/Objective_Template"), goals);
                break;
            case RescueBlockKind.Boss:
                ShowHealth(Content.Require("BossContainer"));
                break;
        }
    }

    private SceneObject ShowPart(string shown)
    {
        foreach (var part in (string[])[GoalsPart, CrownPart, FiveLevelsPart])
            Content.ShowPart(part, part == shown);
        return Content.Require(shown);
    }

    private static void ShowHealth(SceneObject boss)
    {
        var health = RemainingBossHealth.HealthText;
        boss.Require("txt-health").Require<TextView>().Text = health;
        // Without a text beside him he stands in the middle.
        if (health.Length == 0)
            boss.Require("img-boss").AnchoredPosition = default;
    }

    /// <summary>Says how many moves coins and a clip bring.</summary>
    internal void OfferMoves()
    {
        WriteOfferForCoins("txt_moreMoves", RescueMoves.ForCoins);
        WriteOfferForClip("txt_movesForClip", RescueMoves.ForClip);
    }

    /// <summary>In a level against the clock, coins and a clip bring seconds.</summary>
    internal void OfferSeconds()
    {
        WriteOfferForCoins("txt_moreSeconds", RescueMoves.ForCoins * MoveCredit.SecondsPerMove);
        WriteOfferForClip("txt_secondsForClip", RescueMoves.ForClip * MoveCredit.SecondsPerMove);
    }

    private void WriteOfferForCoins(string textId, int count) =>
        Content.Require("txt-content").Require<TextView>().SetFormattedTextById(textId, count);

    private void WriteOfferForClip(string textId, int count) =>
        Content.Require("btn-watch/label").Require<TextView>().SetFormattedTextById(textId, count);
}
