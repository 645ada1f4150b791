using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Adds parts to pieces and cells, and shows or hides the pictures of pieces.</summary>
public partial class Board
{
    /// <summary>A number on a piece that players see, and the picture under it.</summary>
    internal const string ShownNumber = "counter",
        NumberGround = "extraMove";

    /// <param name="name">By which the part is found later.</param>
    /// <param name="place">None leaves the part where its template has it.</param>
    internal static SceneObject? AddPart(SceneObject piece, string template, string name, Vector3? place)
    {
        var part = Templates.Load(template)?.Spawn(piece);
        if (part == null)
            return null;
        part.Name = name;
        if (place is { } at)
            part.LocalPosition = at;
        return part;
    }

    /// <summary>
    /// Shows or hides the picture of a piece. Its parts stay as they are: some things are drawn by these alone.
    /// </summary>
    internal static void ShowPicture(SceneObject piece, bool isShown = true)
    {
        var picture = piece.Get<SpriteView>();
        if (picture != null)
            picture.Enabled = isShown;
    }
}
