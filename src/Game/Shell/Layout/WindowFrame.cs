using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the common window (Interface/Window.tpl) its form. In an upright one a violet stage with the window's subject
/// lies above a light ground with texts and buttons. In a wide one the stage lies to the left of the ground. Templates
/// place the parts for an upright window only; for a wide one each is moved together with the stage or the ground on
/// which it lies.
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
    //
    // A wide window has two columns, each as wide as an upright window:
    //
    //     +------------ribbon-----------+  RibbonDepth
    //     |    stage     |    ground    |
    //     +--------------+--------------+  LowerRim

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

    /// <summary>What the present layout keeps free for the clock.</summary>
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

    private float MiddleOfStage => StageEdge + StageHeight / 2;

    private float MiddleOfGround => StageEdge - GroundHeight / 2;

    /// <summary>Both columns of a wide window lie between its ribbon and its lower rim.</summary>
    private static float MiddleOfColumns => (LowerRim - RibbonDepth) / 2;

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
    public float HeightIn(int orientation)
    {
        var hasColumns = StageDepth > 0 && orientation == OrientationDetector.LandscapeLeft;
        if (!hasColumns)
            return Object.Rect!.Size.Y;
        var higherColumn = MathF.Max(StageHeight + NeededRoomForClock, GroundHeight);
        return RibbonDepth + higherColumn + LowerRim;
    }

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

        var stageShift = new Vector2(-column / 2, StageLift(frame.Y));
        var groundShift = new Vector2(column / 2, GroundLift);
        foreach (var part in Parts)
        {
            var shift = ShiftFor(MiddleOf(part), frame, stageShift, groundShift);
            part.AnchoredPosition += shift;
            shifts[part] = shift;
        }
    }

    /// <summary>
    /// How much higher the parts of the stage lie in a wide window: it moves to the middle of its column, and further
    /// up if the clock below it needs room.
    /// </summary>
    private float StageLift(float frameHeight)
    {
        var roomBelowStage = (frameHeight - RibbonDepth - LowerRim - StageHeight) / 2;
        var liftForClock = MathF.Max(NeededRoomForClock - roomBelowStage, 0);
        return MiddleOfColumns - MiddleOfStage + liftForClock;
    }

    /// <summary>How much higher the parts of the ground lie in a wide window, in the middle of their column.</summary>
    private float GroundLift => MiddleOfColumns - MiddleOfGround;

    /// <param name="middle">Of the part, in an upright window.</param>
    private Vector2 ShiftFor(Vector2 middle, Vector2 frame, Vector2 stageShift, Vector2 groundShift)
    {
        var size = Object.Rect!.Size;
        var growth = (frame - size) / 2;
        var isOnUpperEdge = middle.Y > UpperEdge - EdgeDepth;
        var isInCorner = isOnUpperEdge && MathF.Abs(middle.X) > size.X / 4;
        var isOnStage = middle.Y > StageEdge;
        var isBelowWindow = middle.Y <= -size.Y / 2;
        if (isInCorner)
            return new Vector2(MathF.Sign(middle.X) * growth.X, growth.Y);
        if (isOnUpperEdge)
            return new Vector2(0, growth.Y);
        if (isOnStage)
            return stageShift;
        return isBelowWindow ? new Vector2(0, -growth.Y) : groundShift;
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
