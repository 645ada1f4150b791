using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the two grounds of the common window (Interface/Window.tpl): a frame around all, and a violet stage in it.
/// </summary>
/// <param name="window">Has an object for each of the two pictures.</param>
/// <param name="stagePicture">The stage of an upright window. That of a wide one has "-L" behind its name, and that
/// without a ribbon "-bare".</param>
/// <param name="hasRibbon">A ribbon with the title hides the upper end of an upright stage.</param>
internal sealed class WindowPictures(SceneObject window, string stagePicture, bool hasRibbon)
{
    /// <summary>Width of the rim in the frame's picture, and its height at the lower end.</summary>
    internal const float Rim = 12,
        LowerRim = 18;

    internal const string Frame = "frame",
        Stage = "stage-back";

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
        SetStage(hasRibbon ? stagePicture : stagePicture + "-bare", stageSize, upperEdge: new Vector2(0, -top));
    }

    internal void DrawWide(WideWindowForm form)
    {
        // The stage fills the left column. Only its shadow reaches over the middle of the window.
        var (left, right) = (-form.ColumnWidth, StageShadow);
        var stageSize = new Vector2(right - left, form.Size.Y - Rim - LowerRim);
        // The frame's upper edge lies higher than in the upright window, by its growth.
        var stageTop = form.Growth.Y - Rim;
        SetFrame(form.Size);
        SetStage(stagePicture + "-L", stageSize, upperEdge: new Vector2((left + right) / 2, stageTop));
    }

    private void SetFrame(Vector2 size)
    {
        if (window.Find(Frame) is { } frame)
            frame.Rect!.SetSize(size);
    }

    /// <param name="upperEdge">The middle of the stage's upper edge, counted from that of the upright window.</param>
    private void SetStage(string picture, Vector2 size, Vector2 upperEdge)
    {
        if (window.Find(Stage) is not { } stage)
            return;
        stage.Require<ImageView>().Sprite = picture;
        stage.Rect!.SetSize(size);
        stage.AnchoredPosition = upperEdge;
    }
}
