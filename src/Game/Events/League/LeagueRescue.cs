using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the warnings before a level is given up: the points for the tournament that would be lost with it. Going on leads to the usual
/// offer to play on, every other way out gives the level up.
/// </summary>
public abstract class TournamentWarning : Component, IWindow
{
    private const float InputPause = 1;

    public TextView? ScoreText;
    public bool IsContinuePressed;

    protected abstract int PointsAtStake { get; }

    /// <summary>Whether the player wants no more of these warnings.</summary>
    protected abstract string SilentKey { get; }

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable()
    {
        if (LevelScreen.Instance != null) LevelScreen.Instance.BeginRescueOffer();
        InputController.Instance.DisableInputFor(InputPause);
        if (ScoreText != null) ScoreText.Text = PointsAtStake.ToString(CultureInfo.InvariantCulture);
    }

    public void OnDoNotShowAgainPressed() => Settings.SetInt(SilentKey, Settings.GetInt(SilentKey) == 0 ? 1 : 0);

    public void OnContinuePressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        IsContinuePressed = true;
        this.Tap(button, nameof(OnClose));
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (LevelScreen.Instance == null) return;
        if (IsContinuePressed) PlayOn();
        else LevelScreen.Instance.DeclineRescue();
    }

    protected abstract void PlayOn();
}

/// <summary>Blasts of this level.</summary>
public sealed class BlastTournamentWarning : TournamentWarning
{
    protected override int PointsAtStake => Board.Instance == null ? 0 : (int)MathF.Ceiling(Board.Instance.EventCounts.BlastCount);

    protected override string SilentKey => BlastTournamentController.Instance.SilentKey;

    protected override void PlayOn() => ScreenStack.Instance.OpenScreen(ScreenNames.RescueScreen);
}

/// <summary>Stars that are new on this level.</summary>
public sealed class StarTournamentWarning : TournamentWarning
{
    protected override int PointsAtStake
    {
        get
        {
            var before = UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, "") is { LevelScore: > 0 } record ? record.LevelStar : 0;
            return Board.Instance == null ? 0 : EventCredits.PointsOfStar * Math.Max(Board.Instance.Score.Stars - before, 0);
        }
    }

    protected override string SilentKey => StarTournamentController.Instance.SilentKey;

    protected override void PlayOn() => LevelScreen.Instance!.OpenRescueScreen();
}
