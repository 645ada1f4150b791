namespace Pelloria.Game;

/// <summary>
/// The row of other games for the window of a won level. Only the scene "HouseAds" has it at present.
/// </summary>
public sealed class WonLevelGameStrip() : FittedGameStrip(iconWidth: 135, roomAtEnds: 30, height: 120)
{
    protected override void ShowOfflineMessage() =>
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: false);
}
