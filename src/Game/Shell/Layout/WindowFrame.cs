using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out the common window. Its parts are placed for an upright window only: those on the stage, those on the light
/// ground below it, those on the frame's upper edge and those under the window. In a wide window the stage lies to the left
/// of the light ground, and each part goes where its ground goes. When the window opens, they appear one after the other.
/// </summary>
public sealed class WindowFrame : OrientationAdapter
{
    /// <summary>Rims of the frame's picture, and how far the ribbon hangs into the window.</summary>
    private const float Rim = 12, LowerRim = 18, RibbonDepth = 76;

    /// <summary>So near to the frame's upper edge only ribbon and close button stand.</summary>
    private const float HeadDepth = 36;

    private const float FirstPart = 0.08f, NextPart = 0.05f;

    /// <summary>How much larger a part gets for a moment, and by how many units at most: it must not swell over its neighbours.</summary>
    private const float Swell = 0.12f, MostWider = 36, MostTaller = 18;

    /// <summary>
    /// It rounds to no light at all, even where letters, their outlines and shadows add up. At 0 a part would take no presses, and its
    /// pictures would be drawn only when it appears.
    /// </summary>
    private const float Unseen = 0.001f;
    private const int MostSteps = 8;

    private readonly Dictionary<SceneObject, Vector2> shifts = [];
    private SceneObject? clock;
    private float roomForClock;

    /// <summary>How far the stage reaches below the frame's upper edge; 0: there is none.</summary>
    public float Stage { get; set; }

    /// <summary>The stage of an upright window. That of a wide one has "-L" behind its name, and that without a ribbon "-bare".</summary>
    [Names(NameOf.Picture)]
    public string StagePicture { get; set; } = "window-stage";

    /// <summary>No ribbon hides the upper end of the stage.</summary>
    public bool Bare { get; set; }

    private IEnumerable<SceneObject> Parts =>
        Object.Children.Where(part => part.Name is not ("frame" or "stage-back") && part.Rect is { } rect && rect.AnchorMin == rect.AnchorMax);

    protected override void OnCreate()
    {
        clock = Parts.FirstOrDefault(part => part.Name == "time-left" && MiddleOf(part).Y > Object.Rect!.Size.Y / 2 - Stage);
        var order = 0;
        foreach (var part in Parts)
            if (MiddleOf(part).Y < Object.Rect!.Size.Y / 2 - HeadDepth) Introduce(part, Math.Min(order++, MostSteps));
    }

    /// <summary>The clock comes and goes while the window is open.</summary>
    protected override void OnFrame()
    {
        if (roomForClock != ClockDepth) OnOrientationChanged(Current);
    }

    public override void OnOrientationChanged(int orientation)
    {
        roomForClock = ClockDepth;
        if (Stage <= 0) return;
        foreach (var (part, shift) in shifts)
            if (part != null) part.AnchoredPosition -= shift;
        shifts.Clear();
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        if (isWide) SpreadParts();
        else if (Bare) Spread(Object.Rect!.Size, new Vector2(Object.Rect.Size.X - 2 * Rim, Stage + 10 - Rim), new Vector2(0, -Rim), StagePicture + "-bare");
        else Spread(Object.Rect!.Size, new Vector2(Object.Rect.Size.X - 2 * Rim, Stage - 26), new Vector2(0, -36), StagePicture);
    }

    /// <summary>How high the window looks, upright or wide.</summary>
    public float HeightIn(int orientation) => Stage > 0 && orientation == OrientationDetector.LandscapeLeft
        ? RibbonDepth + MathF.Max(StageHeight + ClockDepth, GroundHeight) + LowerRim
        : Object.Rect!.Size.Y;

    /// <summary>The time that is left hangs over the stage's lower edge. In a wide window that can be the frame's, too: then it needs room of its own.</summary>
    private float ClockDepth => clock != null && clock.ActiveSelf ? 32 : 0;

    private float StageHeight => Stage - 48;

    private float GroundHeight => Object.Rect!.Size.Y - Stage - LowerRim;

    /// <summary>The object keeps its upright size: only the pictures grow, and the parts are shifted.</summary>
    private void SpreadParts()
    {
        var size = Object.Rect!.Size;
        var column = size.X - 2 * Rim;
        var (stageHeight, groundHeight) = (StageHeight, GroundHeight);
        var wide = new Vector2(2 * (column + Rim), HeightIn(OrientationDetector.LandscapeLeft));
        Spread(wide, new Vector2(column + 10, wide.Y - Rim - LowerRim), new Vector2(5 - column / 2, -Rim), StagePicture + "-L");

        var middle = (LowerRim - RibbonDepth) / 2;
        var free = (wide.Y - RibbonDepth - LowerRim - stageHeight) / 2;
        var toStage = new Vector2(-column / 2, middle - (size.Y / 2 - Stage + stageHeight / 2) + MathF.Max(ClockDepth - free, 0));
        var toGround = new Vector2(column / 2, middle - (size.Y / 2 - Stage - groundHeight / 2));
        foreach (var part in Parts)
        {
            var place = MiddleOf(part);
            var shift =
                place.Y > size.Y / 2 - HeadDepth ? new Vector2(MathF.Abs(place.X) > size.X / 4 ? MathF.Sign(place.X) * (wide.X - size.X) / 2 : 0, (wide.Y - size.Y) / 2)
                : place.Y > size.Y / 2 - Stage ? toStage
                : place.Y > -size.Y / 2 ? toGround
                : new Vector2(0, (size.Y - wide.Y) / 2);
            part.AnchoredPosition += shift;
            shifts[part] = shift;
        }
    }

    private void Spread(Vector2 frame, Vector2 stage, Vector2 stagePlace, string picture)
    {
        if (Object.Find("frame") is { } outline) outline.Rect!.SetSize(frame);
        if (Object.Find("stage-back") is not { } back) return;
        back.Rect!.SetSize(stage);
        back.AnchoredPosition = stagePlace with { Y = stagePlace.Y + (frame.Y - Object.Rect!.Size.Y) / 2 };
        back.Require<ImageView>().Sprite = picture;
    }

    /// <summary>Counted from the middle of the window.</summary>
    private Vector2 MiddleOf(SceneObject part)
    {
        var (own, rect) = (Object.Rect!, part.Rect!);
        var middle = new Vector2(part.LocalPosition.X, part.LocalPosition.Y) + (rect.Min + rect.Max) / 2;
        return middle - (own.Min + own.Max) / 2;
    }

    /// <summary>A punch and a fade leave the part's own place and size to the game. It can be pressed from the start.</summary>
    private static void Introduce(SceneObject part, int order)
    {
        // Some come by themselves, and later.
        if (part.Components.OfType<PreparedTween>().Any(tween => tween is { AutoPlay: true, IsFrom: true })) return;
        var delay = FirstPart + order * NextPart;
        var (hasGroup, fades) = (part.Get<GroupAlpha>() != null, part.Components.OfType<PreparedTween>().Any(tween => tween is { Id: "0", Kind: TweenKind.Fade }));
        var pop = part.Add<PreparedTween>();
        if (hasGroup && !fades)
        {
            // Its opacity is the game's.
            (pop.Id, pop.Kind, pop.To, pop.IsFrom, pop.Time, pop.Delay, pop.Ease) = ("0", TweenKind.Scale, new Vector3(Unseen, Unseen, 1), true, 0.3f, delay, Ease.OutBack);
            return;
        }

        var size = part.Rect!.Size;
        var swell = Math.Min(Swell, Math.Min(MostWider / Math.Max(size.X, 1), MostTaller / Math.Max(size.Y, 1)));
        (pop.Id, pop.Kind, pop.To, pop.Time, pop.Delay) = ("0", TweenKind.PunchScale, new Vector3(swell, swell, 0), 0.35f, delay);
        if (fades) return;
        part.Add<GroupAlpha>();
        var fade = part.Add<PreparedTween>();
        (fade.Id, fade.Kind, fade.Amount, fade.IsFrom, fade.Time, fade.Delay) = ("0", TweenKind.Fade, Unseen, true, 0.12f, delay);
    }
}
