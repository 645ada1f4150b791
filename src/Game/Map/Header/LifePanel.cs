using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How many lives there are, and when the next one comes.</summary>
public sealed class LifePanel : Component
{
    public TextView? txtLives, txtRefillTime;

    /// <summary>The parts of a header that a tap opens.</summary>
    public SceneObject? lifeBtn, addBtn, heartBack;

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
        if (txtLives != null) txtLives.Text = livesCount.ToString(CultureInfo.InvariantCulture);
        if (!IsInfinite) ShowNormal(isFull);
    }

    public void callonLocalchange() => onLocalchange(null);

    public void onLocalchange(Locale? locale)
    {
        var lives = LifeController.instance;
        if (lives != null && !IsInfinite && lives.livesCount >= lives.maxLivesCount) ShowNormal(true);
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
