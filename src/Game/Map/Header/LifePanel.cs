using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How many lives there are, and when the next one comes.</summary>
public sealed class LifePanel : Component
{
    public TextView? txtLives, txtRefillTime;

    /// <summary>The parts of a header that a tap opens.</summary>
    public SceneObject? lifeBtn, addBtn, heartBack;

    /// <summary>
    /// The player has these lives already, but no header counts them yet: their hearts are on the way there. Whoever lets them fly
    /// sets it to 0 as they land, and also if they never do.
    /// </summary>
    public static int HeartsInFlight
    {
        get;
        set
        {
            field = value;
            if (LifeController.instance != null) LifeController.instance.UpdateLivesData();
        }
    }

    private static bool IsInfinite => LifeController.instance != null && LifeController.instance.CheckForInfiniteEnergyTimer() > 0;

    protected override void OnEnable()
    {
        LifeController.OnLifeTimerUpdateEvent += OnLifeTimerUpdate;
        LifeController.OnLifeCountUpdatedEvent += OnLifeCountUpdated;
        LocaleManager.OnLocaleChangedEvent += onLocalchange;
        if (LifeController.instance != null) LifeController.instance.UpdateLivesData();
        CallLater(nameof(callonLocalchange), 0.1f);
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeTimerUpdateEvent -= OnLifeTimerUpdate;
        LifeController.OnLifeCountUpdatedEvent -= OnLifeCountUpdated;
        LocaleManager.OnLocaleChangedEvent -= onLocalchange;
    }

    public void OnLifeTimerUpdate(string timer)
    {
        if (txtRefillTime != null) txtRefillTime.Text = timer;
    }

    public void OnLifeCountUpdated(int livesCount, bool isFull)
    {
        if (OpeningBox.IsShut) return;
        if (txtLives != null) txtLives.Text = Math.Max(livesCount - HeartsInFlight, 0).ToString(CultureInfo.InvariantCulture);
        // The last one is still on its way: the time that was left for it stays.
        if (!IsInfinite && (!isFull || HeartsInFlight == 0)) ShowNormal(isFull);
    }

    public void callonLocalchange() => onLocalchange(null);

    public void onLocalchange(Locale? locale)
    {
        var lives = LifeController.instance;
        if (lives != null && !IsInfinite && HeartsInFlight == 0 && lives.livesCount >= lives.maxLivesCount) ShowNormal(true);
    }

    private void ShowNormal(bool isFull)
    {
        if (isFull && txtRefillTime != null) txtRefillTime.setTextWithID("txt_full", false);
        else if (LifeController.instance != null) OnLifeTimerUpdate(LifeController.Written(LifeController.instance!.RefillTime));
        if (lifeBtn == null) return;
        if (lifeBtn.Get<ImageView>() is { } picture) picture.Enabled = true;
        if (addBtn != null) addBtn.SetActive(true);
        if (heartBack != null) heartBack.SetActive(false);
    }
}
