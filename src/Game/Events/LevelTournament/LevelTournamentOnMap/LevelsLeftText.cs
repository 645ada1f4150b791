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
        if (LevelText == null || !TimedEvents.Instance.IsLevelTournamentRunning())
            return;
        var tournament = LevelTournamentManager.Instance;
        if (tournament.IsRewardOwed)
            LevelText.Text = "";
        else
            LevelText.SetLevelsLeft(tournament.CurrentTournament.TotalLevels - EventLevels.LastUnlocked + 1);
        if (Object.Get<ImageView>() is { } ground)
            ground.Enabled = LevelText.Text.Length > 0;
    }
}

/// <summary>Writes how many levels are left, such as "3 levels to go".</summary>
internal static class LevelsLeft
{
    public static void SetLevelsLeft(this TextView text, int count) =>
        text.SetFormattedTextById(count >= 2 ? "txtEvent_LevelLeft_2" : "txtEvent_LevelLeft", count);
}
