using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A picture on a cell of the level editor, or in one of its windows.</summary>
/// <param name="Size">1 for one that fills its place.</param>
/// <param name="Angle">In degrees. Windows don't turn pictures.</param>
public readonly record struct EditorPicture(string Name, float Alpha = 1, float Size = 1, float Angle = 0)
{
    private static readonly EditorPicture None = new("");

    /// <summary>Draws it into the middle of a square of the open window.</summary>
    internal void Draw(float x, float y, float side)
    {
        var (size, edge) = (side * Size, side * (1 - Size) / 2);
        Gui.Picture(new GuiArea(x + edge, y + edge, size, size), Name, Alpha);
    }

    /// <summary>Shows pictures over each other on a cell, the first one at the back.</summary>
    internal static void Show(EditorPicture[] pictures, SceneObject cell)
    {
        // The templates of cells have parts for so many.
        const int most = 5;
        for (var i = 0; i < most; i++)
        {
            var picture = i < pictures.Length ? pictures[i] : None;
            picture.ShowOn(cell.Require($"picture{i}"));
        }
    }

    private void ShowOn(SceneObject part)
    {
        var view = part.Require<SpriteView>();
        (view.Sprite, view.Alpha) = (Name, Alpha);
        part.LocalScale = new Vector3(Size, Size, 1);
        part.LocalAngle = Angle;
    }
}
