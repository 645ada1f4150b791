using Microsoft.Xna.Framework.Graphics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Ends a program that runs by itself when its time is up, and saves the pictures of the window that it was started
/// for. If a player has started it, nothing is ever due.
/// </summary>
internal sealed class UnattendedRun(StartOptions options, Stage stage)
{
    /// <summary>How often the way to a picture is drawn, if only the picture at its end is wanted.</summary>
    private const int FramesBetweenLooks = 15;

    private int updates;
    private int picturesTaken;

    /// <summary>The time is up.</summary>
    internal bool IsOver => options.LeaveAfter is { } end && stage.RealTime >= end;

    /// <summary>A picture that --every asks for is due.</summary>
    internal bool IsPictureDue =>
        options is { Picture: not null, Every: > 0 } && stage.RealTime >= (picturesTaken + 1) * options.Every;

    /// <summary>
    /// Only the picture at the end is wanted, and that is still far off: now and then a look is enough to have
    /// everything ready. The last second is seen whole, because trails and the like gather what they show while they
    /// are looked at.
    /// </summary>
    internal bool CanSkipDrawing =>
        options is { Picture: not null, Measure: false, Every: 0, LeaveAfter: { } end }
        && end - stage.RealTime > 1
        && updates % FramesBetweenLooks != 0;

    internal void CountUpdate() => updates++;

    /// <summary>Saves the pictures that are due. To be called when the window has been drawn.</summary>
    /// <param name="isComplete">All is there that belongs in the picture. Else it is taken later.</param>
    /// <returns>Whether the program can end.</returns>
    internal bool SavePictures(GraphicsDevice device, bool isComplete)
    {
        if (isComplete && IsPictureDue)
            Screenshot.Save(device, $"{Path.ChangeExtension(options.Picture, null)}-{++picturesTaken:00}.png");
        if (!IsOver)
            return false;
        if (options.Picture is not { } file)
            return true;
        if (isComplete)
            Screenshot.Save(device, file);
        return isComplete;
    }
}
