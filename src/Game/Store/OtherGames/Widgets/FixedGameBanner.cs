using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A picture of one of a few games that its template lists. A tap opens the window "MoreGames", which has a list of its
/// own, and then the picture shows another of its games.
/// </summary>
public sealed class FixedGameBanner : Component
{
    private const float TapDelay = 0.7f,
        ChangeDelay = 0.2f;

    /// <summary>The part of <see cref="PictureHolder"/> that shows the picture.</summary>
    private const string PicturePart = "spot_ad_Image";

    /// <summary>One picture for each game.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    public SceneObject? PictureHolder;

    private string shownPicture = "";

    protected override void OnStart() => ChangeGame();

    public void ChangeGame()
    {
        PictureHolder!.SetActive(true);
        var others = Pictures.FindAll(picture => picture != shownPicture);
        if (others.Count == 0)
            return;
        shownPicture = Chance.Pick(others);
        PictureHolder.Require(PicturePart).Require<ImageView>().Sprite = shownPicture;
    }

    public void OnClicked(Button button) => this.Tap(button, nameof(OpenGames), TapDelay);

    public void OpenGames()
    {
        ScreenStack.Instance.OpenScreen("MoreGames");
        CallLater(nameof(ChangeGame), ChangeDelay);
    }
}
