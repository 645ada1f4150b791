/*
 * Writes the number of unwon levels into a text view, a short delay after the component is
 * enabled.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells on the tournament's map how many levels are still to be won.</summary>
public sealed class LevelTournamentTextSetter : Component
{
    private const float Delay = 0.2f;

    public TextView? txtLevel;

    protected override void OnEnable() => CallLater(nameof(SetText), Delay);

    public void SetText()
    {
        if (txtLevel == null || !TournamentManager.Instance.isLevelTournamentRunning()) return;
        var tournament = LevelTournamentManager.Instance;
        // The newest unlocked level still counts as unwon, hence + 1: of 5 levels with level 3
        // unlocked, 5 - 3 + 1 = 3 are left.
        if (tournament.IsRewardOwed) txtLevel.Text = "";
        else txtLevel.SetLevelsLeft(tournament.CurrentTournamentDetails.totalLevels - UserProfile.Theme_LastUnlokedLevel + 1);
        // The empty text of an owed reward also hides this object's image.
        if (Object.Get<ImageView>() is { } ground) ground.Enabled = txtLevel.Text.Length > 0;
    }
}
