using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The moves that the wheel has given. However it is closed, the wheel closes with it, the level goes on, and the moves fly to
/// their counter.
/// </summary>
public sealed class SpinReward : Component, IWindow
{
    private const float CountDelay = 0.05f;

    /// <summary>Its parent is what flies.</summary>
    public TextView? RewardMovesText;

    public string RewardSound = "";

    string? IWindow.TakesBelow => nameof(SpinScreen);

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Object.PlaySound(RewardSound);
        if (Object.Find("Window/txt-content") is { } text)
            text.Require<TextView>().SetTextById(LevelScreen.IsTimed ? "txt_spinWonSeconds" : "txt_spinWon");
        CallLater(nameof(SetMovesCount), CountDelay);
    }

    public void SetMovesCount()
    {
        if (RewardMovesText != null) RewardMovesText.Text = LevelScreen.TextOfMoves(Object.Tag.ToIntOrDefault(0));
    }

    public void OnPlayOnClick(Button button) => this.Tap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance);
        if (board == null || screen == null) return;
        screen.GoOnAfterRescue(RescueWay.Wheel, window: null);
        if (RewardMovesText == null || RewardMovesText.Object.Parent is not { } group) return;
        var flying = group.Copy(screen.Object, keepWorldTransform: true, active: true);
        flying.Name = "AddMoves";
        flying.Tag = Object.Tag;
        flying.Position = group.Position;
        flying.LocalScale = Vector3.One;
        board.SendSpinMoves(flying);
    }
}

/// <summary>Explains the wheel.</summary>
public sealed class SpinHelp : Component
{
    protected override void OnEnable()
    {
        if (!LevelScreen.IsTimed) return;
        Object.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().SetTextById("txt_spinTitleSeconds");
        Object.Require("Window/txt-content").Require<TextView>().SetTextById("txt_spinHelpSeconds");
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
