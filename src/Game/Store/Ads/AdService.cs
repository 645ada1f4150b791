using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Starts the advertising service, once the player has accepted the terms and there is a network. Clips and banners can
/// be loaded from then on.
/// </summary>
public sealed class AdService : Singleton<AdService>
{
    /// <summary>The service has been asked to start, and has not answered yet.</summary>
    private bool isStarting;

    /// <summary>Set in the main scene: the service starts with the game.</summary>
    public bool StartsByItself { get; set; }

    public bool HasStarted { get; private set; }

    protected override void OnStart()
    {
        if (StartsByItself && ConsentController.HasAnswered)
            StartOnceOnline();
    }

    /// <summary>Starts it as soon as there is a network. Those who make levels do without.</summary>
    public void StartOnceOnline()
    {
        if (!GameEditor.IsMakingLevels)
            StartRoutine(WaitForNetwork());
    }

    private IEnumerator<Wait> WaitForNetwork()
    {
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        StartNow();
    }

    /// <summary>Does nothing without a network, or if the service has been started already.</summary>
    public void StartNow()
    {
        if (!Internet.IsReachable || HasStarted || isStarting)
            return;
        isStarting = true;
        CrashNotes.Add("admob_initialize_start");
        var isPersonal = ConsentController.AllowsUseOfData;
        var unit = AdUnits.IdOf(AdKind.Rewarded);
        // This clip is not kept. Loading it only starts the service, whether it succeeds or not.
        Online.Send(
            "start clips",
            services => services.Ads.Load(AdKind.Rewarded, unit, isPersonal),
            _ => OnServiceStarted()
        );
    }

    /// <summary>Lets banners and clips be loaded from now on.</summary>
    private void OnServiceStarted()
    {
        isStarting = false;
        CrashNotes.Add("admob_initialize_done");
        HasStarted = true;
        AdMobBanner.Instance.Init();
        AdMobInterstitial.Instance.Init();
        ClipLoader.Instance.Init();
    }
}
