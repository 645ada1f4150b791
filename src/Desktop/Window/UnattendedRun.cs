using Microsoft.Xna.Framework.Graphics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Ends a program that runs by itself when its time is up, and saves the pictures of the window that it was started
/// for. If a player has started it, nothing is ever due.
/// </summary>
internal sealed class UnattendedRun(StartOptions options, Stage stage)
{
    private const int FramesBetweenDraws = 15;

    private int updates;
    private int picturesTaken;

    /// <summary>The time is up.</summary>
    internal bool IsOver => options.LeaveAfter is { } end && stage.RealTime >= end;

    /// <summary>A picture that --every asks for is due.</summary>
    internal bool IsPictureDue =>
        options is { Picture: not null, Every: > 0 } && stage.RealTime >= (picturesTaken + 1) * options.Every;

    /// <summary>
    /// On the way to a single picture nobody looks: a frame now and then is enough to have everything ready for it. The
    /// last second is drawn whole, because trails and the like gather what they show while they are drawn.
    /// </summary>
    internal bool CanSkipDrawing
    {
        get
        {
            var isForSinglePicture = options is { Picture: not null, Every: 0, Measure: false };
            var isTimeForLook = updates % FramesBetweenDraws == 0;
            return isForSinglePicture && !isTimeForLook && options.LeaveAfter - stage.RealTime > 1;
        }
    }

    internal void CountUpdate() => updates++;

    /// <summary>Saves the pictures that are due. To be called when the window has been drawn.</summary>
    /// <param name="isComplete">All is there that belongs in the picture. Else it is taken later.</param>
    /// <returns>Whether the program can end.</returns>
    internal bool SavePictures(GraphicsDevice device, bool isComplete)
    {
        if (isComplete && IsPictureDue)
        {
            picturesTaken++;
            Screenshot.Save(device, $"{Path.ChangeExtension(options.Picture, null)}-{picturesTaken:00}.png");
        }

        if (!IsOver)
            return false;
        if (options.Picture is not { } file)
            return true;
        if (isComplete)
            Screenshot.Save(device, file);
        return isComplete;
    }
}
