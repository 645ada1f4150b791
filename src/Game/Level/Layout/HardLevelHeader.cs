using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the head of the level's screen other pictures and colours in hard levels, and a clock in levels against time.
/// </summary>
public sealed class HardLevelHeader : Component
{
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

    protected override void OnEnable() => CallLater(nameof(ApplyPictures), 1);

    protected override void OnDisable() => CancelCalls(nameof(ApplyPictures));

    public void ApplyPictures()
    {
        var isHard = HardLevels.IsHardHere;
        SetPicture(PowerCornerImage, isHard ? PowerCornerHard : PowerCorner);
        SetPicture(Head, isHard ? HeadPictureHard : HeadPicture);
        var isTimed = Board.Instance != null && Board.Instance.LevelClock.IsTimed;
        SetPicture(
            MovesIcon,
            isTimed ? TimePicture
                : isHard ? MovesPictureHard
                : MovesPicture
        );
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
        var caption =
            MovesIcon == null || MovesIcon.Object.Parent == null ? null : MovesIcon.Object.Parent!.Find("Text-Moves");
        if (caption == null)
            return;
        var text = caption.Require<TextView>();
        text.Color = HexToColor(isHard ? "0a4063" : "383A3A");
        text.OutlineWidth = isHard ? 0.12f : 0;
    }

    /// <summary>
    /// Reads a colour such as "0a4063" or "#0a406380". Anything else becomes magenta, which is noticed on the screen.
    /// </summary>
    public static Color HexToColor(string hex)
    {
        var wrong = new Color(1, 0, 1, 1);
        if (hex.Length < 6)
            return wrong;
        hex = hex.Replace("#", "", StringComparison.Ordinal);
        Span<byte> parts = [0, 0, 0, 255];
        for (var i = 0; i < (hex.Length == 8 ? 4 : 3); i++)
            if (
                hex.Length < i * 2 + 2
                || !byte.TryParse(
                    hex.AsSpan(i * 2, 2),
                    NumberStyles.AllowHexSpecifier,
                    CultureInfo.InvariantCulture,
                    out parts[i]
                )
            )
                return wrong;
        return new Color(parts[0] / 255f, parts[1] / 255f, parts[2] / 255f, parts[3] / 255f);
    }

    private static ImageView? PictureOf(SceneObject? part) => part == null ? null : part.Get<ImageView>();

    private static void SetPicture(ImageView? image, string picture)
    {
        if (image != null && picture.Length > 0)
            image.Sprite = picture;
    }
}
