using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A small window over the map, which any of its buttons closes.</summary>
public abstract class MapNotice : Component
{
    private const float CloseDelay = 0.5f;

    public void OnClosePressed(Button button) => CloseSoon(button, GameUIController.ButtonTypes.close_button);

    public void OnPositionPressed(Button button) => CloseSoon(button, GameUIController.ButtonTypes.green_button_type_2);

    public void OnNegativePressed(Button button) => CloseSoon(button, GameUIController.ButtonTypes.purple_button);

    private void CloseSoon(Button button, GameUIController.ButtonTypes kind)
    {
        InputController.instance.DisableInputForDelay(CloseDelay);
        GameUIController.instance.OnButtonTap(button, kind, true);
        if (!IsCallPending(nameof(OnClose))) CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => StackManager.instance.Close(Object);
}
