using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players with the crown of gold, once, that the next lost level takes it away. This is the window
/// "Trophy_Loss".
/// </summary>
public sealed class StreakWarning : Component
{
    /// <summary>
    /// Settings key: 1 once the player has been warned. Players' devices have it with this misspelt name.
    /// </summary>
    private const string ShownKey = "TrophyLoassPopup";

    internal static bool WasShown => Settings.GetInt(ShownKey) != 0;

    protected override void OnEnable()
    {
        Settings.SetInt(ShownKey, 1);
        // Reports call the warning so, though the player has lost nothing.
        Analytics.Instance.LogScreen("trophy_tournament_downgrade");
    }

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
