using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window for new lives: all of them for coins (LifeScreen.Refill.cs), one for an advertising clip
/// (LifeScreen.Video.cs), or one after the other by waiting.
/// </summary>
public sealed partial class LifeScreen : Component, IWindow
{
    private const float ButtonTime = 0.5f,
        AskFriendsDelay = 0.4f;

    /// <summary>
    /// Seconds from the return to the game until the window closes, unless the new life has closed it at once.
    /// </summary>
    private const float ReturnTime = 1;

    public SceneObject? AskFriendsButton,
        RefillButton;

    /// <summary>The words and the countdown to the next life. Hidden when the player has all lives.</summary>
    public SceneObject? RefillInstruction,
        TimeLeft;

    public TextView? PriceText,
        LivesText,
        RefillTimeText;

    /// <summary>The player had no life when the window opened. It closes as soon as there is one.</summary>
    private bool closesWithFirstLife;

    /// <summary>What opens on the map when this window has closed.</summary>
    private readonly WindowAfterLives windowAfter = new();

    private static LifeController Lives => LifeController.Instance!;

    protected override void OnEnable()
    {
        closesWithFirstLife = Lives.LivesCount < 1;
        LifeController.OnLifeCountUpdated += OnLivesChanged;
        LifeController.OnLifeTimerUpdated += ShowTime;
        clip.Listen(OnClipSeen, OnClipFailed);
        AdMobController.OnClipReady += OnClipReady;
    }

    protected override void OnStart()
    {
        var hasLife = Lives.LivesCount > 0;
        Analytics.Instance.LogScreen(hasLife ? "morelife_screen" : "nolife_screen");
        if (PriceText != null)
            PriceText.Text = RefillPrice.ToString(CultureInfo.InvariantCulture);
        RefillButton.SetShown(true);
        AskFriendsButton.SetShown(FacebookManager.IsAvailable);
        OnLivesChanged(Lives.LivesCount, Lives.LivesCount >= LifeController.MaxLivesCount);
        ShowTime(Lives.TimeToNextLife);
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeCountUpdated -= OnLivesChanged;
        LifeController.OnLifeTimerUpdated -= ShowTime;
        clip.StopListening();
        AdMobController.OnClipReady -= OnClipReady;
        windowAfter.Open();
    }

    /// <summary>The player was on the way into a level, whose window follows.</summary>
    internal void LeadToLevel() => windowAfter.LeadToLevel();

    /// <summary>Keeps the map dark if another window follows at once.</summary>
    void IWindow.OnClosed()
    {
        if (windowAfter.IsLevelWindow)
            Darkness.StayFor(Object.Require<WindowTransition>().CloseDelay);
    }

    /// <summary>
    /// The player comes back to the game. If a life has come meanwhile, the window has nothing more to offer.
    /// </summary>
    protected override void OnPause(bool paused)
    {
        if (paused || !closesWithFirstLife || Lives.LivesCount < 1)
            return;
        InputController.Instance.DisableInputFor(ReturnTime);
        CallLater(nameof(OnClose), ReturnTime);
    }

    // ---- What is shown ----

    public void ShowTime(string timer)
    {
        if (RefillTimeText != null)
            RefillTimeText.Text = timer;
    }

    private void OnLivesChanged(int livesCount, bool isFull)
    {
        ShowLives(livesCount, isFull);
        if (closesWithFirstLife && livesCount > 0)
            OnClose();
    }

    private void ShowLives(int livesCount, bool isFull)
    {
        if (LivesText != null)
            LivesText.Text = livesCount.ToString(CultureInfo.InvariantCulture);
        RefillInstruction.SetShown(!isFull);
        TimeLeft.SetShown(!isFull);
    }

    // ---- Buttons ----

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        windowAfter.MarkClosedByPlayer();
        this.Tap(button, nameof(OnClose), ButtonTime);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnAskFriendsButtonPressed(Button button) => this.Tap(button, nameof(OnAskFriends), AskFriendsDelay);

    public void OnAskFriends()
    {
        OnClose();
        LoginGate.Open("Facebook-Lives");
    }
}
