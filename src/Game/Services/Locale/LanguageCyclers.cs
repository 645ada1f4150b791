using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two buttons that go through the languages, and the name of the present one between them.</summary>
public abstract class LanguageCycler : Component
{
    private const float FirstShown = 5;

    public TextView? languageName;

    protected override void OnStart() => CallLater(nameof(ShowCurrent), FirstShown);

    protected override void OnEnable() => LocaleManager.OnLocaleChangedEvent += LocaleManager_OnLocaleChangedEvent;

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= LocaleManager_OnLocaleChangedEvent;

    public void OnNextButtonPressed(SceneObject ClickedButton) => Step(1);

    public void OnPreviousButtonPressed(SceneObject ClickedButton) => Step(-1);

    public void LocaleManager_OnLocaleChangedEvent(Locale obj)
    {
        if (languageName != null) languageName.Text = obj.languageName;
    }

    public void ShowCurrent()
    {
        if (LocaleManager.instance.currentLocale is { } current) LocaleManager_OnLocaleChangedEvent(current);
    }

    private static void Step(int by)
    {
        var offered = LocaleManager.instance.locales.FindAll(one => one.isAvailable);
        var at = offered.IndexOf(LocaleManager.instance.currentLocale!);
        if (at >= 0) LocaleManager.instance.ChangeLocale(offered[(at + by + offered.Count) % offered.Count].languageName);
    }
}

public sealed class LanguageChangeHandler : LanguageCycler
{
    public void toggleBannerAds()
    {
    }
}

/// <summary>Shows the cycler in it once the player's address has been looked up, or a moment after it was opened.</summary>
public sealed class _languagChangeHandlerParent : Component
{
    protected override void OnEnable()
    {
        IpAddressManager.OnIpAddreddFetched += FatchIpAddress;
        CallLater(nameof(FatchIpAddress), 1);
    }

    protected override void OnDisable() => IpAddressManager.OnIpAddreddFetched -= FatchIpAddress;

    public void FatchIpAddress() => Object.Require("content").SetActive(true);
}
