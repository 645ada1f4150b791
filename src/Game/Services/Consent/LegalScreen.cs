namespace Pelloria.Game;

/// <summary>
/// Opened from the settings. Besides the terms and the privacy policy, it leads to the window in which players ask for
/// the erasure of their data.
/// </summary>
public sealed class LegalScreen : ConsentWindow
{
    public void OnDeleteRequestButtonPressed() => Press(nameof(OpenErasureRequest), QuickDelay);

    public void OpenErasureRequest()
    {
        OnClose();
        ScreenStack.Instance.OpenScreen("ErasureDataRequest");
    }
}
