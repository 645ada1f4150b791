using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the head of the level's screen other pictures and colours in hard levels, and a clock in levels against time.
/// </summary>
public sealed class HardLevelHeader : Component
{
    private const string CaptionColour = "383A3A",
        HardCaptionColour = "0a4063";

    private const float HardCaptionOutline = 0.12f;

    /// <summary>Seconds from the opening of the screen until the head changes.</summary>
    private const float Delay = 1;

    public ImageView? PowerCornerImage,
        MovesIcon,
        Head;

    /// <summary>Holds the bar of the score and the three stars.</summary>
    public SceneObject? StarPanel;

    /// <summary>Names of pictures. One that is empty leaves the picture of the template.</summary>
    [Names(NameOf.Picture)]
    public string PowerCorner = "",
        PowerCornerHard = "",
        StarDisabled = "",
        StarDisabledHard = "",
        MovesPicture = "",
        MovesPictureHard = "",
        StarBar = "",
        StarBarHard = "",
        HeadPicture = "",
        HeadPictureHard = "",
        TimePicture = "";

    protected override void OnEnable() => CallLater(nameof(ApplyPictures), Delay);

    protected override void OnDisable() => CancelCalls(nameof(ApplyPictures));

    public void ApplyPictures()
    {
        var isHard = HardLevels.IsCurrentLevelHard;
        SetPicture(PowerCornerImage, isHard ? PowerCornerHard : PowerCorner);
        SetPicture(Head, isHard ? HeadPictureHard : HeadPicture);
        var movesPicture = isHard ? MovesPictureHard : MovesPicture;
        SetPicture(MovesIcon, LevelScreen.IsTimed ? TimePicture : movesPicture);
        if (StarPanel != null)
            ApplyToStars(StarPanel, isHard);
        ApplyToCaption(isHard);
    }

    private void ApplyToStars(SceneObject panel, bool isHard)
    {
        SetPicture(PictureOf(panel.Find("star-bar/Image")), isHard ? StarBarHard : StarBar);
        for (var star = 1; star <= 3; star++)
            SetPicture(
                PictureOf(panel.Find($"star-panel-{star}/star-{star}-disable")),
                isHard ? StarDisabledHard : StarDisabled
            );
    }

    /// <summary>The word beside the number of moves.</summary>
    private void ApplyToCaption(bool isHard)
    {
        if (MovesIcon == null || MovesIcon.Object.Parent is not { } panel)
            return;
        if (panel.Find("Text-Moves") is not { } caption)
            return;
        var text = caption.Require<TextView>();
        text.Color = HexToColor(isHard ? HardCaptionColour : CaptionColour);
        text.OutlineWidth = isHard ? HardCaptionOutline : 0;
    }

    /// <summary>
    /// Reads a colour such as "0a4063" or "#0a406380". Anything else becomes magenta, which is noticed on the screen.
    /// </summary>
    public static Color HexToColor(string hex)
    {
        var magenta = new Color(1, 0, 1, 1);
        var digits = hex.Replace("#", "", StringComparison.Ordinal);
        return digits.Length >= 6 && Color.TryParse("#" + digits, out var color) ? color : magenta;
    }

    private static ImageView? PictureOf(SceneObject? part) => part == null ? null : part.Get<ImageView>();

    private static void SetPicture(ImageView? image, string picture)
    {
        if (image != null && picture.Length > 0)
            image.Sprite = picture;
    }
}
