using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The round button that goes through the games of the player's own file, one on at every showing. Its picture lights up a moment
/// later, and a label says the game's name. A tap opens them all.
/// </summary>
public sealed class OtherGameButton : Component
{
    private const float LitDelay = 1, LabelDelay = 1.05f, Shut = 1, TapDelay = 0.5f;

    /// <summary>The label; it has an animator of its own.</summary>
    public SceneObject? NameLabel;

    public SceneObject? Shine;

    /// <summary>The colour of the particles for each game: "Moth Post #ffd23f".</summary>
    public List<string> ParticleColours = [];

    /// <summary>Off: it waits until somebody calls <see cref="ShowNextGame"/>.</summary>
    public bool StartsByItself = true;

    public bool IsJustShown;

    /// <summary>Place of the shown game in the list.</summary>
    public int GameIndex { get; private set; }

    protected override void OnEnable()
    {
        var pictures = GamePictureManager.Instance;
        if (pictures.LoadedPictureCount != pictures.ListedPictureCount) pictures.LoadPictures("Banners");
        LocalGamesManager.OnGameChanged += ShowPalePicture;
        GamePictureManager.OnPicturesReady += ShowPalePicture;
        if (StartsByItself) ShowNextGame();
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        if (NameLabel != null) NameLabel.SetActive(false);
        StartRoutine(nameof(ShowLabel));
        IsJustShown = true;
    }

    protected override void OnDisable()
    {
        LocalGamesManager.OnGameChanged -= ShowPalePicture;
        GamePictureManager.OnPicturesReady -= ShowPalePicture;
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    public void ShowNextGame()
    {
        LocalGamesManager.Instance.MoveToNextGame(false);
        ShowPalePicture();
    }

    public void OnLocaleChanged(Locale locale)
    {
        if (NameLabel != null) NameLabel.SetActive(LocaleManager.Instance.IsEnglish);
    }

    /// <summary>Shows the pale picture of the next game.</summary>
    public void ShowPalePicture()
    {
        if (!GamePictureManager.Instance.HasPictures) return;
        GameIndex = LocalGamesManager.Instance.GameIndex;
        if (GameIndex < 0)
        {
            Object.SetActive(false);
            return;
        }

        var icons = GamePictureManager.Instance.AllPictures.FindAll(entry => entry.Kind == GamePictures.Icon);
        if (GameIndex >= icons.Count) return;
        var games = LocalGamesManager.Instance.Games;
        if (GameIndex >= games.Count) GameIndex = 0;
        if (games.Count == 0) return;
        var game = games[GameIndex].GameName;
        if (icons.Find(entry => entry.GameName == game)?.Pictures.Find(picture => picture.Contains("Disabled")) is not { } pale) return;
        if (Object.Parent is { } holder && holder.Find("ParticleParent/spot_ad/spot_ad_shine") is { } shine && ParticleColours.Find(material => material.Contains(game)) is { } colour)
            shine.Require<ParticleView>().Color = Color.Parse(colour[colour.IndexOf('#')..]);
        Object.Require<ImageView>().Sprite = pale;
        if (NameLabel != null && NameLabel.GetBelow<TextView>(true) is { } label) label.Text = game;
        CallLater(nameof(LightUp), LitDelay);
    }

    public void LightUp() => Light(Object.Get<ImageView>());

    /// <summary>Pictures are named "round_GAME_Disabled.png" and "round_GAME_Enabled.png".</summary>
    internal static void Light(ImageView? image)
    {
        if (image == null || image.Sprite.Split('.')[0].Split('_') is not [_, var game, ..]) return;
        var entry = GamePictureManager.Instance.AllPictures.Find(one => one.Kind == GamePictures.Icon && one.GameName == game);
        if (entry?.Pictures.Find(picture => picture.Contains("Enabled")) is { } lit) image.Sprite = lit;
    }

    public void OnDownloadPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, Shut)) return;
        CallLater(nameof(OpenGames), TapDelay);
        Play(Object, "circle_click");
    }

    public void OpenGames() => ScreenStack.Instance.OpenScreen("MoreGames");

    private IEnumerator<Wait> ShowLabel()
    {
        yield return Wait.Seconds(LabelDelay);
        if (NameLabel != null && LocaleManager.Instance.IsEnglish) NameLabel.SetActive(true);
    }

    /// <summary>Draws the eye to the button, again and again; a template starts it.</summary>
    public IEnumerator<Wait> Highlight()
    {
        yield return Wait.Seconds(1);
        if (Shine != null) Shine.SetActive(true);
        Play(NameLabel, "circle_popup");
        yield return Wait.Seconds(2);
        if (Shine != null) Shine.SetActive(false);
        yield return Wait.Seconds(2);
        Play(NameLabel, "Default");
        yield return Wait.Seconds(4);
        StartRoutine(nameof(Highlight));
    }

    public IEnumerator<Wait> AnimateButton()
    {
        yield return Wait.Seconds(IsJustShown ? 2 : 4);
        Play(Object, "circle_out");
        yield return Wait.Seconds(0.3f);
        Play(NameLabel, "circle_out");
    }

    private static void Play(SceneObject? on, string state)
    {
        if (on != null && on.Get<StateAnimator>() is { } animator && animator != null) animator.Play(state);
    }
}
