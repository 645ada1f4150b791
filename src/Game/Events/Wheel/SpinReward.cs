using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that shows the moves which the wheel has given. However it is closed, the wheel closes with it, the lost
/// level goes on, and the moves fly to their counter. <see cref="SpinScreen"/> writes their number into the window's
/// tag.
/// </summary>
public sealed class SpinReward : Component, IWindow
{
    /// <summary>Seconds. By then the window has its tag.</summary>
    private const float CountDelay = 0.05f;

    /// <summary>The number on the picture of the prize. Both fly to the counter.</summary>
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
        if (RewardMovesText != null)
            RewardMovesText.Text = LevelScreen.TextOfMoves(Object.Tag.ToIntOrDefault(0));
    }

    public void OnPlayOnClick(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance);
        if (board == null || screen == null)
            return;
        screen.GoOnAfterRescue(RescueWay.Wheel, window: null);
        if (RewardMovesText == null || RewardMovesText.Object.Parent is not { } picture)
            return;
        board.SendSpinMoves(CopyOntoLevel(picture, screen));
    }

    /// <summary>This window goes, so a copy of the prize flies.</summary>
    private SceneObject CopyOntoLevel(SceneObject picture, LevelScreen screen)
    {
        var copy = picture.Copy(screen.Object, keepWorldTransform: true, active: true);
        copy.Name = "AddMoves";
        copy.Tag = Object.Tag;
        copy.Position = picture.Position;
        copy.LocalScale = Vector3.One;
        return copy;
    }
}
