using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>In the header of the map: shows how many lives the player has, and when the next one comes.</summary>
public sealed class LifePanel : Component
{
    public TextView? LivesText,
        RefillTimeText;

    /// <summary>
    /// The button that opens the window for lives, the plus sign on it, and a heart in place of both. No template of
    /// this edition has that heart.
    /// </summary>
    public SceneObject? LifeButton,
        AddButton,
        HeartBack;

    private static bool IsInfinite => LifeController.Instance != null && InfiniteLives.CheckTimeLeft() > 0;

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
        if (HiddenRewards.AreHidden)
            return;
        if (LivesText != null)
            LivesText.Text = Math.Max(livesCount - HeartsInFlight.Count, 0).ToString(CultureInfo.InvariantCulture);
        ShowTimeAndButton(isFull);
    }

    public void OnLocaleChanged(Locale locale) => RefreshText();

    /// <summary>Says "full" anew, if that is so. The time to the next life is written every second anyway.</summary>
    public void RefreshText()
    {
        var lives = LifeController.Instance;
        var isFull = lives != null && lives.LivesCount >= LifeController.MaxLivesCount;
        if (isFull)
            ShowTimeAndButton(isFull: true);
    }

    /// <summary>Says when the next life comes, or "full", and shows the button that gives lives.</summary>
    private void ShowTimeAndButton(bool isFull)
    {
        // While no life is lost, InfiniteLifeTimer shows something else there. And "full" waits for the last heart.
        var isLastHeartFlying = isFull && HeartsInFlight.Count > 0;
        if (IsInfinite || isLastHeartFlying)
            return;

        ShowTimeToNextLife(isFull);
        ShowLifeButton();
    }

    private void ShowTimeToNextLife(bool isFull)
    {
        if (isFull && RefillTimeText != null)
            RefillTimeText.SetTextById("txt_full");
        else if (LifeController.Instance != null)
            OnLifeTimerUpdate(LifeController.Instance.TimeToNextLife);
    }

    private void ShowLifeButton()
    {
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
