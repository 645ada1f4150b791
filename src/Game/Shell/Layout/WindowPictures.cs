using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the two grounds of the common window (Interface/Window.tpl): a frame around all, and a violet stage in it.
/// </summary>
/// <param name="window">Has an object for each of the two pictures.</param>
/// <param name="hasRibbon">A ribbon with the title hides the upper end of an upright stage.</param>
internal sealed class WindowPictures(SceneObject window, bool hasRibbon)
{
    /// <summary>Width of the rim in the frame's picture, and its height at the lower end.</summary>
    internal const float Rim = 12,
        LowerRim = 18;

    internal const string Frame = "frame",
        Stage = "stage-back";

    /// <summary>The stage of an upright window with a ribbon. The names of the others begin like this.</summary>
    private const string StagePicture = "window-stage";

    /// <summary>How the names of the stages end in a wide window, and in an upright one without a ribbon.</summary>
    private const string WideEnding = "-L",
        BareEnding = "-bare";

    /// <summary>The stage's picture ends with the shadow that the stage casts on the light ground.</summary>
    private const float StageShadow = 10;

    /// <summary>An upright stage with a ribbon begins so far below the frame's upper edge.</summary>
    private const float StageTopBehindRibbon = 36;

    /// <param name="stageDepth">How far the stage reaches below the frame's upper edge.</param>
    internal void DrawUpright(Vector2 windowSize, float stageDepth)
    {
        var top = hasRibbon ? StageTopBehindRibbon : Rim;
        var stageSize = new Vector2(windowSize.X - 2 * Rim, stageDepth + StageShadow - top);
        SetFrame(windowSize);
        SetStage(hasRibbon ? StagePicture : StagePicture + BareEnding, stageSize, upperEdge: new Vector2(0, -top));
    }

    internal void DrawWide(WideWindowForm form)
    {
        // The stage fills the left column. Only its shadow reaches over the middle of the window.
        var stageSize = new Vector2(form.ColumnWidth + StageShadow, form.Size.Y - Rim - LowerRim);
        var middleOfStage = (StageShadow - form.ColumnWidth) / 2;
        // The frame's upper edge lies higher than in the upright window, by its growth.
        var topOfStage = form.Growth.Y - Rim;
        SetFrame(form.Size);
        SetStage(StagePicture + WideEnding, stageSize, upperEdge: new Vector2(middleOfStage, topOfStage));
    }

    private void SetFrame(Vector2 size)
    {
        if (window.Find(Frame) is { } frame)
            frame.Rect!.SetSize(size);
    }

    /// <param name="upperEdge">The middle of the stage's upper edge. It is counted from the upper edge of the upright
    /// window, even in a wide one: the template hangs the stage there.</param>
    private void SetStage(string picture, Vector2 size, Vector2 upperEdge)
    {
        if (window.Find(Stage) is not { } stage)
            return;
        stage.Require<ImageView>().Sprite = picture;
        stage.Rect!.SetSize(size);
        stage.AnchoredPosition = upperEdge;
    }
}
