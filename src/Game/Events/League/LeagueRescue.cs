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

    public TextView? txtScore;
    public bool isContinueButtonClicked;

    protected abstract int PointsAtStake { get; }

    /// <summary>Whether the player wants no more of these warnings.</summary>
    protected abstract string SilentKey { get; }

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.isRescueDone = false;
        InputController.instance.DisableInputForDelay(InputPause);
        if (txtScore != null) txtScore.Text = PointsAtStake.ToString(CultureInfo.InvariantCulture);
    }

    public void OnSelectAllButtonPressed() => Settings.SetInt(SilentKey, Settings.GetInt(SilentKey) == 0 ? 1 : 0);

    public void OnContinuePressed(Button button)
    {
        if (!InputController.canInput) return;
        isContinueButtonClicked = true;
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (GamePlayUI.instance == null) return;
        if (isContinueButtonClicked) PlayOn();
        else GamePlayUI.instance.OnGameRescueFinished(rescueStatus: false, HasWatchedVideoAd: false, isFromSpin: false);
    }

    protected abstract void PlayOn();
}

/// <summary>Blasts of this level.</summary>
public sealed class TournamentRescueScreen : TournamentWarning
{
    protected override int PointsAtStake => GamePlay.instance == null ? 0 : (int)MathF.Ceiling(GamePlay.instance.EventCounts.TournamentBlastCounter);

    protected override string SilentKey => TournamentController.Instance.SilentKey;

    protected override void PlayOn() => StackManager.instance.SpawnUIScreen(ScreenNames.RescueScreen);
}

/// <summary>Stars that are new on this level.</summary>
public sealed class StarTournamentRescueScreen : TournamentWarning
{
    protected override int PointsAtStake
    {
        get
        {
            var before = UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, "") is { LevelScore: > 0 } record ? record.LevelStar : 0;
            return GamePlay.instance == null ? 0 : EventCredits.PointsOfStar * Math.Max(GamePlay.instance.Score.Stars - before, 0);
        }
    }

    protected override string SilentKey => StarTournamentController.Instance.SilentKey;

    protected override void PlayOn() => GamePlayUI.instance!.OpenRescueScreen();
}
