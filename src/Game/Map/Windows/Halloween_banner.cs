/*
 * Shows how many levels the current theme has, then waits for the player to close the banner or
 * press OK. Start runs as a routine: it fills in the text first and moves the window a second
 * later. OK leads by a delayed tap to CallThemeEpisode, which closes the window in either case.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Invites to the levels of a season, which are switched off today.</summary>
public sealed class Halloween_banner : Component
{
    private const float PressPause = 0.5f, Moment = 1;

    public TextView? txtToSet;

    protected override void OnStart() => StartRoutine(Start());

    private IEnumerator<Wait> Start()
    {
        UserProfile.instance.GetThemeLevelDetails(UserProfile.CurrentTheme);
        if (txtToSet != null)
            txtToSet.setFormattedTextWithID("christmasholidays_msg", new TextFormation("##", UserProfile.TotalThemeLevles.ToString(CultureInfo.InvariantCulture)));
        // Stored before the wait, so closing the banner within its first second does not lose it.
        if (Object.Name == "Halloween_Banner") Settings.SetInt("isThemeUnlocked", 1);
        yield return Wait.Seconds(Moment);
        Object.AnchoredPosition3 = new Vector3(0, 0, -1500);
        InputController.instance.DisableInputForDelay(0.2f);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnOkButtonPressed(Button clickedButton) =>
        this.Tap(clickedButton, GameUIController.ButtonTypes.green_button_type_2, nameof(CallThemeEpisode), PressPause);

    public void CallThemeEpisode()
    {
        // The comparison is strict: with an unlock level of 20, level 20 is not enough, but 21 is.
        if (UserProfile.UnlockLevelForTheme < UserProfile.LastUnlokedLevel && EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.callThemeEpisode();
        OnClose();
    }

    public void OnClose() => StackManager.instance.Close(Object);
}
