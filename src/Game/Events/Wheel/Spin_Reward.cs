/*
 * Shows the amount won, which the window carries as text in its tag, and hands it to the level
 * after closing. OnEnable sets the wording at once and the number a moment later. The button only
 * asks for the window to be closed; the level resumes in OnClosed, which then sends a copy of the
 * amount flying. The help window below only adapts its texts.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The moves that the wheel has given. However it is closed, the wheel closes with it, the level goes on, and the moves fly to
/// their counter.
/// </summary>
public sealed class Spin_Reward : Component, IWindow
{
    private const float CountDelay = 0.05f;

    /// <summary>Its parent is what flies.</summary>
    public TextView? RewardMovesText;

    public string SpinReward_Sound = "";

    string? IWindow.TakesBelow => nameof(SpinScreen);

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Object.audio_playOneShot(SpinReward_Sound);
        if (Object.Find("Window/txt-content") is { } text)
            text.Require<TextView>().setTextWithID(GamePlayUI.IsTimed ? "txt_spinWonSeconds" : "txt_spinWon", false);
        // The tag is read only after this delay, so one that is set just after enabling still
        // counts.
        CallLater(nameof(SetMovesCount), CountDelay);
    }

    public void SetMovesCount()
    {
        if (RewardMovesText != null) RewardMovesText.Text = GamePlayUI.TextOfMoves(Object.Tag.TryParseInt(0));
    }

    public void OnPlayOnClick(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed()
    {
        var (board, screen) = (GamePlay.instance, GamePlayUI.instance);
        if (board == null || screen == null) return;
        screen.GoOnAfterRescue(isFromVideo: false, isFromSpin: true, window: null);
        // The level already goes on here, so a missing text or parent costs only the flight.
        if (RewardMovesText == null || RewardMovesText.Object.Parent is not { } group) return;
        // A copy under the level's screen flies, as the group itself belongs to the closed window.
        var flying = group.Copy(screen.Object, keepWorldTransform: true, active: true);
        flying.Name = "AddMoves";
        // The amount is in the window's tag, not the group's, so the copy needs it separately.
        flying.Tag = Object.Tag;
        flying.Position = group.Position;
        flying.LocalScale = Vector3.One;
        board.SpinRewardAnim(flying);
    }
}

/// <summary>Explains the wheel.</summary>
public sealed class Spin_Help : Component
{
    protected override void OnEnable()
    {
        // With moves instead of time, the texts stay as laid out.
        if (!GamePlayUI.IsTimed) return;
        Object.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().setTextWithID("txt_spinTitleSeconds", false);
        Object.Require("Window/txt-content").Require<TextView>().setTextWithID("txt_spinHelpSeconds", false);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
