/*
 * Opens the tournament window from its button while event time remains and Press accepts.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The button of the wins in a row.</summary>
public partial class EpisodeScreen
{
    public void OnTrophyTournamentPressed(Button button)
    {
        // Once time is up, Press is not called.
        if (Trophy_Timer.Instance.TrophyTime <= 0 || !Press(null, GameUIController.ButtonTypes.blue_button_type_1)) return;
        ForgetBadge(button, TrophyTournamentManager.BadgeKey);
        isTrophyBtnPressed = true;
        Open("TrophyTournament");
    }
}
