using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes a window about a level look different if the level is hard: frame, ribbon, title, close button, and a badge
/// that says so.
/// </summary>
public sealed class HardLevelFrame : Component
{
    private const float ParticleDelay = 0.3f;

    public ImageView? MainContent,
        LevelHeader,
        CloseButton;

    /// <summary>The title, the badge, and its sparks.</summary>
    public SceneObject? Title,
        Badge,
        BadgeSparks;

    [Names(NameOf.Picture)]
    public string HardLevelMainContent = "window-frame-hard",
        HardLevelHeader = "ribbon-hard",
        HardLevelCloseButton = "btn-close-hard";

    /// <summary>Around and below the letters of the title.</summary>
    public Color HardTitle = Color.Parse("#2c0a5e");

    /// <param name="Normal">The picture that the template has, for all other levels.</param>
    private sealed record TwoPictures(ImageView Image, string Normal, string Hard);

    private readonly List<TwoPictures> pictures = [];

    private (Color Outline, Color Shadow) defaultTitle;

    protected override void OnCreate()
    {
        AddPicture(MainContent, HardLevelMainContent);
        AddPicture(LevelHeader, HardLevelHeader);
        AddPicture(CloseButton, HardLevelCloseButton);
        if (Title != null && Title.Get<TextView>() is { } title)
            defaultTitle = (title.OutlineColor, title.ShadowColor);
    }

    private void AddPicture(ImageView? image, string hard)
    {
        if (image != null)
            pictures.Add(new TwoPictures(image, image.Sprite, hard));
    }

    protected override void OnEnable()
    {
        var isHard = HardLevels.IsCurrentLevelHard;
        foreach (var picture in pictures)
            picture.Image.Sprite = isHard ? picture.Hard : picture.Normal;
        if (Title != null && Title.Get<TextView>() is { } title)
            (title.OutlineColor, title.ShadowColor) = isHard ? (HardTitle, HardTitle) : defaultTitle;

        Badge.SetShown(isHard);
        BadgeSparks.SetShown(false);
        if (isHard)
            CallLater(nameof(ShowParticle), ParticleDelay);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        BadgeSparks.SetShown(false);
    }

    public void ShowParticle() => BadgeSparks.SetShown(true);
}
