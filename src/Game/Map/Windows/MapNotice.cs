using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A small window over the map, which any of its buttons closes.</summary>
public abstract class MapNotice : Component
{
    private const float CloseDelay = 0.5f;

    // The templates name one of these three for each button.

    public void OnClosePressed(Button button) => CloseSoon(button);

    public void OnPositivePressed(Button button) => CloseSoon(button);

    public void OnNegativePressed(Button button) => CloseSoon(button);

    private void CloseSoon(Button button)
    {
        InputController.Instance.DisableInputFor(CloseDelay);
        GameUIController.Instance.OnButtonTap(button);
        if (!IsCallPending(nameof(OnClose)))
            CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
