using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells a player who wants to watch an advertising clip for more moves that there is none now. The offer of the moves
/// has made room for this window, and comes back by itself when it closes.
/// </summary>
public sealed class NoVideoNotice : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    bool IWindow.PausesLevel => true;

    // The templates name one of these three for each button.

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnPositivePressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnNegativePressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
