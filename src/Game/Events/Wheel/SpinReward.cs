using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that shows the moves which the wheel has given. However it is closed, the wheel closes with it, the lost
/// level goes on, and the moves fly to their counter.
/// </summary>
public sealed class SpinReward : Component, IWindow
{
    /// <summary>The number on the picture of the prize. Both fly to the counter.</summary>
    public TextView? RewardMovesText;

    public string RewardSound = "";

    /// <summary>The moves that the wheel has given.</summary>
    public int Moves { get; private set; }

    internal static void Open(int moves)
    {
        var window = ScreenStack.Instance.OpenScreen("Spin_Reward");
        if (window != null)
            window.Require<SpinReward>().Moves = moves;
    }

    string? IWindow.CompanionWindow => nameof(SpinScreen);

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Object.PlaySound(RewardSound);
        if (Object.Find("Window/txt-content") is { } text)
            text.Require<TextView>().SetTextById(LevelScreen.IsTimed ? "txt_spinWonSeconds" : "txt_spinWon");
    }

    protected override void OnStart()
    {
        if (RewardMovesText != null)
            RewardMovesText.Text = ExtraMovesBadge.TextOf(Moves);
    }

    public void OnPlayOnClick(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance);
        if (board == null || screen == null)
            return;
        // The wheel had taken the place of the window with the offer to play on, so none is left to close.
        screen.Rescue.Accept(RescuePayment.Wheel, window: null);
        if (RewardMovesText == null || RewardMovesText.Object.Parent is not { } picture)
            return;
        board.SpinMoves.Send(CopyOntoLevel(picture, screen), Moves);
    }

    /// <summary>This window goes, so a copy of the prize flies.</summary>
    private static SceneObject CopyOntoLevel(SceneObject picture, LevelScreen screen)
    {
        var copy = picture.Copy(screen.Object, keepWorldTransform: true, active: true);
        copy.Name = "AddMoves";
        copy.Position = picture.Position;
        copy.LocalScale = Vector3.One;
        return copy;
    }
}
