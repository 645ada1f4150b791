using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player sees around the map: the play button, lives and coins, the side buttons and, before the first level, the
/// question for consent. <see cref="EpisodeScreenManager"/> beside it controls the map itself.
/// </summary>
public sealed partial class EpisodeScreen : Component, INavigationController
{
    private const string SafeArea = "SafeArea", Consent = "GDPR-Confirmation";

    public static EpisodeScreen? instance;

    /// <summary>The game's controllers are awake.</summary>
    public bool isGameLoaded;

    /// <summary>The queue waits until something has flown to its place.</summary>
    public bool shouldWaitTillAnimationCompletion;

    public SceneObject? removeAdsContent, SpotAdContainer, rateusbtnwsa, MainMenuContent;

    private bool isEventReg, isPauseCalled, hasStarted;

    public static bool IsLoaded => instance != null && instance.isGameLoaded;

    public static bool IsAnimating => instance != null && instance.shouldWaitTillAnimationCompletion;

    private static EpisodeScreenManager? Map => EpisodeScreenManager.instance;

    private static StackManager Stack => StackManager.instance;

    private bool IsOnTop => Stack.PeekScreen() == Object;

    /// <summary>The levels of an event are shown.</summary>
    private static bool IsEvent => UserProfile.RunningEvent.Length > 0;

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
    }

    protected override void OnEnable()
    {
        InAppDataManager.OnPurchaseCompleted += OnPurchaseCompletedEvent;
        // As the game begins, the music wakes after the map. Later it starts at once: a clip that opens then silences it.
        if (isGameLoaded) StartMusic();
        else CallLater(nameof(StartMusic), 0);
        CallOnEnable();
        // The first launch leaves the map before it has begun.
        if (isGameLoaded && !hasStarted) StartAgain();
    }

    protected override void OnDisable()
    {
        InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;
        Listen(false);
        if (heartFlies) EndHeart();
    }

    public void StartMusic()
    {
        if (Object.ActiveInTree) GameUIController.instance.EnableBGSoundForUI();
    }

    protected override void OnStart() => StartRoutine(nameof(Start));

    protected override void OnPause(bool paused) => CallFromPause(paused);

    public void CallFromPause(bool IsPaused)
    {
        if (!IsPaused && isPauseCalled) HandleConnectBtn();
        isPauseCalled = IsPaused;
    }

    /// <summary>Everything that the map asks is there: it fills what depends on it.</summary>
    public void AfterInit()
    {
        CallOnEnable();
        CallLater(nameof(StartAgain), 1);
        UserProfile.UpdateCurrencyBalance();
        if (LifeController.instance != null)
        {
            LifeController.instance.isFromEpisodeEnable = true;
            LifeController.instance.UpdateLivesData();
        }

        if (Map != null)
        {
            Map.SetStatusForSaleButton();
            Map.CheckRunningTournamentButtons();
            Map.CheckForGiftEventStatus();
        }

        CallLater(nameof(checkForErasureData), 0.5f);
    }

    public void CallOnEnable()
    {
        GDPRController.onGDPRCompleted -= onGDPRCompletedEvent;
        GDPRController.onGDPRCompleted += onGDPRCompletedEvent;
        CallLater(nameof(callwithdelay), 0.1f);
        if (!Object.ActiveInTree) return;
        StopRoutine(nameof(EnableCoroutine));
        StartRoutine(nameof(EnableCoroutine));
    }

    public IEnumerator<Wait> EnableCoroutine()
    {
        while (!isGameLoaded) yield return Wait.Frame;
        if (!isEventReg)
        {
            isEventReg = true;
            StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdated;
            FacebookManager.OnInitCompleted += OnInitCompleted;
            FacebookManager.OnLoginCompleted += OnLoginCompleted;
            FacebookManager.OnLogoutCompleted += OnLoginCompleted;
        }

        if (AdRemoval.IsOwned) Show(removeAdsContent, false);
        QueueUpdateReward();
        if (Map != null) Map.SetStatusForSaleButton();
        Listen(true);
        SetLeagueButtons();
        if (Map != null) Map.ShowEventButtons();
        CallLater(nameof(InitStartStuff), 1);
        SetTrophyOnPlayButton(false);
        HandleConnectBtn();
        CallLater(nameof(SetTitleText), 0.2f);
        CallLater(nameof(CheckForSpotAds), 1);
    }

    /// <summary>The game has been replaced by a newer one, which is worth a gift.</summary>
    private void QueueUpdateReward()
    {
        if (!Settings.Has(GameUpdateScreen.OldVersionKey)) return;
        // Its window forgets the old version as it pays.
        if (Settings.GetText(GameUpdateScreen.OldVersionKey) == UserProfile.instance.AppVersion) Settings.Delete(GameUpdateScreen.OldVersionKey);
        else
        {
            shouldWaitTillAnimationCompletion = true;
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("RewardsCommonPopup", true, PopupPriority.RuntimeCondition), isNext: true);
        }
    }

    public void InitStartStuff()
    {
        if (StackManager.HasInstance) Stack.PushScreen(Object);
        else Log.Info("Stack Not Ready..");
        OrientationDetector.instance.UnlockOrientation(true);
    }

    public void StartAgain()
    {
        StopRoutine(nameof(Start));
        if (Object.ActiveInTree) StartRoutine(nameof(Start));
    }

    public IEnumerator<Wait> Start()
    {
        while (!isGameLoaded) yield return Wait.Frame;
        if (!hasStarted && !IsEvent) StartRoutine(ComeIn());
        hasStarted = true;
        ShowTesterFields();
        GameUIController.instance.ActivateParticleSpawner();
        Analytics.Instance.LogScreenName("episode_screen");
        InAppoffersManager.Instance.IsOfferActive();
        Object.ShowPart(SafeArea + "/sale-container", false);
        CallLater(nameof(UpdateFriendsdata), 0.2f);
        var offers = OfferController.Instance;
        if (!offers.isOfferCountDownStarted && !offers.isOfferAvailable) Show(OfferContainer, false);
        else if (OfferContainer != null) CallLater(nameof(SetAndEnableOfferButton), 0.1f);
    }

    /// <summary>The header stays above the window until the title has left.</summary>
    private static IEnumerator<Wait> ComeIn()
    {
        if (Map == null) yield break;
        // Chosen once: after a turn of the window another one would take the place above it for the header's own.
        var entrance = Map.TweensOf("EPI-1");
        do
        {
            foreach (var tween in entrance) tween.Restart();
            yield return Wait.Frame;
        } while (Stage.Current.FindAll<LoadingScreen_New>().Count > 0);
    }

    public void UpdateFriendsdata() => FacebookManager.instance.GetAppRequestData();

    /// <summary>Pictures of our other games: only where no event hides them, and for nobody who has paid to see no ads.</summary>
    public void CheckForSpotAds() => Show(SpotAdContainer, !IsEvent && !AdRemoval.IsOwned);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
