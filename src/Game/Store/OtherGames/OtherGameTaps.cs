namespace Pelloria.Game;

/// <summary>What taps on other games have in common.</summary>
internal static class OtherGameTaps
{
    internal const string OverLevel = "RedirectHouseAdPopup", OverWindow = "RedirectionWarningScreenDynamic", NoConnection = "ConnectionLostPopup";

    private const float Shut = 0.5f;

    /// <returns>Whether the tap counts; then it is heard, and the input is shut for a moment.</returns>
    internal static bool Accept(float shutFor = Shut, bool isHeard = true)
    {
        if (!InputController.canInput) return false;
        InputController.instance.DisableInputForDelay(shutFor);
        if (isHeard) GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        return true;
    }

    /// <summary>Asks whether the player wants to leave for the store.</summary>
    internal static void AskToLeave(string window, string gameId)
    {
        if (StackManager.instance.SpawnUIScreen(window) is { } opened && opened != null) opened.Require<RedirectToStorePopup>().GameId = gameId;
    }

    internal static void TellOffline() => StackManager.instance.SpawnUIScreen(NoConnection);
}
