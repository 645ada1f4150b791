using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that warn the player before a lost level is given up: its points for a tournament would be lost,
/// too. The big button leads to the usual offer to play on; closing the window gives the level up. That offer lists
/// what is at stake, too (see <see cref="EventsAtStake"/>), and at present only the developer panel opens these
/// windows.
/// </summary>
public abstract class TournamentWarning : Component, IWindow
{
    private const float InputPause = 1;

    public TextView? ScoreText;

    private bool playsOn;

    protected abstract int PointsAtStake { get; }

    /// <summary>
    /// Settings key: 1 once the player has asked for no more of these warnings, until the next tournament begins.
    /// The code that opens them has to look at it first.
    /// </summary>
    protected abstract string SilentKey { get; }

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Rescue.Begin();
        InputController.Instance.DisableInputFor(InputPause);
        if (ScoreText != null)
            ScoreText.Text = PointsAtStake.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Ticks the box, or takes the tick away.</summary>
    public void OnDoNotShowAgainPressed()
    {
        var isTicked = Settings.GetInt(SilentKey) != 0;
        Settings.SetInt(SilentKey, isTicked ? 0 : 1);
    }

    public void OnContinuePressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        playsOn = true;
        this.CloseWithTap(button);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (LevelScreen.Instance == null)
            return;
        if (playsOn)
            OpenRescueOffer();
        else
            LevelScreen.Instance.Rescue.Decline();
    }

    protected abstract void OpenRescueOffer();
}
