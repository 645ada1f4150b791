using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks any player to rate the game. Only the developer panel opens it today.</summary>
public sealed class ReviewScreen : RatingWindow
{
    /// <summary>Settings key: how often players have said no here. It only stands in their files.</summary>
    private const string RefusalsKey = "RateRejectedCnt";

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("review_screen");
        CallLater(nameof(MoveToFrontAndTakeInput), SettleTime);
    }

    public void OnYesClick(Button button) => TryPress(button, nameof(RateAndClose));

    public void OnNoClick(Button button) => TryPress(button, nameof(RefuseAndClose));

    public void OnCloseClick(Button button) => TryPress(button, nameof(CloseWindow));

    public void RateAndClose()
    {
        OpenStore();
        CloseWindow();
    }

    public void RefuseAndClose()
    {
        Settings.Increment(RefusalsKey);
        CloseWindow();
    }
}
