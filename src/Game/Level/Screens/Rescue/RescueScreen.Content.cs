using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is still to be done, as far as it helps: a few goals, the boss, a crown, the levels of a tournament.</summary>
public sealed partial class RescueScreen
{
    private const string Top = "Top-Content/", Common = Top + "Comman-Content", Trophy = Top + "Trophy-Content", FiveLevels = Top + "5-Level-Content";

    public SceneObject? MainContent, TitalBar, ScrollBar, BossContainer;

    /// <summary>The block in use.</summary>
    public SceneObject? Content;

    public bool isWithOutObjective, isBossLevel;

    private void SetContent()
    {
        if (MainContent == null || Content == null) return;
        List<(string Icon, int Left)> goals = GoalRows.Remaining().ToList();
        var left = goals.Sum(goal => goal.Left);
        var isTimed = GamePlayUI.IsTimed;
        if (TitalBar != null)
            TitalBar.Require("Text-title").Require<TextView>().setTextWithID(GoalRows.WasClose(goals) ? "txt_soclose" : isTimed ? "txt_outtime" : "txt_outmoves", false);
        ChooseBlock(goals, left);
        txtCoinValue = Content.Require("btn-playon/Reward-Panel/Text").Require<TextView>();
        if (!isTimed) return;
        Content.Require("txt-content").Require<TextView>()
            .setFormattedTextWithID("txt_moreSeconds", new TextFormation("###", Number(GamePlayUI.MovesForCoins * TimesAndMoves.SecondsPerMove)));
        Content.Require("btn-watch/label").Require<TextView>().setTextWithID("txt_secondsForClip", false);
    }

    private void ChooseBlock(List<(string Icon, int Left)> goals, int left)
    {
        var theme = UserProfile.RunningEvent;
        if (theme.Length == 0 && TrophyTournamentManager.Instance.isTrophyProgressStart)
        {
            ShowTop(Trophy);
            ShowOne(Content, Trophy + "/Trophy", Number(TrophyTournamentManager.Instance.GetCurrentTrophyNO(true)));
        }
        else if (theme.Length > 0 && !GamePlayUI.IsMapSpecial && TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.Level_5))
        {
            ShowTop(FiveLevels);
            TournamentStrip.Show(Content!.Require(FiveLevels + "/Level-Back"));
        }
        else if (GoalRows.HasBoss && BossContainer != null)
        {
            isBossLevel = true;
            Use(BossContainer.Parent!);
            var (health, _) = GoalRows.BossHealth;
            BossContainer.Require("txt-health").Require<TextView>().Text = health;
            if (health.Length == 0) BossContainer.Require("img-boss").AnchoredPosition = default;
        }
        else if (left >= GoalRows.ManyPieces)
        {
            isWithOutObjective = true;
            Use(MainContent!.Require("Content-withOutObj"));
        }
        else
        {
            ShowTop(Common);
            GoalRows.Fill(Content!.Require(Common + "/Objectives-Content/Objective_Template"), goals);
        }
    }

    private void Use(SceneObject block)
    {
        Content!.SetActive(false);
        Content = block;
        block.SetActive(true);
    }

    private void ShowTop(string shown)
    {
        foreach (var part in (string[])[Common, Trophy, FiveLevels]) Content!.ShowPart(part, part == shown);
    }
}
