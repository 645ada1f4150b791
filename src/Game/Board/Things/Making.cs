using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Helps things to turn a sweet into one of them. The sweet stays the same scene object: its tag tells the new kind,
/// its name gets a marker, and hidden texts below it keep its numbers. What is special about a thing stands in the file
/// of the thing.
/// </summary>
public partial class Board
{
    /// <summary>Name of the hidden text in which many things remember the count that they began with.</summary>
    internal const string Total = "total";

    /// <summary>Where things show their number: in the lower right corner of the cell.</summary>
    internal static readonly Vector3 CountCorner = new(0.22f, -0.22f, 0);

    /// <summary>A thing that has done its part is a plain sweet of its colour.</summary>
    internal void BecomeSweet(SceneObject piece)
    {
        piece.SetKind(PieceKind.Sweet);
        PieceLook.SetPieceColour(piece, piece.Colour());
        ShowPicture(piece);
    }

    /// <summary>Shows a template instead of the sweet's own picture.</summary>
    /// <param name="name">Of the new part, by which the thing finds it later.</param>
    internal static SceneObject? Dress(SceneObject piece, string template, string name, Vector3 place)
    {
        ShowPicture(piece, isShown: false);
        return AddPart(piece, template, name, place);
    }

    /// <summary>
    /// Things without a colour of their own bear the name of the level's first colour, and match each other by it.
    /// </summary>
    /// <param name="marker">Follows the colour, such as ",pretzel".</param>
    internal static string NameOfFirstColour(string marker) =>
        PieceNames.SweetName(Board.Instance!.ColourBag.Colours is [var first, ..] ? first : 1) + marker;

    internal static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>A number or word that the object remembers and nobody sees.</summary>
    internal static TextView Remember(SceneObject piece, string name, string text)
    {
        var holder = Templates.Load("Prefabs/GamePlay/TextContainer1")!.Spawn(piece, active: false);
        holder.Name = name;
        var view = holder.Require<TextView>();
        view.Text = text;
        return view;
    }

    internal static TextView Remember(SceneObject piece, string name, int number) =>
        Remember(piece, name, Digits(number));
}
