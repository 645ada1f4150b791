namespace Pelloria.Game;

/// <summary>The row of other games under a won level.</summary>
public sealed class WonLevelGameStrip() : FittedGameStrip(iconWidth: 135, roomAtEnds: 30, height: 120)
{
    protected override void ShowOfflineMessage() =>
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: false);
}
