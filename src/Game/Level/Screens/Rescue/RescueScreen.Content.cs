using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is still to be done, as far as it helps: a few goals, the boss, a crown, the levels of a tournament.</summary>
public sealed partial class RescueScreen
{
    private const string Top = "Top-Content/", Common = Top + "Comman-Content", Trophy = Top + "Trophy-Content", FiveLevels = Top + "5-Level-Content";

    public SceneObject? MainContent, TitleBar, ScrollBar, BossContainer;

    /// <summary>The block in use.</summary>
    public SceneObject? Content;

    /// <summary>Which block is in use.</summary>
    private Kind kind;

    private void SetContent()
    {
        if (MainContent == null || Content == null) return;
        List<(string Icon, int Left)> goals = GoalRows.Remaining().ToList();
        var left = goals.Sum(goal => goal.Left);
        var isTimed = LevelScreen.IsTimed;
        if (TitleBar != null)
            TitleBar.Require("Text-title").Require<TextView>().SetTextById(GoalRows.WasClose(goals) ? "txt_soclose" : isTimed ? "txt_outtime" : "txt_outmoves");
        ChooseContent(goals, left);
        PriceText = Content.Require("btn-playon/Reward-Panel/Text").Require<TextView>();
        if (!isTimed) return;
        Content.Require("txt-content").Require<TextView>()
            .SetFormattedTextById("txt_moreSeconds", new TextPlaceholder("###", Number(LevelScreen.MovesForCoins * TimesAndMoves.SecondsPerMove)));
        Content.Require("btn-watch/label").Require<TextView>().SetTextById("txt_secondsForClip");
    }

    private void ChooseContent(List<(string Icon, int Left)> goals, int left)
    {
        var theme = UserProfile.PlayedEventName;
        if (theme.Length == 0 && TrophyTournamentManager.Instance.IsStreakAtStake)
        {
            ShowTop(Trophy);
            ShowOne(Content, Trophy + "/Trophy", Number(TrophyTournamentManager.Instance.GetCrown(true)));
        }
        else if (theme.Length > 0 && !LevelScreen.IsThemeLevel && TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5))
        {
            ShowTop(FiveLevels);
            TournamentStrip.Show(Content!.Require(FiveLevels + "/Level-Back"));
        }
        else if (GoalRows.HasBoss && BossContainer != null)
        {
            kind = Kind.Boss;
            Use(BossContainer.Parent!);
            var (health, _) = GoalRows.BossHealth;
            BossContainer.Require("txt-health").Require<TextView>().Text = health;
            if (health.Length == 0) BossContainer.Require("img-boss").AnchoredPosition = default;
        }
        else if (left >= GoalRows.ManyPieces)
        {
            kind = Kind.Long;
            Use(MainContent!.Require("Content-withOutObj"));
        }
        else
        {
            ShowTop(Common);
            GoalRows.Fill(Content!.Require(Common + "/Objectives-Content/Objective_Template"), goals);
        }
    }

    private void Use(SceneObject content)
    {
        Content!.SetActive(false);
        Content = content;
        content.SetActive(true);
    }

    private void ShowTop(string shown)
    {
        foreach (var part in (string[])[Common, Trophy, FiveLevels]) Content!.ShowPart(part, part == shown);
    }
}
