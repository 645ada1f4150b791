using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Adds numbers to pieces. A label is only seen, such as the "+5" of extra moves. A count is also where the game looks
/// up how much a thing still needs or holds.
/// </summary>
internal static class PieceNumbers
{
    /// <summary>Adds a label. It is found later as the part <see cref="LabelPart"/>.</summary>
    internal static SceneObject AddLabel(SceneObject piece, string number, float scale, Vector3 place, Color colour)
    {
        var text = Templates.Load("Prefabs/GamePlay/TextContainer1")!.Spawn(piece);
        text.Name = LabelPart;
        text.LocalScale = new Vector3(scale, scale, 1);
        text.LocalPosition = place;
        var view = text.Require<TextView>();
        view.Text = number;
        view.Color = colour;
        view.OutlineWidth = 0;
        return text;
    }

    /// <summary>Adds a count in the lower right corner, where it covers no sign of a colour.</summary>
    internal static TextView AddCount(SceneObject piece, int count, float depth) =>
        AddCountAt(piece, count, CountCorner with { Z = depth });

    /// <summary>Adds a count. It is found later as the part <see cref="CountPart"/>.</summary>
    internal static TextView AddCountAt(SceneObject piece, int count, Vector3 place)
    {
        var view = piece.AddHiddenNumber(CountPart, count);
        view.FontSize = 0.3f;
        view.Color = Color.White;
        view.OutlineColor = Color.Parse("#3b2415");
        view.OutlineWidth = 0.18f;
        view.Object.LocalPosition = place;
        view.Object.SetActive(true);
        return view;
    }
}
