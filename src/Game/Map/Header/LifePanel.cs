using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How many lives there are, and when the next one comes.</summary>
public sealed class LifePanel : Component
{
    public TextView? LivesText, RefillTimeText;

    /// <summary>The parts of a header that a tap opens.</summary>
    public SceneObject? LifeButton, AddButton, HeartBack;

    /// <summary>The player has these lives already, but no header counts them yet: their hearts are on the way there.</summary>
    public static int HeartsInFlight { get; private set; }

    private static bool IsInfinite => LifeController.Instance != null && LifeController.Instance.GetInfiniteLivesTimeLeft() > 0;

    public static void LetHeartFly() => CountFlying(HeartsInFlight + 1);

    public static void LandHeart() => CountFlying(Math.Max(HeartsInFlight - 1, 0));

    /// <summary>Also if they never arrive: whoever has let them fly is closed or left.</summary>
    public static void LandAllHearts() => CountFlying(0);

    private static void CountFlying(int hearts)
    {
        HeartsInFlight = hearts;
        if (LifeController.Instance != null) LifeController.Instance.NotifyLifeCount();
    }

    protected override void OnEnable()
    {
        LifeController.OnLifeTimerUpdated += OnLifeTimerUpdate;
        LifeController.OnLifeCountUpdated += OnLifeCountUpdated;
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        if (LifeController.Instance != null) LifeController.Instance.NotifyLifeCount();
        CallLater(nameof(RefreshText), 0.1f);
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeTimerUpdated -= OnLifeTimerUpdate;
        LifeController.OnLifeCountUpdated -= OnLifeCountUpdated;
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    public void OnLifeTimerUpdate(string timer)
    {
        if (RefillTimeText != null) RefillTimeText.Text = timer;
    }

    public void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        if (OpeningBox.AreRewardsHidden) return;
        if (LivesText != null) LivesText.Text = Math.Max(livesCount - HeartsInFlight, 0).ToString(CultureInfo.InvariantCulture);
        // The last one is still on its way: the time that was left for it stays.
        if (!IsInfinite && (!isFull || HeartsInFlight == 0)) ShowNormal(isFull);
    }

    public void RefreshText() => OnLocaleChanged(null);

    public void OnLocaleChanged(Locale? locale)
    {
        var lives = LifeController.Instance;
        if (lives != null && !IsInfinite && HeartsInFlight == 0 && lives.LivesCount >= LifeController.MaxLivesCount) ShowNormal(true);
    }

    private void ShowNormal(bool isFull)
    {
        if (isFull && RefillTimeText != null) RefillTimeText.SetTextById("txt_full");
        else if (LifeController.Instance != null) OnLifeTimerUpdate(LifeController.Written(LifeController.Instance!.SecondsToNextLife));
        if (LifeButton == null) return;
        if (LifeButton.Get<ImageView>() is { } picture) picture.Enabled = true;
        if (AddButton != null) AddButton.SetActive(true);
        if (HeartBack != null) HeartBack.SetActive(false);
    }
}
