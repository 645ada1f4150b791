using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Dresses the head of the screen differently on hard levels.</summary>
public sealed class HardLevelHeader : Component
{
    public ImageView? PowerCornerImage, MovesIcon, Head;
    public SceneObject? StarPanel;

    [Names(NameOf.Picture)]
    public string PowerCorner = "", PowerCornerHard = "", StarDisabled = "", StarDisabledHard = "", MovesPicture = "", MovesPictureHard = "",
        StarBar = "", StarBarHard = "", HeadPicture = "", HeadPictureHard = "", TimePicture = "";

    protected override void OnEnable() => CallLater(nameof(ApplyPictures), 1);

    protected override void OnDisable() => CancelCalls(nameof(ApplyPictures));

    public void ApplyPictures()
    {
        var isHard = HardLevels.IsHardHere;
        SetPicture(PowerCornerImage, isHard ? PowerCornerHard : PowerCorner);
        SetPicture(Head, isHard ? HeadPictureHard : HeadPicture);
        var isTimed = Board.Instance != null && Board.Instance.LevelClock.IsTimed;
        SetPicture(MovesIcon, isTimed ? TimePicture : isHard ? MovesPictureHard : MovesPicture);
        if (StarPanel != null)
        {
            SetPicture(PictureOf(StarPanel.Find("star-bar/Image")), isHard ? StarBarHard : StarBar);
            for (var star = 1; star <= 3; star++)
                SetPicture(PictureOf(StarPanel.Find($"star-panel-{star}/star-{star}-disable")), isHard ? StarDisabledHard : StarDisabled);
        }

        var caption = MovesIcon == null || MovesIcon.Object.Parent == null ? null : MovesIcon.Object.Parent!.Find("Text-Moves");
        if (caption == null) return;
        var text = caption.Require<TextView>();
        text.Color = HexToColor(isHard ? "0a4063" : "383A3A");
        text.OutlineWidth = isHard ? 0.12f : 0;
    }

    /// <summary>Magenta for anything that is no colour.</summary>
    public static Color HexToColor(string hex)
    {
        var wrong = new Color(1, 0, 1, 1);
        if (hex.Length < 6) return wrong;
        hex = hex.Replace("#", "", StringComparison.Ordinal);
        Span<byte> parts = [0, 0, 0, 255];
        for (var i = 0; i < (hex.Length == 8 ? 4 : 3); i++)
            if (hex.Length < i * 2 + 2 || !byte.TryParse(hex.AsSpan(i * 2, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out parts[i]))
                return wrong;
        return new Color(parts[0] / 255f, parts[1] / 255f, parts[2] / 255f, parts[3] / 255f);
    }

    private static ImageView? PictureOf(SceneObject? part) => part == null ? null : part.Get<ImageView>();

    private static void SetPicture(ImageView? image, string picture)
    {
        if (image != null && picture.Length > 0) image.Sprite = picture;
    }
}
