using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Invites the player to the levels of a season, and leads there once seasons are switched on. Opened by the developer
/// panel.
/// </summary>
public sealed class SeasonInvitation : Component
{
    private const float PressPause = 0.5f;

    /// <summary>The template for Halloween. This edition has no other with this component.</summary>
    private const string HalloweenTemplate = "Halloween_Banner";

    /// <summary>
    /// Id of the text, which says how many levels there are. It was written for the first Christmas, and names no
    /// season.
    /// </summary>
    private const string TextId = "christmasholidays_msg";

    public TextView? InvitationText;

    protected override void OnStart()
    {
        EventLevels.Load(Seasons.Current);
        if (Object.Name == HalloweenTemplate)
            PhoneSettings.MarkHalloweenUnlocked();
        if (InvitationText != null)
            ShowLevelCount(InvitationText);
    }

    private static void ShowLevelCount(TextView text)
    {
        var levelCount = EventLevels.Count.ToString(CultureInfo.InvariantCulture);
        text.SetFormattedTextById(TextId, new TextPlaceholder("##", levelCount));
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnOkButtonPressed(Button clickedButton) =>
        this.Tap(clickedButton, nameof(ShowCurrentSeason), PressPause);

    public void ShowCurrentSeason()
    {
        var isOpenToPlayer = Seasons.AreOn && UserProfile.LastUnlockedLevel > Seasons.UnlockLevel;
        if (isOpenToPlayer && MapController.Instance != null)
            SeasonOnMap.Show();
        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
