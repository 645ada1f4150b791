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

    // What the template says, for all other levels.
    private (Color Outline, Color Shadow) normalTitle;

    public string NormalLevelMainContent { get; private set; } = "";

    public string NormalLevelHeader { get; private set; } = "";

    public string NormalLevelCloseButton { get; private set; } = "";

    protected override void OnCreate()
    {
        if (MainContent != null)
            NormalLevelMainContent = MainContent.Sprite;
        if (LevelHeader != null)
            NormalLevelHeader = LevelHeader.Sprite;
        if (CloseButton != null)
            NormalLevelCloseButton = CloseButton.Sprite;
        if (Title != null && Title.Get<TextView>() is { } title)
            normalTitle = (title.OutlineColor, title.ShadowColor);
    }

    protected override void OnEnable()
    {
        if (MainContent == null || LevelHeader == null || CloseButton == null)
            return;
        var isHard = HardLevels.IsCurrentLevelHard;
        MainContent.Sprite = isHard ? HardLevelMainContent : NormalLevelMainContent;
        LevelHeader.Sprite = isHard ? HardLevelHeader : NormalLevelHeader;
        CloseButton.Sprite = isHard ? HardLevelCloseButton : NormalLevelCloseButton;
        if (Title != null && Title.Get<TextView>() is { } title)
            (title.OutlineColor, title.ShadowColor) = isHard ? (HardTitle, HardTitle) : normalTitle;
        Show(Badge, isHard);
        Show(BadgeSparks, false);
        if (isHard)
            CallLater(nameof(ShowParticle), ParticleDelay);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        Show(BadgeSparks, false);
    }

    public void ShowParticle() => Show(BadgeSparks, true);

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null)
            part.SetActive(isShown);
    }
}
