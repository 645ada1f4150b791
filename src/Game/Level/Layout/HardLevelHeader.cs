using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the panel of moves and goals and the bar of powers another look in hard levels, and shows a clock in levels
/// against time.
/// </summary>
public sealed class HardLevelHeader : Component
{
    /// <summary>Pictures for hard levels are called like the usual ones, with this ending.</summary>
    private const string HardEnding = "-hard";

    private const string MovesPicture = "moves",
        ClockPicture = "clock";

    private static readonly Color CaptionColour = Color.Parse("#383a3a"),
        HardCaptionColour = Color.Parse("#0a4063");

    private const float HardCaptionOutline = 0.12f;

    /// <summary>Seconds from the opening of the screen until the pictures change.</summary>
    private const float Delay = 1;

    public ImageView? Head,
        PowerBar,
        MovesIcon;

    /// <summary>The word above the number of moves.</summary>
    public TextView? MovesCaption;

    /// <summary>Holds the bar of the score and the three stars.</summary>
    public SceneObject? StarPanel;

    protected override void OnEnable() => CallLater(nameof(ApplyPictures), Delay);

    protected override void OnDisable() => CancelCalls(nameof(ApplyPictures));

    public void ApplyPictures()
    {
        var isHard = HardLevels.IsCurrentLevelHard;
        ApplyPicture(Head, isHard);
        ApplyPicture(PowerBar, isHard);
        if (StarPanel != null)
            ApplyStarPictures(StarPanel, isHard);

        if (MovesIcon != null)
            MovesIcon.Sprite = LevelScreen.IsTimed ? ClockPicture : NameFor(MovesPicture, isHard);
        if (MovesCaption == null)
            return;
        MovesCaption.Color = isHard ? HardCaptionColour : CaptionColour;
        MovesCaption.OutlineWidth = isHard ? HardCaptionOutline : 0;
    }

    private static void ApplyStarPictures(SceneObject panel, bool isHard)
    {
        ApplyPicture(panel.Require("star-bar/Image").Get<ImageView>(), isHard);
        for (var star = 1; star <= Score.MaxStars; star++)
            ApplyPicture(panel.Require($"star-panel-{star}/star-{star}-disable").Get<ImageView>(), isHard);
    }

    /// <summary>Exchanges a picture, such as "hud-panel", for that of hard levels, or back.</summary>
    private static void ApplyPicture(ImageView? image, bool isHard)
    {
        if (image != null)
            image.Sprite = NameFor(image.Sprite, isHard);
    }

    private static string NameFor(string picture, bool isHard)
    {
        var usual = picture.Replace(HardEnding, "", StringComparison.Ordinal);
        return isHard ? usual + HardEnding : usual;
    }
}
