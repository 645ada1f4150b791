using Pelloria.Engine;

namespace Pelloria.Game.Tests.Services;

/// <summary>Base of tests in the window with the settings.</summary>
public abstract class SettingsTest : WindowPlayTest
{
    /// <summary>Opens the settings from the map, and the map if need be.</summary>
    protected void OpenSettings()
    {
        if (!MapScreen.IsLoaded || Top.Length == 0)
            OpenMap(level: 5);
        Until(() => Top == ScreenNames.Map, 5);
        ConsentController.Consent.HasAcceptedTerms = true;
        MapScreen.Instance!.Object.Require<MapWindowButtons>().OpenSettings();
        Stage.Run(1);
    }

    protected void TapAndWait(string name)
    {
        Tap(name);
        Stage.Run(1);
    }
}
