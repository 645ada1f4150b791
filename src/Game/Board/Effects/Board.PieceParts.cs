using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Adds parts to pieces and cells: other pictures, and numbers that the player reads.</summary>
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

    /// <summary>Adds a text to a piece. Callers give it the name by which it is found later.</summary>
    internal static SceneObject AddNumber(SceneObject piece, string number, float scale, Vector3 place, Color colour)
    {
        var text = Templates.Load("Prefabs/GamePlay/TextContainer1")!.Spawn(piece);
        text.LocalScale = new Vector3(scale, scale, 1);
        text.LocalPosition = place;
        var view = text.Require<TextView>();
        view.Text = number;
        view.Color = colour;
        view.OutlineWidth = 0;
        return text;
    }

    /// <summary>
    /// Shows how much a thing still needs or holds: in the lower right corner, where it covers no sign of a colour.
    /// </summary>
    internal static TextView ShowCountOn(SceneObject piece, string left, float depth) =>
        ShowNumberOn(piece, left, CountCorner with { Z = depth });

    /// <summary>
    /// Stores a number in the piece's part <see cref="Number"/>, where the game looks it up later, and shows it to the
    /// player.
    /// </summary>
    internal static TextView ShowNumberOn(SceneObject piece, string number, Vector3 place)
    {
        var view = Remember(piece, Number, number);
        view.FontSize = 0.3f;
        view.Color = Color.White;
        view.OutlineColor = Color.Parse("#3b2415");
        view.OutlineWidth = 0.18f;
        view.Object.LocalPosition = place;
        view.Object.SetActive(true);
        return view;
    }

    internal static void ShowPicture(SceneObject piece)
    {
        var picture = piece.Get<SpriteView>();
        if (picture != null)
            picture.Enabled = true;
    }

    internal static void ShowOwnPicture(SceneObject piece, bool shown) => piece.Require<SpriteView>().Enabled = shown;
}
