using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Adds parts to pieces and cells, and shows or hides the pictures of pieces.</summary>
public partial class Board
{
    /// <summary>The names of two parts: the seconds or moves that a piece brings, and the picture under them.</summary>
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

    internal static void ShowPicture(SceneObject piece)
    {
        var picture = piece.Get<SpriteView>();
        if (picture != null)
            picture.Enabled = true;
    }

    internal static void ShowOwnPicture(SceneObject piece, bool shown) => piece.Require<SpriteView>().Enabled = shown;
}
