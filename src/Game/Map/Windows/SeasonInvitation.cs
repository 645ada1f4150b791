using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Invites the player to the levels of a season. Seasons are switched off today, so only the developer panel opens it.
/// </summary>
public sealed class SeasonInvitation : Component
{
    private const float PressPause = 0.5f;

    /// <summary>In front of all other windows.</summary>
    private const float FrontDepth = -1500;

    public TextView? InvitationText;

    protected override void OnStart() => StartRoutine(Start());

    private IEnumerator<Wait> Start()
    {
        UserProfile.Instance.LoadEventLevelRecords(UserProfile.CurrentSeason);
        if (InvitationText != null)
            InvitationText.SetFormattedTextById(
                "christmasholidays_msg",
                new TextPlaceholder("##", UserProfile.TotalEventLevels.ToString(CultureInfo.InvariantCulture))
            );
        if (Object.Name == "Halloween_Banner")
            Settings.SetInt("isThemeUnlocked", 1);
        yield return Wait.Seconds(1);
        Object.AnchoredPosition3 = new Vector3(0, 0, FrontDepth);
        InputController.Instance.DisableInputFor(0.2f);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnOkButtonPressed(Button clickedButton) =>
        this.Tap(clickedButton, nameof(ShowCurrentSeason), PressPause);

    public void ShowCurrentSeason()
    {
        if (UserProfile.SeasonUnlockLevel < UserProfile.LastUnlockedLevel && MapController.Instance != null)
            MapController.Instance.ShowCurrentSeason();
        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
