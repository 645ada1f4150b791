using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the common window (Interface/Window.tpl) its form. In an upright one a violet stage with the window's subject
/// lies above a light ground with texts and buttons. In a wide one the stage lies to the left of the ground.
/// </summary>
/// <remarks>
/// Templates place the parts for an upright window only, and the window's object always keeps its upright size. For a
/// wide window the pictures of frame and stage grow, and each part is moved as <see cref="WideWindowForm"/> says.
/// </remarks>
public sealed class WindowFrame : OrientationAdapter
{
    /// <summary>Width of the rim in the frame's picture, and its height at the lower end.</summary>
    internal const float Rim = 12,
        LowerRim = 18;

    /// <summary>The stage's picture ends with the shadow that the stage casts on the light ground.</summary>
    private const float StageShadow = 10;

    /// <summary>Parts of the template: the picture of the whole frame, and that of the stage in it.</summary>
    private const string FramePart = "frame",
        StagePart = "stage-back";

    /// <summary>An upright stage begins so far below the frame's upper edge; the ribbon hides that.</summary>
    private const float StageTopBehindRibbon = 36;

    /// <summary>What a clock on the stage's lower edge needs below that edge.</summary>
    private const float ClockDepth = 32;

    /// <summary>None in an upright window.</summary>
    private readonly MovedParts movedParts = new();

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

    private bool HasStage => StageDepth > 0;

    private Vector2 UprightSize => Object.Rect!.Size;

    private WideWindowForm WideForm => new(UprightSize, StageDepth, NeededRoomForClock);

    /// <summary>
    /// The clock comes and goes while the window is open. In a wide window the stage's lower edge can be that of the
    /// frame.
    /// </summary>
    private float NeededRoomForClock => clock != null && clock.ActiveSelf ? ClockDepth : 0;

    /// <summary>All that stands on the window, without its two grounds and what is stretched with it.</summary>
    private IEnumerable<SceneObject> Parts =>
        Object.Children.Where(part =>
            part.Name is not (FramePart or StagePart) && part.Rect is { } rect && rect.AnchorMin == rect.AnchorMax
        );

    protected override void OnCreate()
    {
        var form = WideForm;
        clock = Parts.FirstOrDefault(part => part.Name == "time-left" && form.IsAboveGround(MiddleOf(part)));
        PartEntrance.Prepare(Parts.Where(part => !form.IsOnUpperEdge(MiddleOf(part))));
    }

    protected override void OnFrame()
    {
        var hasClockChanged = roomForClock != NeededRoomForClock;
        if (hasClockChanged)
            OnOrientationChanged(Current);
    }

    public override void OnOrientationChanged(int orientation)
    {
        roomForClock = NeededRoomForClock;
        if (!HasStage)
            return;
        movedParts.MoveAllBack();
        if (orientation == OrientationDetector.LandscapeLeft)
            LayOutWide();
        else
            LayOutUpright();
    }

    /// <summary>How high the window looks, upright or wide.</summary>
    public float HeightIn(int orientation)
    {
        var isDrawnWide = HasStage && orientation == OrientationDetector.LandscapeLeft;
        return isDrawnWide ? WideForm.Size.Y : UprightSize.Y;
    }

    private void LayOutUpright()
    {
        var top = HasRibbon ? StageTopBehindRibbon : Rim;
        var stageSize = new Vector2(UprightSize.X - 2 * Rim, StageDepth + StageShadow - top);
        SetFrameSize(UprightSize);
        SetStage(HasRibbon ? StagePicture : StagePicture + "-bare", stageSize, upperEdge: new Vector2(0, -top));
    }

    private void LayOutWide()
    {
        var form = WideForm;
        var stageSize = new Vector2(form.ColumnWidth + StageShadow, form.Size.Y - Rim - LowerRim);
        var stageMiddle = (StageShadow - form.ColumnWidth) / 2;
        SetFrameSize(form.Size);
        SetStage(StagePicture + "-L", stageSize, upperEdge: new Vector2(stageMiddle, form.Growth.Y - Rim));

        foreach (var part in Parts)
            movedParts.Move(part, form.ShiftOf(MiddleOf(part)));
    }

    private void SetFrameSize(Vector2 size)
    {
        if (Object.Find(FramePart) is { } frame)
            frame.Rect!.SetSize(size);
    }

    /// <param name="upperEdge">The middle of the stage's upper edge, counted from that of the upright window.</param>
    private void SetStage(string picture, Vector2 size, Vector2 upperEdge)
    {
        if (Object.Find(StagePart) is not { } stage)
            return;
        stage.Require<ImageView>().Sprite = picture;
        stage.Rect!.SetSize(size);
        stage.AnchoredPosition = upperEdge;
    }

    /// <summary>Counted from the middle of the window.</summary>
    private Vector2 MiddleOf(SceneObject part)
    {
        var (own, rect) = (Object.Rect!, part.Rect!);
        var middle = new Vector2(part.LocalPosition.X, part.LocalPosition.Y) + (rect.Min + rect.Max) / 2;
        return middle - (own.Min + own.Max) / 2;
    }
}
