using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells on the map of the tournament over five or ten levels how many of them are still to be won.</summary>
public sealed class LevelsLeftText : Component
{
    private const float Delay = 0.2f;

    public TextView? LevelText;

    protected override void OnEnable() => CallLater(nameof(SetText), Delay);

    public void SetText()
    {
        if (LevelText == null || !TournamentManager.Instance.IsLevelTournamentRunning())
            return;
        var tournament = LevelTournamentManager.Instance;
        if (tournament.IsRewardOwed)
            LevelText.Text = "";
        else
            LevelText.SetLevelsLeft(tournament.CurrentTournament.TotalLevels - UserProfile.LastUnlockedEventLevel + 1);
        if (Object.Get<ImageView>() is { } ground)
            ground.Enabled = LevelText.Text.Length > 0;
    }
}
