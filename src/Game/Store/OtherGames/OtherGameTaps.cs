namespace Pelloria.Game;

/// <summary>What taps on other games have in common.</summary>
internal static class OtherGameTaps
{
    internal const string OverLevel = "RedirectHouseAdPopup", OverWindow = "RedirectionWarningScreenDynamic", NoConnection = "ConnectionLostPopup";

    private const float Shut = 0.5f;

    /// <returns>Whether the tap counts; then it is heard, and the input is shut for a moment.</returns>
    internal static bool Accept(float shutFor = Shut, bool isHeard = true)
    {
        if (!InputController.IsInputEnabled) return false;
        InputController.Instance.DisableInputFor(shutFor);
        if (isHeard) GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        return true;
    }

    internal static void TellOffline() => ScreenStack.Instance.OpenScreen(NoConnection);
}
