namespace Pelloria.Game;

/// <summary>
/// Opened from the settings: leads to the terms, to the privacy policy, and to the window in which players ask for the
/// erasure of their data.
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
