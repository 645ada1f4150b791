using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hands values that have just changed to those parts of the game that don't look here: some read a setting, and the
/// map has to be told.
/// </summary>
public sealed partial class RemoteConfig
{
    private void PassOnValues()
    {
        // Clips are offered from the first level on, whatever the makers say.
        FirstClipLevel = 1;
        ClipTurns.SetLevelsPerClip(LevelEndsPerAd);
        CopyToSettings();
        if (IsServiceReady && MapScreen.IsLoaded)
            MapController.Instance!.SaleButtons.UpdateCommonSale();
    }

    private void CopyToSettings()
    {
        Settings.SetInt(RescueOffer.NoClipKey, RescueClipSwitch == "true" ? 0 : 1);
        Settings.SetInt(BoostChoices.CarryKey, CarryBoostsSwitch == "true" ? 1 : 0);
        Settings.SetInt(OtherGameDownloads.SessionKey, FirstSessionWithOtherGames);
    }
}
