using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that warn the player before a lost level is given up: its points for a tournament of the leagues
/// would be lost, too. The big button leads to the offer to play on; a player who closes the window gives the level up.
/// In this edition that offer itself lists the points, and the developer panel opens the warnings.
/// </summary>
public abstract class TournamentWarning : Component, IWindow
{
    private const float InputPause = 1;

    public TextView? ScoreText;

    /// <summary>The player has pressed the big button, and the window is closing.</summary>
    private bool continuesPlaying;

    protected abstract LeagueTournamentType Kind { get; }

    protected abstract int PointsAtStake { get; }

    protected abstract void OpenRescueOffer();

    bool IWindow.PausesLevel => true;

    protected override void OnEnable()
    {
        // The warning is an offer to play on, too, and waits for an answer of its own: see OnClosed.
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Rescue.Reset();
        InputController.Instance.DisableInputFor(InputPause);
        if (ScoreText != null)
            ScoreText.Text = PointsAtStake.ToString(CultureInfo.InvariantCulture);
    }

    // ---- The tick box "Don't show again" ----

    /// <summary>The setting that is 1 while the box is ticked.</summary>
    private static string UnwantedKey(LeagueTournamentType kind) =>
        kind == LeagueTournamentType.Star ? "StarTournamentShowRescue" : "TournamentShowRescue";

    /// <summary>
    /// Takes the tick away, as a tournament begins or goes on. Nothing in this edition goes by the tick.
    /// </summary>
    internal static void AllowAgain(LeagueTournamentType kind) => Settings.SetInt(UnwantedKey(kind), 0);

    public void OnDoNotShowAgainPressed()
    {
        var isTicked = Settings.GetInt(UnwantedKey(Kind)) != 0;
        Settings.SetInt(UnwantedKey(Kind), isTicked ? 0 : 1);
    }

    // ---- Playing on or giving up ----

    public void OnContinuePressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        continuesPlaying = true;
        this.CloseWithTap(button);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (LevelScreen.Instance == null)
            return;
        if (continuesPlaying)
            OpenRescueOffer();
        else
            LevelScreen.Instance.Rescue.Decline();
    }
}
