using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the player from which level on they can take part in the leagues.</summary>
public sealed class LeagueUnlockNotification : Component
{
    public TextView? UnlockedAtText;

    protected override void OnStart()
    {
        var firstLevel = FirebaseController.Instance.Config.LastLevelBeforeLeagues + 1;
        if (UnlockedAtText != null)
            UnlockedAtText.SetFormattedTextById("txtUnlockAt", firstLevel);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
