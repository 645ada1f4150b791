using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Adds numbers to pieces that the player reads.</summary>
internal static class PieceNumbers
{
    /// <summary>Adds a number that is only seen. Callers give it the name by which it is found later.</summary>
    internal static SceneObject Add(SceneObject piece, string number, float scale, Vector3 place, Color colour)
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
    internal static TextView ShowCount(SceneObject piece, int left, float depth) =>
        Show(piece, left, CountCorner with { Z = depth });

    /// <summary>
    /// Stores a number in the piece's part <see cref="Number"/>, where the game looks it up later, and shows it to the
    /// player.
    /// </summary>
    internal static TextView Show(SceneObject piece, int number, Vector3 place)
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
}
