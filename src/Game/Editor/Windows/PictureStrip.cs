using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A strip of pictures at the bottom of a window of the level editor. It shows designers which number stands for which
/// shape.
/// </summary>
/// <param name="count">The numbers go from 1 to this.</param>
internal sealed class PictureStrip(int count, Func<int, string> labelOf, Func<int, string> pictureOf)
{
    private const float Step = 60,
        PictureSide = 36;

    /// <summary>How far it is scrolled.</summary>
    private Vector2 offset;

    internal void Draw() =>
        Scroll(new GuiArea(X: 0, Y: 258, Width: 478, Height: 60), new Vector2(count * Step, 56), ref offset, () =>
        {
            for (var number = 1; number <= count; number++)
            {
                var x = (number - 1) * Step + 4;
                Label(x, 0, labelOf(number), width: Step - 4);
                Picture(x, 18, pictureOf(number), width: PictureSide, height: PictureSide);
            }
        });
}
