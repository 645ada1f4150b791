using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A note about the treasure at the end of a season. Once the newest level has been played, it says that the treasure
/// is still locked. Seasons are switched off, so only a sample template holds it.
/// </summary>
public sealed class ThemeReward : Component
{
    public TextView? RewardText;

    protected override void OnStart()
    {
        var hasPlayedNewest = LevelRecords.Find(EventLevels.LastUnlocked, UserProfile.PlayedEventName) is not null;
        if (hasPlayedNewest && RewardText != null)
            RewardText.SetTextById("txt_treasurebox_locked");
    }

    // These two only answer the tap: the panel itself has nothing to pay.

    public void OnOkPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClaimPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
