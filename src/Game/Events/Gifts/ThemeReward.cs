using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A panel for the treasure at the end of a season. Once the newest level has a record, it says that the treasure is
/// still locked.
/// </summary>
public sealed class ThemeReward : Component
{
    public TextView? RewardText;

    protected override void OnStart()
    {
        var isPlayed = LevelRecords.Find(EventLevels.LastUnlocked, UserProfile.PlayedEventName) is not null;
        if (isPlayed && RewardText != null)
            RewardText.SetTextById("txt_treasurebox_locked");
    }

    public void OnOkPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClaimPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
