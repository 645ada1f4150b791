using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Prepares everything around the board when a level opens, and clears it away when the level ends. The board is
/// enabled first, calls <see cref="SetUp"/> 3.5 s later, and then <see cref="StartPlay"/> hands it to the player.
/// </summary>
public partial class Board
{
    private const float SetUpDelay = 3.5f,
        InputDelay = 4,
        MenuMusicFade = 1.5f;

    /// <summary>Name of a darkness over the board: a copy of the template BlackBg.</summary>
    internal const string Darkness = "BlackBg(Clone)";

    /// <summary>
    /// Objects that belong to the screen, and so stay when the level ends. "BlackBG" is the screen's own dark ground,
    /// and no such copy.
    /// </summary>
    private static readonly string[] LastingChildren = ["Board", "MaskObject", "BlackBG"];

    // ---- Opening ----

    protected override void OnEnable()
    {
        Stage.Current.Service<InputService>().MultiTouch = true;
        Clock.Scale = 1;
        AudioManager.OnMusicChanged += LevelMusic.Switch;
        GameUIController.Instance.FadeOutMenuMusic(MenuMusicFade);
        Analytics.Instance.LogScreen(ScreenNameOfLevel());

        ForgetLastLevel();
        SeasonSweets.ChooseColour();
        TakeOverScreen();

        CloudWait.Instance.EnableTouch();
        CallLater(nameof(SetUp), SetUpDelay);
        InputController.Instance.DisableInputFor(InputDelay);
    }

    private void ForgetLastLevel()
    {
        Victory.Forget();
        Score.Begin();
        NewStars.Begin(StarsBefore());
        EventCounts.Forget();
        Settings.SetInt(StarFlights.StarsKey, 0);
        foreach (var child in Object.Children)
            if (child.Name == Darkness && child.ActiveSelf)
                Destroy(child);
    }

    /// <summary>The stars that the player has from this level already. Events don't keep any.</summary>
    private static int StarsBefore()
    {
        if (UserProfile.Instance == null || UserProfile.PlayedEventName.Length > 0)
            return 0;
        return LevelRecords.Find(UserProfile.CurrentLevel, "") is { } record ? record.LevelStar : 0;
    }

    /// <summary>What reports call the screen.</summary>
    private static string ScreenNameOfLevel()
    {
        var tournaments = TimedEvents.Instance;
        if (tournaments.HasFiveLevels)
            return "level_5_gameplay";
        return tournaments.RunningEvents.Contains(TimedEventKind.Level_10) ? "level_10_gameplay" : "gameplay";
    }

    private static void TakeOverScreen()
    {
        var screen = LevelScreen.Instance;
        if (screen == null)
            return;
        screen.OnBoardEnabled();
        var bar = Score.StarBar;
        if (bar != null)
            bar.FillAmount = 0;
        CreatorPanelPlace.GiveWay();
        var number = screen.Object.Find(LevelScreen.LevelNumber);
        if (number != null)
            number.SetActive(true);
    }

    public void SetUp()
    {
        var bar = Score.StarBar;
        if (bar != null)
        {
            bar.FillAmount = 0;
            bar.Enabled = true;
        }

        Boss.Start();
        // From here on only the start of play opens the input.
        InputController.Instance.CancelDelayedOpening();
    }

    // ---- The end ----

    protected override void OnDisable()
    {
        Stage.Current.Service<InputService>().MultiTouch = false;
        Clock.Scale = 1;
        AudioManager.OnMusicChanged -= LevelMusic.Switch;
        RemoveWhatIsLeft();
        CreatorPanelPlace.Return();
        // The board of the next level may be there already.
        if (LevelScreen.Instance != null && (Instance == null || Instance == this))
            LevelScreen.Instance.OnBoardDisabled();
        EventCounts.Leave();
        // The aim may have lit the head of the screen and the bar of powers, which the next level uses, too.
        Aim.PutBackTargets();
        GhostCounts.Switch(false);
    }

    private void RemoveWhatIsLeft()
    {
        foreach (var child in Object.Children)
            if (!LastingChildren.Contains(child.Name))
                Destroy(child);
        if (!GameUIController.HasInstance || GameUIController.Instance.ParticlePool == null)
            return;
        foreach (var effect in GameUIController.Instance.ParticlePool.Children)
            effect.SetActive(false);
    }
}
