using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the common window (Interface/Window.tpl) its form. In an upright one a violet stage with the window's subject
/// lies above a light ground with texts and buttons. In a wide one the stage lies to the left of that ground. Templates
/// place the parts for an upright window only; here each moves with the ground on which it lies.
/// </summary>
public sealed class WindowFrame : OrientationAdapter
{
    // An upright window, and what its heights are called:
    //
    //     UpperEdge  +--------------+
    //                |    ribbon    |  StageHead     \
    //                |    stage     |  StageHeight   /  StageDepth
    //     StageEdge  +--------------+
    //                |    ground    |  GroundHeight
    //                +--------------+
    //                                  LowerRim

    /// <summary>Rims of the frame's picture: above and at the sides, and below.</summary>
    private const float Rim = 12,
        LowerRim = 18;

    /// <summary>The stage's picture ends with the shadow that the stage casts on the light ground.</summary>
    private const float StageShadow = 10;

    /// <summary>An upright stage begins so far below the frame's upper edge; the ribbon hides that.</summary>
    private const float StageTop = 36;

    /// <summary>
    /// Parts whose middle is nearer than this to the frame's upper edge belong to the edge: the ribbon and the button
    /// that closes.
    /// </summary>
    private const float EdgeDepth = 36;

    /// <summary>How far the ribbon hangs into a wide window. Both grounds keep their parts below it.</summary>
    private const float RibbonDepth = 76;

    /// <summary>
    /// The upper end of an upright stage, which a wide window leaves out: there the ribbon has its own room.
    /// </summary>
    private const float StageHead = 48;

    /// <summary>What a clock on the stage's lower edge needs below that edge.</summary>
    private const float ClockDepth = 32;

    /// <summary>
    /// How far each part has been moved from the place that its template gives it. Empty in an upright window.
    /// </summary>
    private readonly Dictionary<SceneObject, Vector2> shifts = [];

    /// <summary>The time that is left, if the window shows one on its stage.</summary>
    private SceneObject? clock;

    private float roomForClock;

    /// <summary>
    /// How far the stage reaches below the frame's upper edge; 0: the window has none, and keeps its upright form.
    /// </summary>
    public float StageDepth { get; set; }

    /// <summary>
    /// The stage of an upright window. That of a wide one has "-L" behind its name, and that without a ribbon "-bare".
    /// </summary>
    [Names(NameOf.Picture)]
    public string StagePicture { get; set; } = "window-stage";

    /// <summary>Off where the title stands elsewhere: then the upper end of the stage is seen.</summary>
    public bool HasRibbon { get; set; } = true;

    /// <summary>All that stands on the window, without its two grounds and what is stretched with it.</summary>
    private IEnumerable<SceneObject> Parts =>
        Object.Children.Where(part =>
            part.Name is not ("frame" or "stage-back") && part.Rect is { } rect && rect.AnchorMin == rect.AnchorMax
        );

    /// <summary>Counted from the middle of the window, as places of parts are here.</summary>
    private float UpperEdge => Object.Rect!.Size.Y / 2;

    private float StageEdge => UpperEdge - StageDepth;

    /// <summary>
    /// The clock comes and goes while the window is open. In a wide window the stage's lower edge can be that of the
    /// frame.
    /// </summary>
    private float NeededRoomForClock => clock != null && clock.ActiveSelf ? ClockDepth : 0;

    private float StageHeight => StageDepth - StageHead;

    private float GroundHeight => Object.Rect!.Size.Y - StageDepth - LowerRim;

    protected override void OnCreate()
    {
        clock = Parts.FirstOrDefault(part => part.Name == "time-left" && MiddleOf(part).Y > StageEdge);
        PartEntrance.Prepare(Parts.Where(part => MiddleOf(part).Y < UpperEdge - EdgeDepth));
    }

    protected override void OnFrame()
    {
        if (roomForClock != NeededRoomForClock)
            OnOrientationChanged(Current);
    }

    public override void OnOrientationChanged(int orientation)
    {
        roomForClock = NeededRoomForClock;
        if (StageDepth <= 0)
            return;
        MovePartsBack();
        if (orientation == OrientationDetector.LandscapeLeft)
            LayOutWide();
        else
            LayOutUpright();
    }

    /// <summary>How high the window looks, upright or wide.</summary>
    public float HeightIn(int orientation) =>
        StageDepth > 0 && orientation == OrientationDetector.LandscapeLeft
            ? RibbonDepth + MathF.Max(StageHeight + NeededRoomForClock, GroundHeight) + LowerRim
            : Object.Rect!.Size.Y;

    private void LayOutUpright()
    {
        var frame = Object.Rect!.Size;
        var top = HasRibbon ? StageTop : Rim;
        var stage = new Vector2(frame.X - 2 * Rim, StageDepth + StageShadow - top);
        SetGrounds(frame, stage, new Vector2(0, -top), HasRibbon ? StagePicture : StagePicture + "-bare");
    }

    /// <summary>The object keeps its upright size: only the pictures grow, and the parts are moved.</summary>
    private void LayOutWide()
    {
        var column = Object.Rect!.Size.X - 2 * Rim;
        var frame = new Vector2(2 * (column + Rim), HeightIn(OrientationDetector.LandscapeLeft));
        var stage = new Vector2(column + StageShadow, frame.Y - Rim - LowerRim);
        SetGrounds(frame, stage, new Vector2((StageShadow - column) / 2, -Rim), StagePicture + "-L");

        // Stage and ground each move to the middle of their column, below the ribbon.
        var middleOfColumns = (LowerRim - RibbonDepth) / 2;
        var middleOfStage = StageEdge + StageHeight / 2;
        var middleOfGround = StageEdge - GroundHeight / 2;
        var roomBelowStage = (frame.Y - RibbonDepth - LowerRim - StageHeight) / 2;
        var liftForClock = MathF.Max(NeededRoomForClock - roomBelowStage, 0);
        var stageShift = new Vector2(-column / 2, middleOfColumns - middleOfStage + liftForClock);
        var groundShift = new Vector2(column / 2, middleOfColumns - middleOfGround);
        foreach (var part in Parts)
            Move(part, ShiftFor(MiddleOf(part), frame, stageShift, groundShift));
    }

    private Vector2 ShiftFor(Vector2 place, Vector2 frame, Vector2 stageShift, Vector2 groundShift)
    {
        var size = Object.Rect!.Size;
        var growth = (frame - size) / 2;
        if (place.Y > UpperEdge - EdgeDepth)
        {
            var isInCorner = MathF.Abs(place.X) > size.X / 4;
            return new Vector2(isInCorner ? MathF.Sign(place.X) * growth.X : 0, growth.Y);
        }

        if (place.Y > StageEdge)
            return stageShift;
        var isBelowWindow = place.Y <= -size.Y / 2;
        return isBelowWindow ? new Vector2(0, -growth.Y) : groundShift;
    }

    private void Move(SceneObject part, Vector2 shift)
    {
        part.AnchoredPosition += shift;
        shifts[part] = shift;
    }

    private void MovePartsBack()
    {
        foreach (var (part, shift) in shifts)
            if (part != null)
                part.AnchoredPosition -= shift;
        shifts.Clear();
    }

    /// <param name="stagePlace">Of the middle of the stage's upper edge, from that of the frame's.</param>
    private void SetGrounds(Vector2 frame, Vector2 stage, Vector2 stagePlace, string stagePicture)
    {
        if (Object.Find("frame") is { } outline)
            outline.Rect!.SetSize(frame);
        if (Object.Find("stage-back") is not { } back)
            return;
        back.Rect!.SetSize(stage);
        back.AnchoredPosition = stagePlace with { Y = stagePlace.Y + (frame.Y - Object.Rect!.Size.Y) / 2 };
        back.Require<ImageView>().Sprite = stagePicture;
    }

    /// <summary>Counted from the middle of the window.</summary>
    private Vector2 MiddleOf(SceneObject part)
    {
        var (own, rect) = (Object.Rect!, part.Rect!);
        var middle = new Vector2(part.LocalPosition.X, part.LocalPosition.Y) + (rect.Min + rect.Max) / 2;
        return middle - (own.Min + own.Max) / 2;
    }
}
