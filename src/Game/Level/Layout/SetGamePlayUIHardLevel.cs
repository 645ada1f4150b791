/*
 * Enabling the component schedules SetUI with a delay of 1, and disabling it cancels a call still
 * waiting. SetUI picks the hard or the usual picture for each part of the head, then recolours and
 * outlines the moves caption. Parts that are missing are skipped.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Dresses the head of the screen differently on hard levels.</summary>
public sealed class SetGamePlayUIHardLevel : Component
{
    public ImageView? powerCornerBg, movesIcon, head;
    public SceneObject? starPanel;

    [Names(NameOf.Picture)]
    public string powerCorner = "", powerCornerHard = "", starDisabled = "", starDisabledHard = "", movesImg = "", movesImgHard = "",
        starBar = "", starBarHard = "", headPicture = "", headPictureHard = "", timeImg = "";

    protected override void OnEnable() => CallLater(nameof(SetUI), 1);

    protected override void OnDisable() => CancelCalls(nameof(SetUI));

    public void SetUI()
    {
        var isHard = HardLevels.IsHardHere;
        SetPicture(powerCornerBg, isHard ? powerCornerHard : powerCorner);
        SetPicture(head, isHard ? headPictureHard : headPicture);
        var isTimed = GamePlay.instance != null && GamePlay.instance.LevelClock.IsTimed;
        // A time limit outranks difficulty: timed levels get timeImg, hard or not.
        SetPicture(movesIcon, isTimed ? timeImg : isHard ? movesImgHard : movesImg);
        if (starPanel != null)
        {
            SetPicture(PictureOf(starPanel.Find("star-bar/Image")), isHard ? starBarHard : starBar);
            for (var star = 1; star <= 3; star++)
                SetPicture(PictureOf(starPanel.Find($"star-panel-{star}/star-{star}-disable")), isHard ? starDisabledHard : starDisabled);
        }

        // The caption is looked up beside the moves icon, under the same parent, so without that
        // icon it keeps its look.
        var caption = movesIcon == null || movesIcon.Object.Parent == null ? null : movesIcon.Object.Parent!.Find("Text-Moves");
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
        // Eight digits give four pairs, the last being alpha; otherwise three are read and alpha
        // stays 255. "0a4063" gives 10, 64, 99. The length is checked again because removing "#"
        // shortens the text: "#0a406" keeps five digits, lacks a third pair and turns magenta.
        for (var i = 0; i < (hex.Length == 8 ? 4 : 3); i++)
            if (hex.Length < i * 2 + 2 || !byte.TryParse(hex.AsSpan(i * 2, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out parts[i]))
                return wrong;
        return new Color(parts[0] / 255f, parts[1] / 255f, parts[2] / 255f, parts[3] / 255f);
    }

    private static ImageView? PictureOf(SceneObject? part) => part == null ? null : part.Get<ImageView>();

    private static void SetPicture(ImageView? image, string picture)
    {
        // An empty name leaves the present picture in place.
        if (image != null && picture.Length > 0) image.Sprite = picture;
    }
}
