using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A round button that shows one of the maker's other games, the next one at each showing. Its picture is pale at first
/// and lights up after a second. A tap opens a window with all of these games.
/// </summary>
public sealed class OtherGameButton : Component
{
    private const float LightDelay = 1;

    /// <summary>Seconds after a tap: without input, and until the window opens.</summary>
    private const float InputPause = 1,
        OpenDelay = 0.5f;

    public TextView? NameText;

    public GameParticles? Particles;

    private static GamePictureManager Pictures => GamePictureManager.Instance;

    protected override void OnEnable()
    {
        if (!Pictures.HasAllPictures)
            Pictures.LoadPictures();
        GamePictureManager.OnPicturesReady += ShowGame;
        LocalGameRotation.OnGameChanged += ShowGame;
        // This also shows the game, by the event above.
        LocalGameRotation.Instance.MoveToNextGame();
    }

    protected override void OnDisable()
    {
        GamePictureManager.OnPicturesReady -= ShowGame;
        LocalGameRotation.OnGameChanged -= ShowGame;
    }

    private void ShowGame()
    {
        if (LocalGameRotation.Instance.CurrentGame is not { GameName: var game })
            return;
        if (Pictures.PicturesOf(game)?.PaleIcon is not { } paleIcon)
            return;
        Object.Require<ImageView>().Sprite = paleIcon;
        CallLater(nameof(LightUp), LightDelay);
        if (NameText != null)
            NameText.Text = game;
        if (Particles != null)
            Particles.ShowColourOf(game);
    }

    private void LightUp() => Pictures.ShowBrightIcon(Object.Require<ImageView>());

    public void OnDownloadPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button, InputPause))
            return;
        Object.Require<StateAnimator>().Play("circle_click");
        CallLater(nameof(OpenGames), OpenDelay);
    }

    private void OpenGames() => ScreenStack.Instance.OpenScreen("MoreGames");
}
