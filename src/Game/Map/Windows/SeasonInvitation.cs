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

    /// <summary>Seconds until the window comes to the front, and for which nothing can be tapped then.</summary>
    private const float FrontDelay = 1,
        TapBlock = 0.2f;

    public TextView? InvitationText;

    protected override void OnStart()
    {
        EventLevels.Load(Seasons.Current);
        WriteInvitation();
        NoteHalloween();
        StartRoutine(ComeToFront());
    }

    /// <summary>For other editions: nothing in this one reads that Halloween has been announced.</summary>
    private void NoteHalloween()
    {
        if (Object.Name == "Halloween_Banner")
            Settings.SetInt("isThemeUnlocked", 1);
    }

    private void WriteInvitation()
    {
        if (InvitationText != null)
            InvitationText.SetFormattedTextById(
                "christmasholidays_msg",
                new TextPlaceholder("##", EventLevels.Count.ToString(CultureInfo.InvariantCulture))
            );
    }

    private IEnumerator<Wait> ComeToFront()
    {
        yield return Wait.Seconds(FrontDelay);
        Object.AnchoredPosition3 = new Vector3(0, 0, FrontDepth);
        InputController.Instance.DisableInputFor(TapBlock);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnOkButtonPressed(Button clickedButton) =>
        this.Tap(clickedButton, nameof(ShowCurrentSeason), PressPause);

    public void ShowCurrentSeason()
    {
        if (Seasons.UnlockLevel < UserProfile.LastUnlockedLevel && MapController.Instance != null)
            SeasonOnMap.ShowCurrent();
        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
