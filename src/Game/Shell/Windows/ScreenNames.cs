namespace Pelloria.Game;

/// <summary>Names of the screens that code looks for. A screen's template has the same name.</summary>
public static class ScreenNames
{
    public const string Map = "EpisodeScreen";
    public const string BoostScreen = "BoostScreen";
    public const string Level = "GamePlay";
    public const string LevelFail = "LevelFail";
    public const string LevelComplete = "LevelComplete";
    public const string ObjectivesPanel = "Level-Objective";
    public const string QuitLevel = "QuitConfirm-Level";
    public const string CommonPopup = "CommonPopup";
    public const string QuitGame = "QuitConfirm-Game";
    public const string PurchaseSuccess = "PurchaseSuccess";
    public const string ShopScreen = "ShopScreen";

    /// <summary>The offer to play on with a lost level. "RescueScreen-Ad" is the same offer with a video.</summary>
    public const string RescueScreen = "RescueScreen";
}
