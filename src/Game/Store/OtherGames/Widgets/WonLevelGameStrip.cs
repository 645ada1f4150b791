namespace Pelloria.Game;

/// <summary>
/// The row of other games for the window of a won level, where <see cref="OtherGameStrips"/> puts it.
/// </summary>
public sealed class WonLevelGameStrip() : FittedGameStrip(iconWidth: 135, roomAtEnds: 30, height: 120)
{
    protected override void ShowOfflineMessage() =>
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
}
