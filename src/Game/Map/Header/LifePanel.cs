using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In the header of the map and of some windows: shows how many lives the player has, and when the next one comes.
/// </summary>
public sealed class LifePanel : Component
{
    public TextView? LivesText,
        RefillTimeText;

    /// <summary>
    /// The button that opens the window for lives, the plus sign on it, and what replaces both while no life is lost.
    /// </summary>
    public SceneObject? LifeButton,
        AddButton,
        HeartBack;

    /// <summary>
    /// Lives that the player has already, but that no header counts yet: their hearts are still flying there.
    /// </summary>
    public static int HeartsInFlight { get; private set; }

    private static bool IsInfinite =>
        LifeController.Instance != null && LifeController.Instance.GetInfiniteLivesTimeLeft() > 0;

    public static void LetHeartFly() => CountFlying(HeartsInFlight + 1);

    public static void LandHeart() => CountFlying(Math.Max(HeartsInFlight - 1, 0));

    /// <summary>For those that will never arrive, too, because the map or the window they fly over is left.</summary>
    public static void LandAllHearts() => CountFlying(0);

    private static void CountFlying(int hearts)
    {
        HeartsInFlight = hearts;
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
    }

    protected override void OnEnable()
    {
        LifeController.OnLifeTimerUpdated += OnLifeTimerUpdate;
        LifeController.OnLifeCountUpdated += OnLifeCountUpdated;
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        if (LifeController.Instance != null)
            LifeController.Instance.NotifyLifeCount();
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
        if (RefillTimeText != null)
            RefillTimeText.Text = timer;
    }

    public void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        if (OpeningBox.AreRewardsHidden)
            return;
        if (LivesText != null)
            LivesText.Text = Math.Max(livesCount - HeartsInFlight, 0).ToString(CultureInfo.InvariantCulture);
        // "Full" is not said before the last heart has landed.
        if (!IsInfinite && (!isFull || HeartsInFlight == 0))
            ShowNormal(isFull);
    }

    public void RefreshText() => OnLocaleChanged(null);

    public void OnLocaleChanged(Locale? locale)
    {
        var lives = LifeController.Instance;
        if (lives != null && !IsInfinite && HeartsInFlight == 0 && lives.LivesCount >= LifeController.MaxLivesCount)
            ShowNormal(true);
    }

    private void ShowNormal(bool isFull)
    {
        if (isFull && RefillTimeText != null)
            RefillTimeText.SetTextById("txt_full");
        else if (LifeController.Instance != null)
            OnLifeTimerUpdate(LifeController.Written(LifeController.Instance!.SecondsToNextLife));
        if (LifeButton == null)
            return;
        if (LifeButton.Get<ImageView>() is { } picture)
            picture.Enabled = true;
        if (AddButton != null)
            AddButton.SetActive(true);
        if (HeartBack != null)
            HeartBack.SetActive(false);
    }
}
