using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A round button that shows one of the maker's other games, the next one at each showing. Its picture is pale at first
/// and lights up after a second, when a label says the game's name. A tap opens a window with all of these games.
/// </summary>
public sealed class OtherGameButton : Component
{
    private const float LightDelay = 1,
        LabelDelay = 1.05f,
        InputPause = 1,
        TapDelay = 0.5f;

    /// <summary>
    /// The button draws the eye every nine seconds: after the first pause it shines and shows its label, and both end
    /// one after the other.
    /// </summary>
    private const float PauseBeforeShine = 1,
        ShineTime = 2,
        LabelTimeAfterShine = 2,
        PauseAfterLabel = 4;

    /// <summary>Shows the game's name, in English only. It has an animator of its own.</summary>
    public SceneObject? NameLabel;

    public SceneObject? Shine;

    public GameParticles? Particles;

    protected override void OnEnable()
    {
        if (!GamePictureManager.Instance.IsUpToDate)
            GamePictureManager.Instance.LoadPictures();
        LocalGamesManager.OnGameChanged += ShowPalePicture;
        GamePictureManager.OnPicturesReady += ShowPalePicture;
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        ShowNextGame();
        NameLabel!.SetActive(false);
        StartRoutine(ShowLabel());
    }

    protected override void OnDisable()
    {
        LocalGamesManager.OnGameChanged -= ShowPalePicture;
        GamePictureManager.OnPicturesReady -= ShowPalePicture;
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    private void OnLocaleChanged(Locale locale) => NameLabel!.SetActive(LocaleManager.Instance.IsEnglish);

    private IEnumerator<Wait> ShowLabel()
    {
        yield return Wait.Seconds(LabelDelay);
        if (LocaleManager.Instance.IsEnglish)
            NameLabel!.SetActive(true);
    }

    // ---- The shown game ----

    private void ShowNextGame()
    {
        LocalGamesManager.Instance.MoveToNextGame(tellsListeners: false);
        ShowPalePicture();
    }

    private void ShowPalePicture()
    {
        if (!GamePictureManager.Instance.HasReadFolder)
            return;
        if (LocalGamesManager.Instance.CurrentGame is not { GameName: var game })
            return;
        if (GamePictureManager.Instance.PicturesOf(game)?.PaleIcon is not { } paleIcon)
            return;
        Object.Require<ImageView>().Sprite = paleIcon;
        NameLabel!.GetBelow<TextView>(withInactive: true)!.Text = game;
        Particles!.ShowColourOf(game);
        CallLater(nameof(LightUp), LightDelay);
    }

    public void LightUp() => GamePictureManager.Instance.LightUp(Object.Require<ImageView>());

    // ---- The window with all games ----

    public void OnDownloadPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, InputPause))
            return;
        CallLater(nameof(OpenGames), TapDelay);
        Play(Object, "circle_click");
    }

    public void OpenGames() => ScreenStack.Instance.OpenScreen("MoreGames");

    // ---- Animations, by their names in "gamesButton" ----

    /// <summary>
    /// Draws the eye to the button, again and again. The template GamesButton starts this when the button comes into
    /// view.
    /// </summary>
    public IEnumerator<Wait> Highlight()
    {
        yield return Wait.Seconds(PauseBeforeShine);
        Shine!.SetActive(true);
        Play(NameLabel!, "circle_popup");
        yield return Wait.Seconds(ShineTime);
        Shine.SetActive(false);
        yield return Wait.Seconds(LabelTimeAfterShine);
        Play(NameLabel!, "Default");
        yield return Wait.Seconds(PauseAfterLabel);
        StartRoutine(nameof(Highlight));
    }

    private static void Play(SceneObject on, string state) => on.Require<StateAnimator>().Play(state);
}
