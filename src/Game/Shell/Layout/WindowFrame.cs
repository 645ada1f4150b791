using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the common window (Interface/Window.tpl) its form. In an upright one a violet stage with the window's subject
/// lies above a light ground with texts and buttons. In a wide one the stage lies to the left of the ground.
/// </summary>
/// <remarks>
/// Templates place the parts for an upright window only, and the window's object always keeps its upright size. In a
/// wide window <see cref="WindowPictures"/> draws both grounds larger, and each part is moved as
/// <see cref="WideWindowForm"/> says.
/// </remarks>
public sealed class WindowFrame : OrientationAdapter
{
    /// <summary>What a clock on the stage's lower edge needs below that edge.</summary>
    private const float ClockDepth = 32;

    /// <summary>None in an upright window.</summary>
    private readonly MovedParts movedParts = new();

    /// <summary>The time that is left, if the window shows one on its stage.</summary>
    private SceneObject? clock;

    /// <summary>The clock was shown when the window was laid out last.</summary>
    private bool wasClockShown;

    /// <summary>
    /// How far the stage reaches below the frame's upper edge; 0: the window has none, and keeps its upright form.
    /// </summary>
    public float StageDepth { get; set; }

    /// <summary>Off where the title stands elsewhere: then the upper end of the stage is seen.</summary>
    public bool HasRibbon { get; set; } = true;

    private bool HasStage => StageDepth > 0;

    private Vector2 UprightSize => Object.Rect!.Size;

    private bool IsClockShown => clock != null && clock.ActiveSelf;

    /// <summary>
    /// In a wide window the stage's lower edge can be that of the frame, so a clock needs room there.
    /// </summary>
    private WideWindowForm CreateWideForm() => new(UprightSize, StageDepth, IsClockShown ? ClockDepth : 0);

    /// <summary>All that stands on the window, without its two grounds and what is stretched with it.</summary>
    private IEnumerable<SceneObject> Parts =>
        Object.Children.Where(part =>
            part.Name is not (WindowPictures.Frame or WindowPictures.Stage)
            && part.Rect is { } rect
            && rect.AnchorMin == rect.AnchorMax
        );

    protected override void OnCreate()
    {
        var form = CreateWideForm();
        clock = Parts.FirstOrDefault(part => part.Name == "time-left" && form.IsAboveGround(MiddleOf(part)));
        // Ribbon and close button are there from the start. All else appears one after the other.
        PartEntrance.Prepare(Parts.Where(part => !form.IsOnUpperEdge(MiddleOf(part))));
    }

    /// <summary>The clock may come and go while the window is open.</summary>
    protected override void OnFrame()
    {
        if (IsClockShown != wasClockShown)
            LayOut(Current);
    }

    public override void OnOrientationChanged(Orientation orientation) => LayOut(orientation);

    private void LayOut(Orientation orientation)
    {
        wasClockShown = IsClockShown;
        if (!HasStage)
            return;
        movedParts.ResetAll();
        var pictures = new WindowPictures(Object, HasRibbon);
        if (orientation == Orientation.Landscape)
            MakeWide(pictures);
        else
            pictures.DrawUpright(UprightSize, StageDepth);
    }

    private void MakeWide(WindowPictures pictures)
    {
        var form = CreateWideForm();
        pictures.DrawWide(form);
        foreach (var part in Parts)
            movedParts.Move(part, form.ShiftOf(MiddleOf(part)));
    }

    /// <summary>How high the window looks, upright or wide.</summary>
    public float HeightIn(Orientation orientation)
    {
        var isDrawnWide = HasStage && orientation == Orientation.Landscape;
        return isDrawnWide ? CreateWideForm().Size.Y : UprightSize.Y;
    }

    /// <summary>Counted from the middle of the window.</summary>
    private Vector2 MiddleOf(SceneObject part)
    {
        var (own, rect) = (Object.Rect!, part.Rect!);
        var middle = new Vector2(part.LocalPosition.X, part.LocalPosition.Y) + (rect.Min + rect.Max) / 2;
        return middle - (own.Min + own.Max) / 2;
    }
}
